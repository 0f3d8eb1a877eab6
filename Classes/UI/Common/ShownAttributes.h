// The eight attributes that screens show of heroes and their gear, by the names that their labels have everywhere:
// mHp0, mAtk0 ..., or with another number behind them. The part "attributes" puts all eight into a layout.
#pragma once
#include <array>
#include <string>

#include "Attributes.h"
#include "Binder.h"
#include "Label.h"

struct ShownAttribute {
    const char* label;
    int attribute;
};
inline constexpr std::array<ShownAttribute, 8> kShownAttributes = {{{"mHp", Attribute::HP},
                                                                    {"mAtk", Attribute::Attack},
                                                                    {"mDef", Attribute::Defence},
                                                                    {"mMAtk", Attribute::MagicAttack},
                                                                    {"mMDef", Attribute::MagicDefence},
                                                                    {"mMp", Attribute::MP},
                                                                    {"mAgi", Attribute::Agility},
                                                                    {"mLuk", Attribute::Luck}}};
using AttributeLabels = std::array<Label*, kShownAttributes.size()>;

template <class T, class Owner>
void BindAttributes(Binder<T>& layout, AttributeLabels Owner::*labels, int number) {
    layout.Members([number](size_t i) { return kShownAttributes[i].label + std::to_string(number); }, labels);
}
