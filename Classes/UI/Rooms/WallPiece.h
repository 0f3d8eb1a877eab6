// A piece on the wall of an equipment shop: one that lies on its shelf, with its price. The tag says which shop and
// which of its pieces: 51 is the second one of the weapon shop. Where nothing is for sale the pegs are empty.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class WallPiece : public Screen<WallPiece> {
public:
    static void Bind(Binder<WallPiece>& layout) {
        layout.Member("mPicture", &WallPiece::mPicture);
        layout.Member("mCoin", &WallPiece::mCoin);
    }

private:
    void OnEntered() override;
    void Show();

    Sprite* mPicture = nullptr;
    Label* mCoin = nullptr;
};
