// The clock of a device may run ahead, by years when its battery was empty, and be put right again. Whatever the town
// waits for goes on where it was then: what was over stays over, and nothing waits longer than it takes.
#include <algorithm>
#include <utility>

#include "BuildingSites.h"
#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Dispatch.h"
#include "EntityManager.h"
#include "TimeHelper.h"
#include "UserData.h"
#include "Voyage.h"
#include "buildingConfig.h"
#include "npcbufferConfig.h"

void DataManager::FitToClock() {
    const std::int64_t now = Clock::Seconds();
    const std::int64_t ahead = std::max<std::int64_t>(std::exchange(mClock, now) - now, 0);
    const auto goOn = [ahead](std::int64_t& moment) {
        if (moment > 0) moment = std::max<std::int64_t>(moment - ahead, 1);
    };
    const auto hold = [now](std::int64_t& moment, std::int64_t wait) { moment = std::min(moment, now + wait); };
    const auto fit = [&](std::int64_t& moment, std::int64_t wait) {
        goOn(moment);
        hold(moment, wait);
    };
    const auto holdTens = [](std::int64_t& moment, std::int64_t latest) {  // whose last digit counts something else
        if (moment > latest) moment = latest - latest % 10 + moment % 10;
    };

    for (auto& [id, building] : build) {
        goOn(building.endTime);
        const int unaided = Helper::NextLevel(id).buildTime;
        if (building.endTime > now + unaided)
            building.endTime = now + Cut(EntityManager::Instance()->SkillBuildTime() * static_cast<float>(unaided));
    }
    for (auto& [id, end] : townup) fit(end, Cut(npcbufferConfigMgr::Instance()[id].time));
    for (auto& [id, study] : skill) fit(study.startTime, 0);
    for (auto& [recipe, order] : manufactureMap) fit(order.first, 0);
    for (auto& [leader, run] : offlineMap) fit(run.second, Helper::WalkTime(run.first));
    for (tradeInfo& voyage : tradeInfoList)
        fit(voyage.endTime, Helper::GetTradeTime(std::max(BuildingLevel(Building::Harbour), 1)));
    for (auto& [owner, goods] : shop)
        for (const ShopItem& good : goods) holdTens(good->saleTime, now);
    fit(recruitTime, DataHelper::RecruitTime());
    if (!rsp.empty()) fit(rsp.front().classId, 0);
    hold(lastSaveTime, 0);
    for (AssistantMsgInfo& letter : assistantMsgs) letter.postTime = std::clamp(letter.postTime, -now, now);
    for (TownMessage& said : logTown) hold(said.time, 0);
    achievements.FitToClock(now);

    // These go by the game's clock. Until its server has answered, that may be a day ahead of this device.
    constexpr int day = 86400;
    const Helper::TimeHelper& game = *Helper::TimeHelper::Instance();
    const std::int64_t today = game.Now(), latest = today + (game.bServerTimeKnown ? 0 : day);
    for (std::int64_t* collected : {&plazaRewardTime, &townRewardTime})
        if (*collected > latest) *collected = today;
    // What was done on a later day leaves today free.
    if (daily[0] > Helper::GetDays(latest)) daily[0] = Helper::GetDays(today - day);
    if (Helper::GetDays(signInState) > Helper::GetDays(latest)) holdTens(signInState, today - day);

    if (UserData::GetLongValue(SlotKey::LastingCard, -1) > now) UserData::SetIntValue(SlotKey::LastingCard, now);
}
