// What happens, by name: whoever makes something happen sends it, whoever shows it hears of it. The words are fixed,
// as programs outside know them. Beside a name stands the number that comes with it.
#pragma once
#include "Events.h"

namespace News {

// The town's time
inline constexpr EventName DayPhase{"DaytAccelerateMsg"};  // which one begins, 0 to 5
inline constexpr EventName NewDay{"NewDayMsg"};
inline constexpr EventName NewMonth{"NewMonthMsg"};  // since the town was founded
inline constexpr EventName NewYear{"NewYearMsg"};    // since then, too
inline constexpr EventName FastForward{"SpeedMsg"};  // 1 as it starts, 0 as it ends
inline constexpr EventName Returned{"OfflineMsg"};   // the player, after so many seconds

// Its buildings and keepers
inline constexpr EventName BuildingStarted{"BuildStartMsg"};       // its id
inline constexpr EventName BuildingCompleted{"BuildCompleteMsg"};  // its id
inline constexpr EventName BuildingVisited{"BuildLogMsg"};         // its id; also when something was sold there
inline constexpr EventName KeeperLearned{"NpcExpMsg"};             // his id

// What it earns
inline constexpr EventName CoinsGained{"mEffect0"};     // how many
inline constexpr EventName DiamondsGained{"mEffect1"};  // how many; 0 when they were refused
inline constexpr EventName RunesChanged{"runeUIMsg"};   // to so many
inline constexpr EventName FishCoinsChanged{"fishUIMsg"};
inline constexpr EventName WorldExpChanged{"WorldExpUpdateMsg"};
inline constexpr EventName RequestAnswered{"TaskMsg"};  // the material that was brought
inline constexpr EventName OffersChanged{"MarketRefreshMsg"};
inline constexpr EventName TradeSent{"NewTrade"};
inline constexpr EventName TradePaid{"FinishTrade"};              // the coins
inline constexpr EventName DailyTaskChanged{"RewardMsg"};         // done or claimed
inline constexpr EventName AchievementReached{"AchievementMsg"};  // its index, from 0
inline constexpr EventName RewardClaimed{"WarningTipMsg"};        // of an achievement or a sign-in
inline constexpr EventName ProductPaid{"AndroidPayMsg"};          // its id

// Its heroes
inline constexpr EventName HeroSpoke{"TownMsg"};
inline constexpr EventName LettersChanged{"AssistantMsg"};    // the advisor's
inline constexpr EventName SearchEnded{"SpRecruitMsg"};       // for special heroes, with a find or without
inline constexpr EventName VisitorsArrived{"AddVisitorMsg"};  // how many
inline constexpr EventName FightsChanged{"MissionDotUpdateMsg"};
inline constexpr EventName ExplorationStarted{"NewOffline"};   // its key in DataManager::offlineMap
inline constexpr EventName ExplorationEnded{"DeleteOffline"};  // the same

// What the player has chosen on a screen
inline constexpr EventName LoggedIn{"loginCbMsg"};
inline constexpr EventName TownCovered{"UIMsg"};  // 1 by something that opens, 0 as it closes
inline constexpr EventName TabChosen{"ItemEvent"};
inline constexpr EventName OrderChosen{"SortEvent"};
inline constexpr EventName QualityChosen{"QualityEvent"};  // -1: all
inline constexpr EventName HeroesChosen{"OptionMsg"};

}  // namespace News

// What the server answers. A request carries the name as its tag, and the answer's text comes with the event.
namespace Answers {

inline constexpr EventName Time{"serverTime"};
inline constexpr EventName Version{"versionMsg"};
inline constexpr EventName Registration{"MyMsg1"};
inline constexpr EventName LoginCount{"GetLoginStateMsg"};
inline constexpr EventName LoginCounted{"SetLoginStateMsg"};

inline constexpr EventName Orders{"MyMsg2"};
inline constexpr EventName GiftCode{"MyMsg3"};
inline constexpr EventName PaymentChecked{"googleCheck"};
inline constexpr EventName OrderTaken{"payStep2"};
inline constexpr EventName OrderRewarded{"payStep3"};
inline constexpr EventName FishCoins{"step2Msg"};

inline constexpr EventName TransferCode{"archiveCode"};
inline constexpr EventName KnownTransferCode{"archiveCodeQuery"};
inline constexpr EventName Transfer{"archiveTransfer"};
inline constexpr EventName TransferTaken{"archiveTaken"};
inline constexpr EventName Copies{"archiveDownload"};  // of the save slots

inline constexpr EventName Friends{"friendList"};
inline constexpr EventName FriendFound{"friendSearch"};
inline constexpr EventName FriendAdded{"friendAdd"};
inline constexpr EventName FriendDeleted{"friendDelete"};
inline constexpr EventName VisitSent{"visitSend"};
inline constexpr EventName VisitEnded{"visitEnd"};

}  // namespace Answers
