// Food and rest, and the inn that gives both.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Maths.h"
#include "buildingConfig.h"

static int InnLevel() {
    // A town without an inn is treated as if it had one of level 1.
    return std::max(DataManager::Instance()->BuildingLevel(Building::Inn), 1);
}

int Hero::GetMaxFood() const {
    const int base = Cut(Helper::Series("Hotel.FoodLvE", InnLevel()));
    // The base is cut to a whole number before the talent raises it, and the result is cut again.
    return Cut(Raise(static_cast<float>(base), static_cast<float>(Talent(giftConfig::Kind::MaximumFood))));
}

void Hero::ChangeValueOutHotel(bool alsoFatigue) {
    food = static_cast<float>(GetMaxFood());
    if (alsoFatigue) fatigue = DataHelper::FatigueMax(classId);
}

bool Hero::IsNeedFood(float fraction) const {
    // Strictly below: with a maximum of 100 and a fraction of 0.5, 49 is hungry and 50 is not.
    return food < static_cast<float>(GetMaxFood()) * fraction;
}

bool Hero::IsNeedFatigue(float fraction) const {
    return static_cast<float>(fatigue) < static_cast<float>(DataHelper::FatigueMax(classId)) * fraction;
}
