// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllHeroes.h"

// Registers the screens, dialogs and cells of the heroes' part of the game with LayoutClasses by
// their type, so that layouts can name them. Cells have their place here as well as whole screens:
// UIHeroItem_, for one, is what HeroStrip fills its grid with. A new class that a layout is to
// name needs a line of its own.
void AddHeroesScreens() {
    LayoutClasses::Add<HeroStrip>();
    LayoutClasses::Add<UIBoostTip>();
    LayoutClasses::Add<UIFriend>();
    LayoutClasses::Add<UIFriendHero>();
    LayoutClasses::Add<UIFriendItem>();
    LayoutClasses::Add<UIHero>();
    LayoutClasses::Add<UIHeroAddExpDlg>();
    LayoutClasses::Add<UIHeroAttr>();
    LayoutClasses::Add<UIHeroBag>();
    LayoutClasses::Add<UIHeroItem_>();
    LayoutClasses::Add<UIHeroLog>();
    LayoutClasses::Add<UIHeroLover>();
    LayoutClasses::Add<UIHeroMerge>();
    LayoutClasses::Add<UIHeroMergeDlg>();
    LayoutClasses::Add<UIHeroReName>();
    LayoutClasses::Add<UIHeroRecruit>();
    LayoutClasses::Add<UIHeroRecruitItem>();
    LayoutClasses::Add<UIHeroRecruitSelect>();
    LayoutClasses::Add<UIHeroRecruitSp>();
    LayoutClasses::Add<UIHeroRecruitSpDlgItem>();
    LayoutClasses::Add<UIHeroRecruitSpSetting2>();
    LayoutClasses::Add<UIHeroRecruitSpSetting2Item>();
    LayoutClasses::Add<UIHeroSkill>();
    LayoutClasses::Add<UIHeroSkillSetting>();
    LayoutClasses::Add<UIHeroSkillUpdate>();
    LayoutClasses::Add<UIHeroUpdate>();
    LayoutClasses::Add<UIHeroView>();
    LayoutClasses::Add<UIHeroViewItem>();
    LayoutClasses::Add<UIOccupationSkill>();
    LayoutClasses::Add<UIOccupationSkillInfo>();
    LayoutClasses::Add<UIOccupationSkillPageItem>();
    LayoutClasses::Add<UITrade>();
    LayoutClasses::Add<UIZengSong>();
}
