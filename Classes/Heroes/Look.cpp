/*
 * Turns a Look into file names; the skeleton's leaves out the look, so ordinary heroes who differ
 * only in that share one.
 */
#include "Look.h"

#include "Format.h"

static std::string Picture(const Look& of, const char* sort) {
    if (of.spId != -1) return Format("herosp%.2d_%s.png", of.spId, sort);
    // Class 3, gender 1, look 2 and sort b give hero0312_b.png.
    return Format("hero%.2d%d%d_%s.png", of.classId, of.gender, of.look, sort);
}

std::string Look::Skeleton() const {
    return spId != -1 ? Format("sphero%.2d", spId) : Format("hero%.2d%d", classId, gender);
}
std::string Look::Portrait() const {
    return Picture(*this, "b");
}
std::string Look::Icon() const {
    return spId != -1 ? Format("h%.3d_s.png", spId) : Picture(*this, "s");
}
std::string Look::Fallen() const {
    return Picture(*this, "d");
}
