// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllBattle.h"

// A layout finds these classes by name once they are added, so this has to run before the first
// battle layout is loaded. A new class that a layout names needs its line here, too.
void AddBattleScreens() {
    LayoutClasses::Add<AttackEffect>();
    LayoutClasses::Add<SkillEffect>();
    LayoutClasses::Add<UIAddBloodEffect>();
    LayoutClasses::Add<UIBattle>();
    LayoutClasses::Add<UIBattleBossBuffer>();
    LayoutClasses::Add<UIBattleDamge>();
    LayoutClasses::Add<UIBattleHeroBuffer>();
    LayoutClasses::Add<UIBattleLoading>();
    LayoutClasses::Add<UIBattleProgress>();
    LayoutClasses::Add<UIBattleSence>();
    LayoutClasses::Add<UIBossAppear>();
    LayoutClasses::Add<UIFail>();
    LayoutClasses::Add<UIShowProp>();
    LayoutClasses::Add<UIShowSkillName>();
    LayoutClasses::Add<UIWin>();
}
