/*
 * Builds one keeper's page of the book with a column of story cards. LoadItems fills the page and
 * makes a card for each story. A pressed card toggles its own text and then calls Unfold, which
 * folds the others and has Place lay out the column again. mCards holds plain pointers to nodes
 * that mContainer owns, so the two have to be emptied together.
 */
#include "UIPokekdexPage3_2.h"

#include <algorithm>

#include "CollectionBook.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "News.h"
#include "Touches.h"
#include "npcinfoConfig.h"
#include "npcstoryConfig.h"
#include "npcstoryindexConfig.h"

namespace {
constexpr float kCard = 78, kGap = 10;

// In the order in which he tells them.
std::vector<const npcstoryindexConfig*> StoriesOf(int keeper) {
    // Pointers to the table's rows, not copies: the result is good only as long as those rows stay
    // where they are.
    std::vector<const npcstoryindexConfig*> stories;
    for (const npcstoryindexConfig& story : npcstoryindexConfigMgr::Instance().Group(keeper)) stories.push_back(&story);
    // Stable, so stories that open at the same level keep the order of the table.
    std::ranges::stable_sort(stories, {}, &npcstoryindexConfig::unlockLevel);
    return stories;
}
}  // namespace

void UIPokekdexPage3_2::Bind(Binder<UIPokekdexPage3_2>& layout) {
    layout.Member("mName", &UIPokekdexPage3_2::mName);
    layout.Member("mText1", &UIPokekdexPage3_2::mText1);
    layout.Member("mText2", &UIPokekdexPage3_2::mText2);
    layout.Member("mText3", &UIPokekdexPage3_2::mText3);
    layout.Member("mIcon", &UIPokekdexPage3_2::mIcon);
    layout.Member("mLeft", &UIPokekdexPage3_2::mLeft);
    layout.Member("mRight", &UIPokekdexPage3_2::mRight);
    layout.Member("mContainer", &UIPokekdexPage3_2::mContainer);
    layout.Press("OnBack", &UIPokekdexPage3_2::OnBack);
    layout.Press("OnLeft", &UIPokekdexPage3_2::OnLeft);
    layout.Press("OnRight", &UIPokekdexPage3_2::OnRight);
}

void UIPokekdexPage3_2::OnEntered() {
    // A new level can open a locked story while the page is in view. Each card has its story id as
    // its tag, so it is filled again where it stands, and the one that is unfolded stays so.
    Hear(News::KeeperLearned, [this](const Event& keeper) {
        if (keeper.Number() != mKeeper) return;
        for (UIPokekdexPage3_2Item* card : mCards) card->UpdateInfo(mKeeper, card->Tag());
    });
}

void UIPokekdexPage3_2::LoadItems(int keeper, bool alone) {
    mKeeper = keeper;
    const npcinfoConfig& who = npcinfoConfigMgr::Instance()[keeper];
    UpdateLable(mName, who.name);
    UpdateFrame(mIcon, Format("ui_tj_npc%d_2.png", who.id));
    UpdateLable(mText1, who.pageText1);
    UpdateLable(mText2, Format(who.levelText, DataManager::Instance()->npcLevels[keeper].level));
    UpdateLable(mText3, who.pageText2);
    if (Node* ground = Child(0)) ground->SetVisible(alone);
    for (Button* arrow : {mLeft, mRight})
        if (arrow) arrow->SetVisible(!alone);
    if (!mContainer) return;
    // This destroys the old cards, so the pointers to them have to go before Unfold or Place runs
    // again.
    mContainer->RemoveAllChildren();
    mCards.clear();
    for (const npcstoryindexConfig* story : StoriesOf(keeper)) {
        auto card = UIPokekdexPage3_2Item::createNode("UIPokekdexPage3_2Item.ccbi");
        if (!card) return;
        card->UpdateInfo(keeper, story->storyId);
        // Place reads from the visible text whether a card is open, so each has to be folded
        // before the first layout.
        card->Fold();
        mCards.push_back(mContainer->Add(std::move(card), 0, story->storyId));
    }
    Place();
    // The smallest offset shows the upper end of the list. It depends on the content size, which
    // Place has just set.
    mContainer->SetOffset({0, mContainer->MinOffset().y});
}

// The opened card has already toggled its text when this is called. If that press closed it, all
// cards are folded now and the layout has no gap.
void UIPokekdexPage3_2::Unfold(const UIPokekdexPage3_2Item& opened) {
    for (UIPokekdexPage3_2Item* card : mCards)
        if (card != &opened) card->Fold();
    Place();
}

// The list always has room for the longest story, so that it does not jump when one unfolds.
void UIPokekdexPage3_2::Place() {
    float longest = 0;
    for (const UIPokekdexPage3_2Item* card : mCards) longest = std::max(longest, card->TextHeight());
    const Size view = mContainer->ViewSize();
    // Five cards with a longest text of 200 need 78 * 5 + 200 + 10 = 600. In a view of 700 the
    // content is 700 high, so that a short list still begins at the upper edge.
    float top = std::max(kCard * static_cast<float>(mCards.size()) + longest + kGap, view.height);
    mContainer->SetContentSize({view.width, top});
    for (UIPokekdexPage3_2Item* card : mCards) {
        // Positions go down from the top: with 600 the first card lies at 522. If it is open with
        // a text of 200, the next one lies at 600 - 288 - 78 = 234, otherwise at 444.
        card->SetPosition(0, top - kCard);
        top -= kCard + (card->IsOpen() ? card->TextHeight() + kGap : 0);
    }
}

void UIPokekdexPage3_2::Step(int by) {
    const std::vector<int>& keepers = Helper::Storytellers();
    const int count = static_cast<int>(keepers.size());
    const int shown = static_cast<int>(std::ranges::find(keepers, mKeeper) - keepers.begin());
    // Adding count keeps the left operand of % from being negative: among four keepers, a step of
    // -1 from place 0 gives 3, and a step of 1 from place 3 gives 0. The list must not be empty.
    LoadItems(keepers[(shown + by + count) % count], false);
}

void UIPokekdexPage3_2Item::Bind(Binder<UIPokekdexPage3_2Item>& layout) {
    layout.Member("mPic", &UIPokekdexPage3_2Item::mPic);
    layout.Member("mTip", &UIPokekdexPage3_2Item::mTip);
    layout.Member("mClick", &UIPokekdexPage3_2Item::mClick);
    layout.Member("mName", &UIPokekdexPage3_2Item::mName);
    layout.Member("mText", &UIPokekdexPage3_2Item::mText);
    layout.Press("OnClick", &UIPokekdexPage3_2Item::OnClick);
}

// Fills the card for both states: an open story shows its name and can be pressed, a locked one
// shows the level it needs. The tip marks an open story that has not been pressed yet. The text is
// set even while locked, since Place measures the texts of all cards.
void UIPokekdexPage3_2Item::UpdateInfo(int keeper, int story) {
    mKeeper = keeper;
    mStory = story;
    DataManager& town = *DataManager::Instance();
    const npcstoryindexConfig& row = npcstoryindexConfigMgr::Instance().At(keeper, story);
    const bool open = Helper::IsStoryOpen(keeper, story);
    const npcstoryConfig& texts = npcstoryConfigMgr::Instance()[story];
    UpdateFrame(mPic, open ? "ui_tj_jqk1.png" : "ui_tj_jqk2.png");
    if (mClick) mClick->SetEnabled(open);
    if (mTip) mTip->SetVisible(open && town.npcStory[keeper][story] == 0);
    UpdateLable(mName, open ? std::string(texts.name) : Format("Lv.%d", row.unlockLevel));
    UpdateLable(mText, texts.text);
}

void UIPokekdexPage3_2Item::OnClick(Node*, int) {
    // Toggled before Unfold is called, because Place asks IsOpen for the new height.
    mText->SetVisible(!mText->Visible());
    // The cards below are about to move, so another one may lie under the same spot at the next
    // tap.
    Touches::Instance().ForgetWhatLiesThere();
    DataManager::Instance()->npcStory[mKeeper][mStory] = 1;
    if (mTip) mTip->SetVisible(false);
    if (UIPokekdexPage3_2::Self()) UIPokekdexPage3_2::Self()->Unfold(*this);
}
