// Draws layouts or pictures into a PNG, without a window: tools/look --language 2 UIConfirmDlg.ccbi
#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <sstream>
#include <string>
#include <vector>

#include "Button.h"
#include "Clock.h"
#include "ColorLayer.h"
#include "DataManager.h"
#include "Director.h"
#include "EntityManager.h"
#include "GameApp.h"
#include "Label.h"
#include "LanguageManager.h"
#include "Layout.h"
#include "Life.h"
#include "LookAtFight.h"
#include "MainTown.h"
#include "NewGame.h"
#include "Places.h"
#include "Random.h"
#include "Screens.h"
#include "Skeleton.h"
#include "Sprite.h"
#include "Store.h"
#include "Touches.h"
#include "Window.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "materialConfig.h"

namespace {
constexpr const char* kHelp =
    "tools/look [--size 1280x720] [--to look.png] [--language 0..4] [--frames 20] [--text TEXT] [--tap X,Y] NAME...\n"
    "Draws layouts (NAME.ccbi) over each other after so many frames, or each picture with its name and size beside\n"
    "the others, into one PNG. TEXT stands in for labels that code fills. A finger taps first, also several times:\n"
    "X,Y count from the lower left, as in layouts.\n"
    "tools/look --motion walk hero021 monster_11:V2\n"
    "Draws a motion as a row of moments for each figure, in the skin behind the colon.\n"
    "A screen that reads its tag has it behind a colon: UIHouseBag.ccbi:4\n"
    "--heroes 40: a town where so many live, with goods of every kind in its warehouse and on its shelves. They live\n"
    "on while the frames pass, and before that for --live SECONDS. --follow 7 goes along with one of them. --at 6: "
    "first\n"
    "a third of them go to that place (Location in HeroRecord.h).\n"
    "A fight: --fight 2,3,52 (classes, of that --level) against --army 1002, --after 4 seconds, or 1,2,3 side by "
    "side;\n"
    "or --strike 1, a blow as a row of moments, -1 for one of the monsters. With --skill 201,211 each skill has its "
    "row.\n"
    "Sounds are listed.\n"
    "The town: --season 1..4, --phase 0..5 of the day, --level 1 of all buildings, --map SCALE,X,Y in the middle.\n";

// A town whose buildings all have this level, at the time that one wants to see.
void Found(int level, int season, int phase) {
    DataManager& town = *DataManager::Instance();
    // Level 0 stands for "not asked for": it ends the loop before its first round, and the
    // buildings keep the levels they have.
    for (int id = Building::Church; level && id <= Building::Harbour; ++id) town.build[id].level = level;
    town.UpdateBankTicket();
    town.calendar.seasonOverride = season;
    town.calendar.phaseIndex = phase;
}

void Populate(int heroes) {
    Store::Open("");
    // A fixed seed comes before anything that may draw random numbers, so that two runs with the
    // same options start from the same sequence.
    Random::Seed(1);
    OpenSlot(0);
    InitGame();
    InitHero(heroes, heroes / 2, 20, true);
    DataManager& town = *DataManager::Instance();
    town.AddCoin(town.MaxCoin() / 2, false);
    town.rune = 500;
    for (Hero* hero : EntityManager::Instance()->Townsmen()) hero->bag[990] = hero->id % 4;  // bank tickets
    for (int shop = Building::WeaponShop; shop <= Building::JewelleryShop; ++shop)
        town.workerInfoMap[shop] = {{shop, 0, 300}, {shop + 3, 200, 300}};
    town.townRewardTime = Clock::Seconds() - 900;
    // The remainder is taken before the sum, so totals go up and down between 2000 and 4800 and
    // the months differ: month 4 has 2000 + 2800 = 4800, month 5 has 2000 + 3500 % 3000 = 2500.
    for (int month = 0; month < 12; ++month)
        town.revenueInfoMap[month] = {.month = month, .total = 2000 + month * 700 % 3000, .heroCount = heroes};
    for (const materialConfig& material : materialConfigMgr::Instance()) {
        // Amounts follow from the id and lie between 1 and 90, so no material is left out and the
        // numbers on screen vary.
        town.bag[material.id] = material.id % 90 + 1;
        town.Discover(material.id);
    }
    int count = 0;
    for (const itemConfig& item : itemConfigMgr::Instance()) {
        if (item.part < 0) continue;
        // count goes up here, once for each item with a part of 0 or more, and the rest of the
        // round is derived from it. The second argument of KeyOf runs through 2, 3, 4, 5, 1, and
        // the amount in the bag through 2, 3, 1.
        const int key = itemConfig::KeyOf(item.id, ++count % 5 + 1);
        town.bag[key] = count % 3 + 1;
        // Items with a higher part lie in the warehouse only; they are neither worn nor put on
        // sale. They have still moved count on, so they shift the pattern for the items after
        // them.
        if (item.part > 6) continue;
        for (Hero* hero : EntityManager::Instance()->Townsmen())
            if (hero->IsCanUse(key)) hero->UpdateEquipment(item.part - 1, key);
        // The remainder goes through the values 0 to 3, so goods with four different flags stand
        // next to each other in shop 0.
        const auto flag = static_cast<SaleFlag>(count % 4);
        town.shop[0].push_back(
            std::make_shared<shopItemInfo>(shopItemInfo{0, key, Clock::Seconds(), item.price, flag}));
        // Where count is a multiple of 7 the item is offered a second time, by the first of the
        // townsmen. Its time lies further back the later it comes: 7 * 300 = 2100 seconds for the
        // first one, 4200 for the next.
        if (count % 7 > 0) continue;
        const int seller = EntityManager::Instance()->Townsmen().front()->id;
        town.shop[seller].push_back(std::make_shared<shopItemInfo>(
            shopItemInfo{seller, key, Clock::Seconds() - count * 300, item.price, SaleFlag::OnSale}));
    }
}

// Moves those whose id divides by three, and leaves the others to what they were doing. The
// location is written first, because StateAt is handed nothing but the hero.
void SendTo(int location) {
    for (Hero* hero : EntityManager::Instance()->Townsmen()) {
        if (hero->id % 3 != 0) continue;
        hero->location = location;
        if (location == Location::Church) hero->EnterChurch();
        // Where StateAt has no state to give, the hero keeps the one it is in, though its location
        // has changed.
        if (const State<Hero>* state = StateAt(*hero)) hero->stateMachine.ChangeState(*state);
    }
}

// Cuts a list at its commas: "2,3,52" gives 2, 3 and 52. A piece that is no number counts as 0, so
// "1,,2" gives 1, 0, 2, and an int loses what stands behind the point. An empty list gives no
// numbers at all, which main takes as "no fight" when it comes from --fight.
template <class Number>
std::vector<Number> Numbers(const std::string& list) {
    std::vector<Number> numbers;
    std::istringstream words(list);
    for (std::string word; std::getline(words, word, ',');)
        numbers.push_back(static_cast<Number>(std::atof(word.c_str())));
    return numbers;
}

// Needs a running scene, which is why main calls it after Director's Run. Where no MainTown is
// among the screens, it does nothing. A number missing at the end of the list keeps its starting
// value, so the scale stays 1 if none can be read.
void ShowOnMap(const std::string& place) {
    float scale = 1;
    Vec2 at;
    std::sscanf(place.c_str(), "%f,%f,%f", &scale, &at.x, &at.y);
    if (!MainTown::Self()) return;
    PanZoomLayer& map = *MainTown::Self()->mZoom;
    map.SetScale(scale);
    // The distance from 1568,976 is scaled and taken off the middle of a 1280 x 720 design. With
    // scale 2, the point 1668,976 gives 640 - 100 * 2 = 440 and 360. The scale is read back from
    // the map, so that the shift fits the scale it really has.
    map.SetPosition(Vec2{640, 360} - (at - Vec2{1568, 976}) * map.Scale());
}

// Goes down the whole tree and writes into labels that are still empty. Labels with words of their
// own keep them, and so does one that sits directly in a button, even when it is empty.
void FillLabels(Node& node, const std::string& text) {
    if (auto* label = dynamic_cast<Label*>(&node);
        label && label->Text().empty() && !dynamic_cast<Button*>(node.Parent()))
        label->SetText(text);
    for (Node* child : node.Children()) FillLabels(*child, text);
}

// Puts the layouts into one scene in the order of their names, a later one over those before it. A
// single layout that cannot be read gives up the whole scene, and main then ends with 1.
std::unique_ptr<Scene> Screens(const std::vector<std::string>& names, const std::string& text) {
    RegisterScreens();
    auto scene = std::make_unique<Scene>();
    // The layer starts at the world's origin, expressed in the scene's own coordinates, so it lies
    // right even if the scene itself is moved.
    scene->Add(ColorLayer::Create({96, 112, 104}))->SetPosition(scene->WorldToNode({}));
    for (const std::string& name : names) {
        const size_t colon = name.find(':');
        auto screen = ReadLayout(name.substr(0, colon));
        if (!screen) return nullptr;
        if (colon != std::string::npos) {
            // Both the tag and the data get the number, before the screen joins the scene:
            // "UIHouseBag.ccbi:4" is read as UIHouseBag.ccbi with 4. Without a colon neither is
            // touched.
            screen->SetTag(std::atoi(name.c_str() + colon + 1));
            screen->SetData(screen->Tag());
        }
        FillLabels(*screen, text);
        // A row or another part of a screen shows in the middle.
        const Size size = screen->ContentSize(), all = LayoutFrame;
        // A layout as large as the frame, one without a size and one anchored in its middle stay
        // where they are.
        if (size != all && size != Size{} && screen->Anchor() != Vec2{0.5f, 0.5f})
            screen->SetPosition((all.width - size.width) / 2, (all.height - size.height) / 2);
        scene->Add(std::move(screen));
    }
    return scene;
}

// All pictures on one sheet, in rows from the top, made smaller where they are larger than a third of it.
std::unique_ptr<Scene> Sheet(const std::vector<std::string>& names) {
    constexpr float kGap = 16, kCaption = 22;
    auto scene = std::make_unique<Scene>();
    scene->SetPosition({});
    scene->Add(ColorLayer::Create({96, 112, 104}));
    const Size sheet = scene->ContentSize();
    float x = kGap, top = sheet.height - kGap, lowest = top;
    for (const std::string& name : names) {
        auto picture = Sprite::Create(name);
        const Size own = picture->ContentSize();
        // The 1 keeps small pictures from being blown up. On a sheet of 1280 x 720, a picture of
        // 1000 x 500 gets the smaller of 0.427 and 0.48 and is drawn about 427 x 213; its caption
        // still tells 1000 x 500.
        const float scale = std::min({1.f, sheet.width / 3 / own.width, sheet.height / 3 / own.height});
        const std::string size =
            std::to_string(static_cast<int>(own.width)) + " x " + std::to_string(static_cast<int>(own.height));
        auto caption = Label::Create(name + "  " + size, {}, 14);
        // The wider of picture and caption sets the width, so long names do not run into each
        // other.
        const float width = std::max(own.width * scale, caption->ContentSize().width);
        // The next row hangs below the lowest caption so far, not at a fixed height, so rows are
        // as high as their tallest picture needs.
        if (x + width > sheet.width) {
            x = kGap;
            top = lowest - kGap;
        }
        picture->SetScale(scale);
        picture->SetPosition(x + width / 2, top - own.height * scale / 2);
        caption->SetPosition(x + width / 2, top - own.height * scale - kCaption / 2);
        lowest = std::min(lowest, top - own.height * scale - kCaption);
        x += width + kGap;
        scene->Add(std::move(picture));
        scene->Add(std::move(caption));
    }
    return scene;
}
// A row of moments for each figure, from the first to the last one, as large as the sheet allows.
std::unique_ptr<Scene> Moments(const std::vector<std::string>& figures, const std::string& motion) {
    constexpr int kMoments = 9;
    auto scene = std::make_unique<Scene>();
    scene->SetPosition({});
    // The figures get orders from 0 down to -8, so -9 keeps the background behind all of them.
    scene->Add(ColorLayer::Create({96, 112, 104}), -kMoments);
    const Size sheet = scene->ContentSize();
    const Size cell{sheet.width / kMoments, sheet.height / static_cast<float>(figures.size())};
    for (size_t row = 0; row < figures.size(); ++row) {
        const std::string name = figures[row].substr(0, figures[row].find(':'));
        const auto file = SkeletonFile::Find(name);
        if (!file || !file->animations.contains(motion)) {
            std::cerr << name << " has no motion " << motion << '\n';
            return nullptr;
        }
        // A figure may be a tenth wider than its cell, as neighbours can overlap a little, but
        // takes at most 0.8 of its height. The smaller scale of the two wins, and it holds for the
        // whole row.
        const float scale = std::min(cell.width * 1.1f / file->size.width, cell.height * 0.8f / file->size.height);
        for (int i = 0; i < kMoments; ++i) {
            auto figure = Skeleton::Create(name, scale);
            if (!figure) return nullptr;
            // A name shorter than the word means that there was a colon, and the skin begins one
            // character behind it: V2 in monster_11:V2.
            if (name != figures[row]) figure->SetSkin(figures[row].substr(name.size() + 1));
            // Played once, not in a loop, so that the last picture shows the end of the motion and
            // not its beginning again.
            figure->Play(0, motion, false);
            // Nine moments have eight gaps between them, hence the division by kMoments - 1: a
            // motion of 2 seconds is shown at 0, 0.25, 0.5 and so on up to 2.
            figure->Advance(file->animations.at(motion).seconds * static_cast<float>(i) / (kMoments - 1));
            figure->SetPosition((static_cast<float>(i) + 0.5f) * cell.width,
                                sheet.height - (static_cast<float>(row) + 0.9f) * cell.height);
            // The pose is held from here on, since main lets frames pass before it saves, and the
            // figures would otherwise go on moving.
            figure->SetTimeScale(0);
            scene->Add(std::move(figure), -i);  // what reaches forward covers the next moment
        }
    }
    return scene;
}
}  // namespace

int main(int count, char** arguments) {
    Window::Options options{.offscreen = true};
    std::string target = "look.png", text, motion, map;
    FightToShow fight;
    int level = 0, season = 0, phase = 0, heroes = 0, live = 60, followed = 0, at = 0;
    int frames = 20;  // by then pictures that are shown smaller have their own pixels, too
    int language = 0;
    std::vector<std::string> names;
    std::vector<Vec2> taps;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // Takes the word after the option and moves i past it, so it must be called once per
        // option. At the end of the line it gives an empty text, which atoi turns into 0 and
        // sscanf leaves without effect.
        const auto value = [&] { return i + 1 < count ? arguments[++i] : ""; };
        if (word == "--size") {
            std::sscanf(value(), "%dx%d", &options.width, &options.height);
        } else if (word == "--to") {
            target = value();
        } else if (word == "--language") {
            language = std::atoi(value());
        } else if (word == "--text") {
            text = value();
        } else if (word == "--motion") {
            motion = value();
        } else if (word == "--frames") {
            frames = std::atoi(value());
        } else if (word == "--season") {
            season = std::atoi(value());
        } else if (word == "--phase") {
            phase = std::atoi(value());
        } else if (word == "--level") {
            level = std::atoi(value());
        } else if (word == "--heroes") {
            heroes = std::atoi(value());
        } else if (word == "--follow") {
            followed = std::atoi(value());
        } else if (word == "--live") {
            live = std::atoi(value());
        } else if (word == "--at") {
            at = std::atoi(value());
        } else if (word == "--map") {
            map = value();
        } else if (word == "--fight") {
            fight.classes = Numbers<int>(value());
        } else if (word == "--army") {
            fight.armies = Numbers<int>(value());
        } else if (word == "--skill") {
            fight.skills = Numbers<int>(value());
        } else if (word == "--after") {
            fight.moments = Numbers<float>(value());
        } else if (word == "--strike") {
            fight.strike = std::atoi(value());
        } else if (word == "--tap") {
            Vec2& at = taps.emplace_back();
            std::sscanf(value(), "%f,%f", &at.x, &at.y);
        } else if (word.starts_with("--")) {
            // Acts as soon as it is met, whatever follows. Only --help itself counts as success;
            // an unknown option ends with 1.
            std::cerr << kHelp;
            return word == "--help" ? 0 : 1;
        } else {
            names.push_back(word);
        }
    }
    if (names.empty() && fight.classes.empty()) {
        std::cerr << kHelp;
        return 1;
    }
    LanguageManager::Instance()->SetLanguage(language);
    const auto window = Window::Open(options);
    if (!window) return 1;
    GameApp::FitDesign(window->PixelSize());
    // A fight goes its own way and ends here: names, taps, frames and the town's options have no
    // effect on it. Level 0 leaves the level that FightToShow starts with.
    if (!fight.classes.empty()) {
        RegisterScreens();
        if (level) fight.level = level;
        fight.phase = phase;
        const bool saved = LookAtFight(*window, fight, target);
        Director::Instance().Quit();
        return saved ? 0 : 1;
    }
    // The first name decides for all of them: with ".ccbi" in it, or without any point, they are
    // layouts, otherwise pictures. There is a first name, as main has returned by now if there was
    // neither a name nor a fight.
    const bool layouts = names[0].find(".ccbi") != std::string::npos || names[0].find('.') == std::string::npos;
    if (heroes)
        Populate(heroes);
    else
        OpenSlot(0);
    Found(level, season, phase);
    if (at) SendTo(at);
    // The town lives through this time in steps of Life::Tick before the scene is built, so the
    // screens are made from the state it has reached. Without --heroes no time passes.
    for (float lived = 0; heroes && lived < static_cast<float>(live); lived += Life::Tick) Life::Live(Life::Tick);
    auto scene = !motion.empty() ? Moments(names, motion) : layouts ? Screens(names, text) : Sheet(names);
    if (!scene) return 1;
    if (heroes) scene->Schedule("life", Life::Tick, [](float) { Life::Live(Life::Tick); });
    Director::Instance().Run(std::move(scene));
    if (!map.empty()) ShowOnMap(map);
    if (followed) {
        // One frame passes before the hero is followed, in addition to those of --frames.
        window->Run(1);
        EntityManager::Instance()->Follow(followed);
    }
    constexpr int apart = 10;  // frames: sooner after another, a tap would be half of a double one, and press nothing
    for (const Vec2 at : taps) {
        window->Run(apart);
        // The finger goes down and up with no frame between, at one point, so it is a tap and not
        // a drag.
        Touches::Instance().Began(0, at);
        Touches::Instance().Ended(0, at);
    }
    // These frames count from the last tap: three taps and --frames 20 make 3 * 10 + 20 = 50 in
    // all. The picture is saved before Quit, while the scene is still there.
    window->Run(frames);
    const bool saved = window->SavePng(target);
    Director::Instance().Quit();
    if (!saved) std::cerr << "error: cannot write " << target << '\n';
    return saved ? 0 : 1;
}
