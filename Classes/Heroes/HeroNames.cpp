// What is written and drawn of him.
#include "Battle.h"
#include "Format.h"
#include "Hero.h"
#include "Look.h"
#include "Messages.h"
#include "Names.h"
#include "Places.h"
#include "expeditionConfig.h"

// Makes the texts and file names that show a hero, from his record and without changing it. The
// four file names go through one Look of spId, classId, gender and look, so they follow the same
// choice. A name given by the player goes before the generated one, in the text and in its code
// alike, and the title builds on it.
static Look LookOf(const Hero& hero) {
    return {hero.spId, hero.classId, hero.gender, hero.look};
}

std::string Hero::GetName(bool generated) const {
    return generated || customName.empty() ? name : customName;
}

// Without a text of his own the code is made of nameId x 10 + gender: row 12 and gender 1 give
// h121.
std::string Hero::NameCode() const {
    const std::string& own = nameId == 0 && customName.empty() ? name : customName;
    return own.empty() ? Format("h%d", nameId * 10 + gender) : Helper::CodeOfName(own);
}

std::string Hero::GetClassName(bool withName, bool asCode) const {
    const std::string classCode = Format("c%d", classId);
    if (asCode) return withName ? classCode + '&' + NameCode() : classCode;
    return Helper::ClassName(classCode) + (withName ? GetName(false) : std::string());
}

// The order counts: a negative expedition in the Wild is answered before the team's floor. A layer
// that isn't found gives an empty text.
std::string Hero::PositionText() const {
    using enum Location::Type;
    if (location == Street) {
        const bool strolls = PlaceAt(targetLocation).building == -1;
        if (strolls) return GetNameOfLocation(Street);
        return Helper::TextFromCode(2334, GetNameOfLocation(targetLocation));
    }
    if (location == Wild && expedition < 0)
        return std::string(expeditionConfigMgr::Instance()[expeditionConfig::IdOf(expedition)].name);
    if (team && (location == Wild || location == Dungeon)) {
        const forceConfig* floor = MapLayer::Find(team->GetBattle().layer);
        return floor ? std::string(floor->name) : std::string();
    }
    return GetNameOfLocation(location);
}

std::string Hero::GetAniFileName() const {
    return LookOf(*this).Skeleton();
}
std::string Hero::GetTxBFileName() const {
    return LookOf(*this).Portrait();
}
std::string Hero::GetTxSFileName() const {
    return LookOf(*this).Icon();
}
std::string Hero::GetDeadFileName() const {
    return LookOf(*this).Fallen();
}

std::string Hero::GetTitle() const {
    constexpr int levelClassAndName = 2002;
    return Helper::TextFromCode(levelClassAndName, level, GetClassName(false, false), GetName(false));
}
