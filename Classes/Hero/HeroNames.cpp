// His names, as words and as codes.
#include "Format.h"
#include "Hero.h"
#include "Names.h"

std::string Hero::GetName(bool generated) const {
    return generated || customName.empty() ? name : customName;
}

std::string Hero::GetClassName(bool withName, bool asCode) const {
    const std::string classCode = Format("c%d", classId);
    if (asCode) return withName ? Format("%s&h%d", classCode, nameId * 10 + gender) : classCode;
    return Helper::ClassName(classCode) + (withName ? GetName(false) : std::string());
}
