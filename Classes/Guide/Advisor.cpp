#include "Advisor.h"

#include "Maths.h"
#include "Random.h"
#include "assistantConfig.h"

void UIAssistant::InitAllCd() {
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (int& rest = cd[subject.id]; rest < 1)
            rest = Cut(static_cast<float>(Random::Int(0, 10)) / 10 * static_cast<float>(subject.cdMax));
}
