/*
 * Works out what is seen and told of a reward. Look decides by its kind and fills a Shown, mostly
 * through Material, Word, Recipe and Adventurer. Draw puts picture, frame, number and name into a
 * cell, while RewardName and the pop-ups take title and text from the same result, so cell and
 * pop-up agree. An empty Shown hides the cell and opens nothing.
 */
#include "Rewards.h"

#include <string>

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "GashaponHelper.h"
#include "Goods.h"
#include "Label.h"
#include "Messages.h"
#include "UIEquInfo.h"
#include "UIMaterialnfo.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "spheroConfig.h"
#include "tokenshopConfig.h"

namespace {
// What there is to say about a reward. Without a picture there is nothing to see, without a title nothing to tell.
struct Shown {
    std::string picture;
    int quality = 0;  // of its frame; 0 has a plain one
    int count = 0;    // 0 is not written
    std::string name, title, text;
};

Shown Material(int id, int quality, int count) {
    const materialConfig* material = DataHelper::FindMaterial(id);
    // An unknown id still has its picture and number, but no title, so a press on it tells
    // nothing.
    if (!material) return {GoodsPicture(id), quality, count};
    const std::string name(material->name);
    return {GoodsPicture(id), quality, count, name, name, std::string(material->description)};
}

Shown Word(int word, std::string picture, int count, std::string name = {}) {
    // Each word has two neighbouring text codes, title first: word 103 uses 2241 and 2242.
    const int title = 2 * word + 2035;
    return {
        std::move(picture), 0, count, std::move(name), Helper::TextFromCode(title), Helper::TextFromCode(title + 1)};
}

Shown Recipe(int itemKey, int count) {
    const itemConfig& item = itemConfig::Of(itemKey);
    const std::string recipe = Helper::TextFromCode(2134);
    // Picture and frame are those of the item to be made, while name and title are the same for
    // each recipe; only the text says which item it is.
    return {GoodsPicture(itemKey),
            itemConfig::QualityOf(itemKey),
            count,
            recipe,
            recipe,
            Helper::TextFromCode(2018, item.level, item.name, item.partName())};
}

Shown Adventurer(int classId, int place) {
    // The reward's count arrives here as a place in the helper's list, not as a number of people.
    // With -1, or when nobody is found there, class 7 gets the general picture "hero0700_s.png"
    // and no title.
    const peopleInfo* person = place == -1 ? nullptr : GashaponHelper::Instance()->GetPeopleInfo(place);
    if (!person) return {Format("hero%.2d00_s.png", classId), 1};
    // The lookup drops the sign of the class id.
    const heroConfig& job = heroConfigMgr::Instance()[std::abs(person->classId)];
    const int level = DataHelper::HeroLevelByExp(static_cast<float>(person->exp));
    // With gender 1 and skin 2, class 7 gives "hero0712_s.png". The count of 0 keeps the cell's
    // number blank.
    return {Format("hero%.2d%d%d_s.png", classId, person->gender, person->skin),
            person->quality,
            0,
            std::string(job.name),
            Helper::LevelAndName(level, job.name),
            std::string(job.description)};
}

// What id and count mean depends on the kind. Each case that breaks, such as a material with id 0,
// ends in the empty Shown at the bottom.
Shown Look(const Reward& reward) {
    const auto [kind, id, count] = reward;
    switch (kind) {
        case RewardKind::Coins:
            return Material(materialConfig::Coins, 0, count);
        case RewardKind::Diamonds:
            return Material(materialConfig::Diamonds, 0, count);
        case RewardKind::WorldExp:
            return Material(materialConfig::WorldExp, 0, count);
        case RewardKind::FishCoins:
            return Material(materialConfig::PurpleDiamond, 0, count);
        case RewardKind::Material:
        case RewardKind::Chest:
        case RewardKind::ExpBook: {
            if (id == 0) break;
            const materialConfig* material = DataHelper::FindMaterial(id);
            // A material without an entry gets a frame of quality 1.
            return Material(id, material ? material->quality : 1, count);
        }
        case RewardKind::Equipment:  // its pop-up is one of its own
            if (id == 0) break;
            return {GoodsPicture(id), itemConfig::QualityOf(id), count, std::string(itemConfig::Of(id).name)};
        case RewardKind::Recipe:
            return Recipe(id, count);
        case RewardKind::RandomRecipe:
            return Word(110, "prize_recipe.png", 1, Helper::TextFromCode(2134));
        case RewardKind::TreasureBox:
            return Word(109, "prize_chest.png", 1);
        case RewardKind::ResearchPoints:
            if (id < 1 || id > 3) break;
            // Ids 1 to 3 become words 106 to 108, with names from codes 2131 to 2133, so the check
            // above has to come first.
            return Word(105 + id, Format("prize_point%d.png", id), count, Helper::TextFromCode(2130 + id));
        case RewardKind::HeroExp:
            return Word(104, "prize_exp.png", count);
        case RewardKind::Reputation:
            return Word(103, "prize_rp.png", count);
        case RewardKind::HeroCards: {
            // Name and text come from this material; only the picture is replaced.
            Shown cards = Material(940, 0, count);
            cards.picture = "prize_card.png";
            return cards;
        }
        case RewardKind::Adventurer:
            return Adventurer(id, count);
        case RewardKind::SpecialHero: {
            // For this kind the count is the hero's level: it goes into the title and is not
            // written as a number.
            const spheroConfig& hero = spheroConfigMgr::Instance()[id];
            return {Format("h%.3d_s.png", id),
                    hero.quality,
                    0,
                    std::string(hero.name),
                    Helper::LevelAndName(count, hero.name),
                    std::string(hero.motto)};
        }
        case RewardKind::Product: {
            const tokenshopConfig& product = tokenshopConfigMgr::Instance()[id];
            const std::string name(product.name);
            // The cell shows 1 here, whatever count the reward has.
            return {Format("ic_%d.png", id), 0, 1, name, name, std::string(product.desc)};
        }
        case RewardKind::TownSkin:
        case RewardKind::None:
            break;
    }
    return {};
}

template <class Icon>
void Draw(Sprite* frame, Icon* icon, Label* number, Label* name, const char* format, const Reward& reward) {
    const Shown shown = Look(reward);
    const bool any = !shown.picture.empty();
    // Visibility is set on each call, so a cell that was hidden for an empty reward comes back
    // when it is filled again.
    if (number) number->Parent()->SetVisible(any);
    if (!any) return;
    UpdateFrame(frame, Format("p_%ds.png", shown.quality));
    UpdateFrame(icon, shown.picture);
    UpdateLable(number, shown.count ? Format(format, shown.count) : "");
    UpdateLable(name, shown.name);
}
}  // namespace

namespace Helper {

void UpdateItemSp2(Sprite* frame, Sprite* icon, Label* count, Label* name, const Reward& reward) {
    Draw(frame, icon, count, name, "%'d", reward);
}

void UpdateItemSp2(Sprite* frame, Button* icon, Label* count, Label* name, const Reward& reward) {
    Draw(frame, icon, count, name, "%'d", reward);
}

void UpdateItemSp(Sprite* frame, Sprite* icon, Label* count, const Reward& reward) {
    Draw(frame, icon, count, nullptr, "x%'d", reward);
}

std::string RewardName(const Reward& reward) {
    const Shown shown = Look(reward);
    // Equipment has a name but no title. For heroes and adventurers the title is preferred, as it
    // holds their level too.
    return shown.title.empty() ? shown.name : shown.title;
}

void UpdateItemSp2(Node* parent, const Reward& reward) {
    // Look gives equipment no title, so without this branch a press on it would show nothing.
    if (reward.kind == RewardKind::Equipment) return UIEquInfo::ShowInfo(parent, {}, reward.itemId, -1);
    const Shown shown = Look(reward);
    if (!shown.title.empty()) UIMaterialnfo::ShowInfo(parent, {}, shown.title.c_str(), shown.text.c_str());
}

void ShowMaterialnfo(Node* parent, int materialId) {
    // The count of 1 has no effect, because the pop-up uses only title and text.
    UpdateItemSp2(parent, {RewardKind::Material, materialId, 1});
}

void ShowWordtextInfo(Node* parent, int word) {
    // Picture and count stay empty, as only title and text are shown.
    const Shown shown = Word(word, {}, 0);
    UIMaterialnfo::ShowInfo(parent, {}, shown.title.c_str(), shown.text.c_str());
}

}  // namespace Helper
