// The classes of this folder that layouts may name, in alphabetical order.
#include "Screens.h"

#include "AllGuide.h"

void AddGuideScreens() {
    LayoutClasses::Add<UIAchievement>();
    LayoutClasses::Add<UIAchievementItem>();
    LayoutClasses::Add<UIAssistant>();
    LayoutClasses::Add<UIAssistantItem>();
    LayoutClasses::Add<UIAssistantStart>();
    LayoutClasses::Add<UIDailyTask>();
    LayoutClasses::Add<UIDailyTaskItem>();
    LayoutClasses::Add<UIGuide>();
    LayoutClasses::Add<UIHelp>();
    LayoutClasses::Add<UISign>();
}
