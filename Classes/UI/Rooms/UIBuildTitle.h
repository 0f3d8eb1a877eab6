// The name and level of a building, whose number is the tag.
#pragma once
#include "Craft.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "Label.h"
#include "Screen.h"
#include "TownState.h"

// Fills its two labels from the tag, the name from Helper and the level from the open town, as in
// "Lv.3". This happens on entering only, so a later change of level does not show here.
class UIBuildTitle : public Screen<UIBuildTitle> {
public:
    static void Bind(Binder<UIBuildTitle>& layout) {
        layout.Member("mText0", &UIBuildTitle::mText0);
        layout.Member("mText1", &UIBuildTitle::mText1);
    }

private:
    void OnEntered() override {
        UpdateLable(mText0, Helper::GetBuildName(Tag()));
        UpdateLable(mText1, Format("Lv.%d", OpenTown().BuildingLevel(Tag())));
    }
    Label *mText0 = nullptr, *mText1 = nullptr;
};
