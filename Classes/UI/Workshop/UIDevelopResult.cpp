/*
 * Fills a pop-up with a found recipe and the share of each quality, then hands it over to be
 * shown. Everything is set before that, since ShowPopUp takes ownership of the node.
 */
#include "UIDevelopResult.h"

#include "Audio.h"
#include "Fill.h"
#include "Format.h"
#include "PopUp.h"
#include "formulaConfig.h"

void UIDevelopResult::Bind(Binder<UIDevelopResult>& layout) {
    layout.Members("mRate", &UIDevelopResult::mRates);
    layout.Members("mState", &UIDevelopResult::mStates);
    layout.Member("mTip", &UIDevelopResult::mTip);
    layout.Member("mQuality", &UIDevelopResult::mQuality);
    layout.Member("mIcon", &UIDevelopResult::mIcon);
    layout.Member("mMenuId", &UIDevelopResult::mMenuId);
    layout.Member("mText", &UIDevelopResult::mText);
    layout.Press("OnYes", &UIDevelopResult::OnYes);
}

void UIDevelopResult::Show(int recipe, const Helper::QualityShares& shares) {
    auto popUp = createNode("UIDevelopResult.ccbi");
    if (!popUp) return;
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    const Color color = QualityColor(row.quality);
    UpdateLable(popUp->mMenuId, Format("No.%d", row.bookNo));
    UpdateLableWithColor(popUp->mText, row.name, color);
    UpdateFrame(popUp->mIcon, GoodsPicture(recipe));
    UpdateFrame(popUp->mQuality, Format("%d_s.png", row.itemId));
    if (popUp->mQuality) popUp->mQuality->SetTint(color);
    for (int i = 0; i < 5; ++i) {
        const int quality = i + 1;
        Sprite* state = popUp->mStates[i];
        UpdateLable(popUp->mRates[i], Format("%d%%", shares[i]));
        if (!state) continue;
        // Splits the marks around the quality that was found: for a recipe of quality 3, marks 1
        // and 2 are empty, 3 gets the yes icon, and 4 and 5 get the no icon.
        UpdateFrame(state, quality < row.quality    ? "empty.png"
                           : quality == row.quality ? "L_Icon_Yes.png"
                                                    : "L_Icon_No.png");
        // Only one mark can match, so the tip is placed once, 48 off that mark along y.
        if (quality == row.quality && popUp->mTip) popUp->mTip->SetPosition(state->Position() + Vec2{0, 48});
    }
    ShowPopUp(nullptr, std::move(popUp));
}

void UIDevelopResult::OnEntered() {
    Audio::Instance().Play("craft_complete.mp3");
}
