#include "UIHeroAddExpDlg.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "UIHero.h"

void UIHeroAddExpDlg::Bind(Binder<UIHeroAddExpDlg>& layout) {
    layout.Members("mNum", &UIHeroAddExpDlg::mLeft, 1);
    layout.Members([](std::size_t i) { return Format("mNum%d_", i + 1); }, &UIHeroAddExpDlg::mChosen);
    layout.Members("mLv", &UIHeroAddExpDlg::mLevels);
    layout.Members("mPoint", &UIHeroAddExpDlg::mScores);
    layout.Member("mExpBar", &UIHeroAddExpDlg::mExpBar);
    layout.Member("mExpBarNum", &UIHeroAddExpDlg::mExpBarNum);
    layout.Member("mBtnOk", &UIHeroAddExpDlg::mBtnOk);
    layout.Press("OnOk", &UIHeroAddExpDlg::OnOk);
    for (int book = 0; book < static_cast<int>(kExpBooks.size()); ++book)  // the plus has the tag 1
        layout.Press(Format("OnClick%d", book + 1), [book](UIHeroAddExpDlg& page, Node* sender, int) {
            if (sender) page.Change(book, sender->Tag() >= 1 ? 1 : -1);
        });
}

void UIHeroAddExpDlg::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    const int exp = Helper::ExpOf(mBooks);
    const Helper::Growing then = Helper::Foresee(*hero, exp);
    UpdateLable(mLevels[0], Format("Lv.%d", hero->level));
    UpdateLableWithColor(mLevels[1], Format("Lv.%d", then.level),
                         then.level > hero->level ? Color::Green : Color::White);
    UpdateCoin(mScores[0], hero->BattleScore());
    UpdateCoin(mScores[1], then.score);
    UpdateBar(mExpBar, static_cast<float>(then.gained) / static_cast<float>(std::max(then.needed, 1)));
    UpdateLable(mExpBarNum, Format("%d/%d", then.gained, then.needed));
    for (std::size_t i = 0; i < mBooks.size(); ++i) {
        const int owned = DataHelper::CountOf(DataManager::Instance()->bag, kExpBooks[i].material);
        UpdateLable(mLeft[i], Format("%d", owned - mBooks[i]));
        UpdateLable(mChosen[i], Format("%d", mBooks[i]));
    }
    mBtnOk->SetEnabled(exp > 0);
}

void UIHeroAddExpDlg::Change(int book, int by) {
    const int owned = DataHelper::CountOf(DataManager::Instance()->bag, kExpBooks[book].material);
    mBooks[book] = std::clamp(mBooks[book] + by, 0, owned);
    UpdateInfo();
}

void UIHeroAddExpDlg::OnOk(Node*, int) {
    Hero* hero = Chosen();
    if (!hero) return;
    Helper::ReadBooks(*hero, mBooks);
    mBooks = {};
    UIHero::Self()->UpdateHero();
}
