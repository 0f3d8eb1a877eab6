// The strip on top of the town and of every full screen: the way back, where the player is, how full the vault is, and
// four balances, each a door into the shop.
//
// Its tag in a layout names another look of it ("1": over the town's map). Without a tag, and directly in a scene that
// is tagged 900 + building, it names that building.
#pragma once
#include "Button.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"

class UICoinAndDiamond : public Screen<UICoinAndDiamond> {
public:
    static void Bind(Binder<UICoinAndDiamond>& layout);

    void UpdateInfo();  // runs each second, too
    void UpdatePostionText(int building);
    void UpdateText(std::string_view text);
    void ShowBack(bool shown) { mBack->SetVisible(shown); }

    void OnBack(Node* sender, int event);  // closes the screen that the strip lies in
    void OnAddCoin(Node* sender, int event);
    void OnAddMoney(Node* sender, int event);
    void OnAddRune(Node* sender, int event);
    void OnAddFish(Node* sender, int event);

protected:
    void OnEntered() override;

private:
    Button* mBack = nullptr;
    NineSlice* mCoinBar = nullptr;
    Label *mCoin = nullptr, *mMoney = nullptr, *mRune = nullptr, *mFish = nullptr;
    Label *mPostionText = nullptr, *mLabelWarning = nullptr;
};
