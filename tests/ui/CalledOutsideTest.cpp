// What programs outside call: names and arguments stay as they are. Most of it the game itself calls nowhere, and yet
// it is no dead code. Nothing of this runs; it is enough that it compiles.
#include "BuildingSites.h"
#include "ClassChange.h"
#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "GashaponHelper.h"
#include "HttpHelper.h"
#include "Json.h"
#include "MissonBoard.h"
#include "NewGame.h"
#include "PanZoomLayer.h"
#include "RabbitHelper.h"
#include "Recipes.h"
#include "Requests.h"
#include "Rewards.h"
#include "SdkHelper.h"
#include "SortNode.h"
#include "UICraft.h"
#include "UIHero.h"
#include "UISysNotify.h"
#include "UITextTip.h"
#include "ZLibHelper.h"

namespace {
// The callers name T themselves, so a call compiles only if the result converts to that type. This
// is looser than an exact match: a bool would pass for an int, too.
template <class T>
void Get(T) {}
}  // namespace

// Nobody calls these functions, so the attribute keeps the compiler from warning about them. What
// they work on comes in as parameters, so no object has to be made.
[[maybe_unused]] static void OfTheTown(DataManager& town, std::map<int, int>& goods) {
    // The reference in the type matters: a bag returned as a copy would not bind to it, and
    // callers outside could no longer change the town's own.
    Get<std::map<int, int>&>(town.GetWorldBag());
    Get<int>(town.GetWorldExp());
    Get<bool>(town.IsEnoughFishCoin(1));
    Get<int>(DataHelper::FatigueSp(1));
    Get<std::string>(DataHelper::getCurrentTime("%H:%M"));
    Get<const materialConfig*>(DataHelper::FindMaterial("Wood"));
    Get<std::vector<int>>(GetAssociationlFormula(1));
    Get<int>(Helper::IsEnoughResEx(1));
    Get<int>(Helper::Level2Exp(1));
    town.ResetPlazaRewardData();
    town.ResetTownRewardData();
    town.UpdateExchangeInfo();
    // The same map may stand for both arguments, as only their types count here.
    DataManager::MapMerge(goods, goods, true);
}

[[maybe_unused]] static void OfHeroes(const Hero& hero, const GashaponHelper& series) {
    Get<std::string>(hero.GetDeadFileName());
    Get<bool>(hero.IsMovingCompleted());
    Get<bool>(hero.IsMemberTracing());
    Get<int>(hero.TeamHeroMaxLevel());
    Get<Reward>(series.GetItem(0));
}

[[maybe_unused]] static void OfStoredTexts(std::string& text, JsonArray& array, const Json& stored) {
    std::vector<int> list;
    std::map<int, int> map;
    // Saving takes the container first and loading takes it last; swapping either pair would break
    // the callers.
    RabbitHelper::SaveVector(list, array);
    RabbitHelper::LoadVector(stored, list);
    RabbitHelper::SaveMap(map, array);
    RabbitHelper::LoadMap(stored, map);
    // These three get a named string and their results aren't asked for, so a change of their
    // return type alone would go unnoticed here.
    ZLibHelper::xor_string(text);
    ZLibHelper::encode(text);
    ZLibHelper::decode(text);
    Get<std::string>(ZLibHelper::compress_string(text, 9));
    Get<std::string>(ZLibHelper::decompress_string(text));
}

[[maybe_unused]] static void OfTheServer(HttpHelper& server, SdkHelper& shop) {
    server.GetLoginState();
    server.archiveDownload(1, "");
    // A literal fits a parameter of type const char* as well as std::string, so both would pass.
    server.googleCheck("");
    server.UpdateFishCoin(1, 1, true, "");
    Get<bool>(shop.IsYingYongBaoOpen());
    Get<int>(shop.GetPayType());
    Get<bool>(shop.IsCanShare());
    shop.UpdateShareVersion();
}

[[maybe_unused]] static void OfScreens(PanZoomLayer& map, Node* node) {
    Get<float>(map.GetMinScale());
    Get<float>(map.GetMaxScale());
    map.Holding();
    map.UnHolding();
    SortNode::sceneScroll(node, node);
    UITextTip::ShowTip3(node, Vec2{}, "", Color::Red);
    Helper::ShowWordtextInfo(node, 101);
    // Running this would need an open screen behind Self(); for compiling, the member and its
    // argument are enough.
    UIHero::Self()->ShowAttrInfo(1);
    UICraft::Self()->ClickItems2ByIndex(0);
    Get<bool>(Helper::IsTimeOver("", 1));
}

// The game calls these, too; here they are for their old names.
[[maybe_unused]] static void OfWhoGoverns(DataManager& town, std::vector<int>& found) {
    // The type is spelled out because CollectCraft has to accept exactly such a list of pairs, and
    // a named one, which it could fill.
    std::vector<std::pair<int, int>> learned;
    InitGame();
    Get<bool>(InitHero(-1, 0, 0, false));
    RefreshMisson(town.missonIds);
    town.UpdateMissonRefreshTime(1);
    Get<int>(town.MapOpendCount());
    Get<float>(town.FixedCoin());
    town.CheckTeamIds();
    Get<bool>(Helper::FilterBuildByState(found, found, found));
    // Taking the first element would need a list that isn't empty if this ran; here it only
    // supplies an int.
    Get<std::vector<int>>(Helper::ResFilter(1, found[0]));
    Get<int>(Helper::MaxPublishNum(1));
    Helper::PublishRes(1, 1, 1);
    Get<bool>(Helper::CollectCraft(1, learned));
    Get<int>(Helper::GetEquNum(1));
    Get<std::vector<int>>(Helper::FilterChangeClassByTarget(2));
    Helper::CleanChangeClassData();
}
