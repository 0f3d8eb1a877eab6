/*
 * Lists the advisor's letters, opens them and leads to the place that each is about. The button,
 * the list and its rows all work on the one vector in DataManager, where a negative postTime marks
 * a letter as unread. The first tap on a row turns that sign, the second deletes the letter and
 * follows it through GoTo. Deleting sends LettersChanged, on which the button counts again and the
 * list is refilled. Rows know their letter only by its place counted from the newest, so they must
 * be refilled whenever one goes.
 */
#include "UIAssistant.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "Concerns.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "Fill.h"
#include "Format.h"
#include "Jumps.h"
#include "MainTown.h"
#include "Messages.h"
#include "NewClass.h"
#include "News.h"
#include "OpenScreen.h"
#include "Storekeeping.h"
#include "Study.h"
#include "TimeHelper.h"
#include "TownLog.h"
#include "UIEquipLabel.h"
#include "UIHero.h"
#include "UIMisson.h"
#include "UIShopSell.h"
#include "UIZengSong.h"
#include "assistantConfig.h"
#include "assistantwordConfig.h"
#include "buildingConfig.h"

namespace {

using Letter = DataManager::AssistantMsgInfo;

std::vector<Letter>& Letters() {
    return DataManager::Instance()->assistantMsgs;
}

// The newest stands on top.
Letter& LetterAt(int index) {
    // Of five letters, index 0 is element 4 of the vector. The index must be below the size, since
    // nothing checks it here.
    return Letters().rbegin()[index];
}

// The number in about is a hero's id only for these four types; Materials, for one, keeps a
// material there, which must not be looked up as a hero. Callers have to expect null.
const Hero* HeroOf(const Letter& letter) {
    const assistantConfig* subject = assistantConfigMgr::Instance().Find(letter.id);
    using enum assistantConfig::Type;
    const bool aboutHero =
        subject && std::ranges::count(std::array{Unequipped, Defeat, FullBag, Weakest}, subject->type);
    return aboutHero ? EntityManager::Instance()->GetEntityFromID(letter.about) : nullptr;
}

// Old letters have the name itself, as it was when they were written.
std::string NameIn(const Letter& letter) {
    if (const Hero* hero = HeroOf(letter)) return hero->GetTitle();
    const assistantConfig* subject = assistantConfigMgr::Instance().Find(letter.id);
    const bool aboutMaterial = subject && subject->type == assistantConfig::Materials;
    // Material 12 becomes the item key m12; for other subjects the letter's own text goes to
    // MakeItemStr.
    return Helper::MakeItemStr(aboutMaterial ? Format("m%d", letter.about) : letter.text);
}

// An unread letter gives away only its sender. Once it is read, the sentence comes from the word
// table, with the name in place of the first XX; without a table row the text stays empty.
std::string TextOf(const Letter& letter) {
    constexpr int fromAdvisor = 2364, fromHero = 2365;
    if (letter.postTime < 0) {
        const Hero* hero = HeroOf(letter);
        return hero ? Helper::TextFromCode(fromHero, hero->GetName(false)) : Helper::TextFromCode(fromAdvisor);
    }
    const assistantwordConfig* line = assistantwordConfigMgr::Instance().Find(letter.wordId);
    std::string text(line ? std::string_view(line->text) : std::string_view());
    constexpr std::string_view about = "XX";
    if (const size_t at = text.find(about); at != std::string::npos) text.replace(at, about.size(), NameIn(letter));
    return text;
}

// Nobody else's page, when he has left.
void ShowHero(int id, UIHero::Page page) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    if (!hero || hero->IsVisitor()) return;
    OpenScreen("UIHero.ccbi");
    if (UIHero::Self()) UIHero::Self()->DoSelect(hero, page);
}

// Where the mayor can give him what he lacks, or have it made first.
void Equip(int id, int part) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    const auto suits = [&](const ShopItem& piece) {
        return DataHelper::FilterItems2(piece->itemKey) == part && Helper::BetterItem(*hero, piece->itemKey);
    };
    // Making comes first only if no piece on the shelves is both for this part and better than
    // what he has. The test for hero must stay in front, as suits dereferences him. When the
    // workshop's screen does not open, his gifts page is shown after all.
    if (hero && std::ranges::none_of(Helper::OffTheShelves(), suits) && Open_UIManufacture(part, hero)) return;
    ShowHero(id, UIHero::Gifts);
    // Parts count from 1 and slots from 0.
    if (UIZengSong::Self()) UIZengSong::Self()->ShowSlot(part - 1);
}

// A list of gear, at the tab for that part.
void ShowGear(int building, std::string_view handler, int part) {
    if (Open_Panel(building, handler) && UIEquipLabel::Self()) UIEquipLabel::Self()->StartAt(part);
}

// His offer is at the shop that deals in such things, and at the trading centre.
void ShowBargains(int part) {
    const int shop = Helper::ShopOf(part);
    // Without a shop of its own for that part, the trading centre takes its place.
    if (DataManager::Instance()->BuildingLevel(shop) < 1)
        ShowGear(Building::TradingCentre, "OnBtn0_", part);
    else
        ShowGear(shop,
                 shop == Building::WeaponShop   ? "OnOldWeapon"
                 : shop == Building::ArmourShop ? "OnOldArmor"
                                                : "OnOldJewelry",
                 part);
    if (UIShopSell::Self()) UIShopSell::Self()->SeekBargain();
}

// Who asks for a new class needs the mayor's answer more than anything that his page offers.
void HelpOn(int id) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    const int hall = hero ? Helper::HallThatHeAsks(*hero) : 0;
    // A hall of 0 means that he asks for nothing. His attributes also serve when the hall's panel
    // cannot be opened.
    if (hall == 0 || !Open_Panel(hall, "OnChangeClass")) ShowHero(id, UIHero::Attributes);
}

// Where something can be done about it, by the rows of the advisor's table.
void GoTo(const Letter& letter) {
    const assistantConfig* subject = assistantConfigMgr::Instance().Find(letter.id);
    if (!subject) return;
    constexpr int outOfFood = 2;
    // Used only by the two cases at the end that lead to a hall, ClassChanges and Lessons.
    const int hall = Building::HallOf(subject->BaseClass());
    using enum assistantConfig::Type;
    switch (subject->type) {
        case NoneLeft:
            Open_UIManufacture(subject->subType);
            break;
        case EmptyShelf:
            ShowGear(Helper::ShopOf(subject->subType), "OnSale", subject->subType);
            break;
        case Unequipped:
            Equip(letter.about, subject->subType);
            break;
        case Defeat:
            // A defeat for want of food leads to the inn, any other to the hero himself.
            if (subject->subType != outOfFood)
                HelpOn(letter.about);
            else if (MainTown::Self())
                MainTown::Self()->Open(Building::Inn);
            break;
        case Weakest:
            HelpOn(letter.about);
            break;
        case FullBag:
            ShowHero(letter.about, UIHero::Bag);
            break;
        case Materials:
            Open_UITask(letter.about);
            break;
        case NewArea:
            // A text of p7 leads to area 7: the number starts behind the letter p. With any other
            // text the screen opens without choosing an area.
            if (UIMisson::Open() && letter.text.starts_with('p'))
                UIMisson::Self()->ShowArea(std::atoi(letter.text.c_str() + 1));
            break;
        case NewWorkshop:
        case Research:
            Open_Panel(Building::Workshop, "OnBtn0_");
            break;
        case Bargain:
            ShowBargains(subject->subType);
            break;
        case Coins:
            if (subject->subType == 3)
                Open_Panel(Building::Bank, "OnBtn0_");
            else
                Open_Panel(Building::TownHall, "OnBuilding");
            break;
        case BlackMarket:
            Open_Panel(Building::TradingCentre, "OnBtn1_");
            break;
        case Harvest:
            Open_Panel(Building::Farm, "OnBtn0_");
            break;
        case Drinks:
            Open_FarmFood(1);
            break;
        case Meals:
            Open_FarmFood(2);
            break;
        case Potions:
            Open_Potions();
            break;
        case Voyage:
            if (MainTown::Self()) MainTown::Self()->Open(Building::Harbour);
            break;
        case ClassChanges:
            Open_Panel(hall, "OnChangeClass");
            break;
        case Lessons:
            Open_Panel(hall, "OnStudy");
            break;
        default:
            break;
    }
}

}  // namespace

void UIAssistantStart::Bind(Binder<UIAssistantStart>& layout) {
    layout.Member("mNum", &UIAssistantStart::mNum);
    layout.Press("OnOpen", [](UIAssistantStart&, Node*, int) { OpenScreen("UIAssistant.ccbi"); });
}

void UIAssistantStart::OnEntered() {
    Hear(News::LettersChanged, [this](const Event&) { Count(); });
    Count();
}

// The label's parent is hidden with it, so that no badge with a 0 hangs over the town.
void UIAssistantStart::Count() {
    const auto unread = std::ranges::count_if(Letters(), [](const Letter& letter) { return letter.postTime < 0; });
    mNum->Parent()->SetVisible(unread > 0);
    UpdateLable(mNum, Format("%d", static_cast<int>(unread)));
}

void UIAssistant::Bind(Binder<UIAssistant>& layout) {
    layout.Member("mContainer", &UIAssistant::mContainer);
    layout.Member("mEmpty", &UIAssistant::mEmpty);
    layout.Press("OnClose", [](UIAssistant& list, Node*, int) { list.Remove(); });
}

void UIAssistant::OnEntered() {
    // Comes before the first LoadList, so that what it drops is not listed, and before Hear, so
    // that the list is not filled twice.
    Advisor::DropSettled();
    mContainer->SetCells<UIAssistantItem>("UIAssistantItem.ccbi",
                                          [](UIAssistantItem& row, int index) { row.LoadMsgInfo(index); });
    Hear(News::LettersChanged, [this](const Event&) { LoadList(); });
    LoadList();
}

void UIAssistant::LoadList() {
    mEmpty->Parent()->SetVisible(Letters().empty());
    mContainer->Show(Letters().size());
}

void UIAssistantItem::Bind(Binder<UIAssistantItem>& layout) {
    layout.Member("mIcon", &UIAssistantItem::mIcon);
    layout.Member("mHero", &UIAssistantItem::mHero);
    layout.Member("mFace", &UIAssistantItem::mFace);
    layout.Member("mQuality", &UIAssistantItem::mQuality);
    layout.Member("mText", &UIAssistantItem::mText);
    layout.Member("mTime", &UIAssistantItem::mTime);
    layout.Member("mGo", &UIAssistantItem::mGo);
    layout.Member("mDel", &UIAssistantItem::mDel);
    layout.Press("OnClick", &UIAssistantItem::OnClick);
    layout.Press("OnDel", &UIAssistantItem::OnDel);
}

void UIAssistantItem::LoadMsgInfo(int index) {
    mIndex = index;
    const Letter& letter = LetterAt(index);
    const assistantConfig* subject = assistantConfigMgr::Instance().Find(letter.id);
    const bool read = letter.postTime > 0, hasSign = subject && !subject->icon.empty();
    const Hero* hero = HeroOf(letter);
    // This is the global ShowHero, which fills in the two sprites, and not the one above that
    // opens his page.
    if (hero) ::ShowHero(*hero, {.quality = mQuality, .icon = mFace});
    mHero->SetVisible(hero != nullptr);
    mIcon->SetVisible(!hero);
    // Until it is read, the envelope hides what the letter is about. hasSign also guards against a
    // missing table row.
    UpdateFrame(mIcon, read && hasSign ? subject->icon : "mail.png");
    UpdateLable(mText, TextOf(letter));
    // Unread letters carry their time as a negative number, so the sign must go before it is
    // shown.
    UpdateLable(mTime, Helper::ToTimeString(std::abs(letter.postTime)));
    mGo->SetVisible(read);
    mDel->SetVisible(read);
}

void UIAssistantItem::OnClick(Node*, int) {
    Letter& letter = LetterAt(mIndex);
    if (letter.postTime < 0) {
        // From -500 to 500, say: the time is kept and the letter counts as read. Only this row and
        // the button change, so both are refreshed directly and the list is left alone.
        letter.postTime = -letter.postTime;
        if (UIAssistantStart::Self()) UIAssistantStart::Self()->Count();
        return LoadMsgInfo(mIndex);
    }
    // A copy, because OnDel erases the letter that the reference points to. The list is closed
    // before the jump, and GoTo needs nothing of this row any more.
    const Letter read = letter;
    OnDel(nullptr, 0);
    if (UIAssistant::Self()) UIAssistant::Self()->Remove();
    GoTo(read);
}

void UIAssistantItem::OnDel(Node*, int) {
    // The same counting from the end as in LetterAt: of five letters, index 1 is element 3.
    Letters().erase(Letters().end() - 1 - mIndex);
    Events::Instance().Send(News::LettersChanged);
}
