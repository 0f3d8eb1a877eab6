// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllBook.h"

void AddBookScreens() {
    LayoutClasses::Add<UIHeroConvert>();
    LayoutClasses::Add<UIPokekdex>();
    LayoutClasses::Add<UIPokekdexPage0>();
    LayoutClasses::Add<UIPokekdexPage0Item>();
    LayoutClasses::Add<UIPokekdexPage1>();
    LayoutClasses::Add<UIPokekdexPage1Item>();
    LayoutClasses::Add<UIPokekdexPage2>();
    LayoutClasses::Add<UIPokekdexPage2Item>();
    LayoutClasses::Add<UIPokekdexPage3_2>();
    LayoutClasses::Add<UIPokekdexPage3_2Item>();
}
