#include "UITipBar.h"

#include <algorithm>
#include <utility>

#include "AbsenceReport.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "Recruits.h"
#include "TownCover.h"
#include "TownMenus.h"
#include "formulaConfig.h"

namespace {
constexpr int kLastBuilding = 25, kFirstMaterial = 100, kFirstRecipe = 1000;

// Messages that a press leads on from, while somebody or something waits there.
constexpr struct Lead {
    int news;
    const char* layout;
    bool (*waits)();
} kLeads[] = {{-2171, "UIAchievement.ccbi", Helper::CheckAchievent},
              {-3153, "UIHeroRecruit.ccbi", [] { return Helper::WaitingFinds() > 0; }}};

const Lead* LeadOf(int news) {
    const Lead* lead = std::ranges::find(kLeads, news, &Lead::news);
    return lead == std::end(kLeads) ? nullptr : lead;
}

bool IsSettled(int news) {
    const Lead* lead = LeadOf(news);
    return lead && !lead->waits();
}

int TextOf(int news) {
    if (news < 0) return -news;
    return news < kFirstMaterial ? 2168 : news < kFirstRecipe ? 2170 : 2169;
}

std::vector<int>& Waiting() {
    return DataManager::Instance()->eventIds;
}
}  // namespace

void UITipBar::Bind(Binder<UITipBar>& layout) {
    layout.Member("mTipText", &UITipBar::mTipText);
    layout.Member("mMore", &UITipBar::mMore);
    layout.Press("OnInfo", &UITipBar::OnInfo);
    layout.Call("OnFinish", &UITipBar::OnFinish);
}

void UITipBar::ShowTip(Node* parent, const std::vector<int>& ids, bool replay) {
    if (ids.empty()) return;
    const int news = ids.back();
    UITipBar* bar = Self();
    if (!bar) {
        auto made = createNode("UITipBar.ccbi");
        if (!made || !parent) return;
        bar = parent->Add(std::move(made));
    } else if (news < 0 && bar->mShown < 0) {
        if (news != bar->mShown && !std::ranges::count(bar->mNext, news)) bar->mNext.push_back(news);
        return;
    } else if (replay) {
        bar->Play("Default Timeline");
    }
    bar->Say(news);
}

void UITipBar::Say(int news) {
    mShown = news;
    UpdateLable(mTipText, Helper::TextFromCode(TextOf(news)));
    mMore->SetVisible(news >= 0 || LeadOf(news));
}

void UITipBar::OnInfo(Node*, int) {
    if (mShown < 0) {
        if (const Lead* lead = LeadOf(mShown)) OpenScreen(lead->layout);
        return OnFinish(this);
    }
    if (mShown > kLastBuilding && mShown < kFirstMaterial) return;
    UITipBoard::Open(mShown);
    std::erase(Waiting(), mShown);
    DataManager::Instance()->Save(true);
}

// Below a room, a page or the report of an absence nobody reads it: it comes in again when that is gone, unless the
// player has been where it leads.
void UITipBar::Update(float) {
    const bool covered = IsComingBack() || Helper::IsInside() || !VisibleInTree();
    if (!std::exchange(mCovered, covered) || covered) return;
    IsSettled(mShown) ? OnFinish(this) : Play("Default Timeline");
}

void UITipBar::OnFinish(Node*) {
    if (mShown >= 0 || mCovered) return;
    std::erase_if(mNext, IsSettled);
    if (!mNext.empty()) {
        Say(mNext.front());
        mNext.erase(mNext.begin());
        return Play("Default Timeline");
    }
    if (Waiting().empty()) return Remove();
    ShowTip(Parent(), {Waiting().front()}, false);
}

void UITipBoard::Bind(Binder<UITipBoard>& layout) {
    layout.Member("mText", &UITipBoard::mText);
    layout.Member("mResIcon", &UITipBoard::mResIcon);
}

UITipBoard::UITipBoard() {
    CloseOnTap([this] { Close(); });
}

void UITipBoard::Open(int news) {
    const bool material = news >= kFirstMaterial && news < kFirstRecipe;
    auto board = createNode(material ? "UITipBoard_Res.ccbi" : "UITipBoard.ccbi");
    if (!board) return;
    const auto tell = [&](int message, std::string_view name) {
        UpdateLable(board->mText, Format(Helper::TextFromCode(message), name));
    };
    if (const materialConfig* found = material ? DataHelper::FindMaterial(news) : nullptr) {
        UpdateFrame(board->mResIcon, GoodsPicture(news));
        tell(2029, found->name);
    } else if (news >= kFirstRecipe) {
        tell(2028, formulaConfigMgr::Instance()[news].name);
    } else if (!material) {
        tell(2030, Helper::GetBuildName(news));
    }
    Director::Instance().RunningScene()->Add(std::move(board));
}

void UITipBoard::Close() {
    Remove();
    UITipBar* bar = UITipBar::Self();
    if (!bar) return;
    if (Waiting().empty())
        bar->Remove();
    else
        UITipBar::ShowTip(bar->Parent(), Waiting(), false);
}
