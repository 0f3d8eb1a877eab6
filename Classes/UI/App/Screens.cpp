// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllApp.h"

void AddAppScreens() {
    LayoutClasses::Add<UIMessage>();
}
