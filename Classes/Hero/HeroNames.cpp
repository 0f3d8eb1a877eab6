// His names, as words and as codes.
#include "Format.h"
#include "Hero.h"
#include "Names.h"

std::string Hero::GetName(bool generated) const {
    // A name given to him wins unless the generated one is asked for.
    return generated || customName.empty() ? name : customName;
}

std::string Hero::GetClassName(bool withName, bool asCode) const {
    const std::string classCode = Format("c%d", classId);
    // The last digit is the gender: name 12 with gender 0 becomes h120. A custom name is not part
    // of the code.
    if (asCode) return withName ? Format("%s&h%d", classCode, nameId * 10 + gender) : classCode;
    return Helper::ClassName(classCode) + (withName ? GetName(false) : std::string());
}

namespace {
std::string Picture(const Hero& hero, const char* kind) {
    // Class 2, gender 1 and look 3 give hero0213_b.png for kind b; special hero 7 gives
    // herosp07_b.png.
    return hero.IsSpecial() ? Format("herosp%.2d_%s.png", hero.spId, kind)
                            : Format("hero%.2d%d%d_%s.png", hero.classId, hero.gender, hero.look, kind);
}
}  // namespace

std::string Hero::GetAniFileName() const {
    return IsSpecial() ? Format("sphero%.2d", spId) : Format("hero%.2d%d", classId, gender);
}

std::string Hero::GetTxBFileName() const {
    return Picture(*this, "b");
}

std::string Hero::GetTxSFileName() const {
    // Special heroes have their own pattern here, with three digits: h007_s.png.
    return IsSpecial() ? Format("h%.3d_s.png", spId) : Picture(*this, "s");
}

std::string Hero::GetDeadFileName() const {
    return Picture(*this, "d");
}
