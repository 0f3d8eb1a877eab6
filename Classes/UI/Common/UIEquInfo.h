// Tells about a piece of equipment: what it is and what it gives at its quality. It closes at a touch beside its panel.
#pragma once
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

class UIEquInfo : public Screen<UIEquInfo> {
public:
    static void Bind(Binder<UIEquInfo>& layout);
    // The place comes from the layout, not from the position. A durability of -1 is not shown.
    static void ShowInfo(Node* parent, Vec2 position, int itemKey, int durability);

protected:
    void OnLoaded() override;

private:
    Label *mText0 = nullptr, *mEquHp = nullptr;
    AttributeLabels mAttributes{};
    Sprite *mQuality = nullptr, *mIcon = nullptr;
};
