// What a material is and where it comes from, beside a list of goods. Screens embed it and fill it for the chosen one.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UINewMaterialnfo : public Screen<UINewMaterialnfo> {
public:
    static void Bind(Binder<UINewMaterialnfo>& layout);
    void UpdateInfo(int materialId);

private:
    Label *mName = nullptr, *mName1 = nullptr, *mIntro = nullptr, *mIntroDrop = nullptr;
    Sprite* mIcon = nullptr;
};
