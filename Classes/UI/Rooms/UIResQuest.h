// The board of what the town asks for: materials at the guild, crops on the farm. The chosen one shows beside the list,
// and moving its slider publishes at once. What heroes bring meanwhile counts down in front of the player.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UIResQuest : public Screen<UIResQuest> {
public:
    static void Bind(Binder<UIResQuest>& layout);
    void DoSelect(int material);  // and brings it into view
    void Refresh();
    void OnChangeNum(Node* sender, int event);
    void SetAll(int units);

protected:
    void OnEntered() override;

private:
    bool Farm() const;
    void Show(int material);

    CellGrid* mContainer = nullptr;
    Label *mTip = nullptr, *mTitle = nullptr;
    Node* mPanel = nullptr;
    std::vector<int> mMaterials;
};

class UIResQuestItem : public Screen<UIResQuestItem> {
public:
    static void Bind(Binder<UIResQuestItem>& layout);
    void UpdateInfo(int material, bool chosen);
    void OnSelect(Node*, int) { CellGrid::Press(*this); }

private:
    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mNum = nullptr, *mPrice = nullptr, *mBuyNum = nullptr;
    NineSlice* mNumBar = nullptr;
    Button* mBtn = nullptr;
};
