// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllWorld.h"

// Has to run before a layout that names one of these classes is loaded. Each class is a template
// argument, so its declaration must come in through AllWorld.h. A new screen needs its own line
// here: layouts name classes as text, so the compiler does not notice one that was left out.
void AddWorldScreens() {
    LayoutClasses::Add<UIBossStateLevel>();
    LayoutClasses::Add<UIMainMissonInfo>();
    LayoutClasses::Add<UIMainQuestList>();
    LayoutClasses::Add<UIMainQuestListItem>();
    LayoutClasses::Add<UIMapTeamDot>();
    LayoutClasses::Add<UIMisson>();
    LayoutClasses::Add<UIMissonAward>();
    LayoutClasses::Add<UIMissonFail>();
    LayoutClasses::Add<UIMissonGarrison>();
    LayoutClasses::Add<UIMissonGarrisonView>();
    LayoutClasses::Add<UIMissonIntro>();
    LayoutClasses::Add<UIMissonWin>();
    LayoutClasses::Add<UINewOfflineStep1>();
    LayoutClasses::Add<UINewOfflineStep1Item>();
    LayoutClasses::Add<UINewOfflineStep2>();
    LayoutClasses::Add<UINewOfflineStep2Item>();
    LayoutClasses::Add<UINewTeam>();
    LayoutClasses::Add<UINewTeamItem>();
    LayoutClasses::Add<UINewTeamSpine>();
    LayoutClasses::Add<UINewTeamTip>();
    LayoutClasses::Add<UIOfflineDot>();
    LayoutClasses::Add<UIOfflineStep0>();
    LayoutClasses::Add<UIOfflineStep1>();
    LayoutClasses::Add<UIOfflineStep3>();
    LayoutClasses::Add<UIOfflineStep4>();
    LayoutClasses::Add<UIQuestItem>();
}
