/*
 * Lays twelve pages with their texts into one tall scroll view, starts at its top, and hides the
 * tip once the reader is nearly at the end. Agreeing is passed on to UIPrivacyStep0 if that is
 * open, and then the screen removes itself.
 */
#include "UIPrivacyStep1.h"

#include "Format.h"
#include "Label.h"
#include "ScrollBar.h"
#include "UIPrivacyStep0.h"
#include "privacyConfig.h"

void UIPrivacyStep1::Bind(Binder<UIPrivacyStep1>& layout) {
    layout.Member("mContainer", &UIPrivacyStep1::mContainer);
    layout.Member("mTipBg", &UIPrivacyStep1::mTipBg);
    layout.Member("mTip", &UIPrivacyStep1::mTip);
    layout.Member("mSliderBg", &UIPrivacyStep1::mSliderBg);
    layout.Member("mSlider", &UIPrivacyStep1::mSlider);
    layout.Press("OnYes", &UIPrivacyStep1::OnYes);
    layout.Press("OnNo", &UIPrivacyStep1::OnNo);
    layout.Press("OnNoUsed", &UIPrivacyStep1::OnNoUsed);
}

void UIPrivacyStep1::OnEntered() {
    constexpr int pages = 12;
    constexpr Color ink{43, 26, 45};
    constexpr float pageHeight = 1800, height = 20700;
    // Without a container ScheduleUpdate isn't reached either, so Update can use mContainer
    // without asking.
    if (!mContainer) return;
    const Size view = mContainer->ViewSize();
    mContainer->SetContentSize({std::trunc(view.width), height});
    // Starts at the top: a view 1000 high gets the offset 1000 - 20700 = -19700.
    mContainer->SetOffset({0, view.height - height});
    for (int i = 0; i < pages; ++i) {
        const int number = pages - i;
        auto page = Sprite::Create(Format("p%.2d.png", number));
        const Size paper = page->ContentSize();
        auto text = Label::Create(privacyConfigMgr::Instance()[number].text, {}, 56);
        text->SetDimensions({paper.width - 160, 0});
        text->SetLineHeight(92);
        text->SetTint(ink);
        text->SetAnchor({0.5f, 1});
        text->SetPosition(paper.width / 2, paper.height - 90);
        page->Add(std::move(text));
        page->SetAnchor({0, 0});
        // y grows upwards, so the last page is laid first: i = 0 puts page 12 at -900, half of it
        // below the content, and i = 11 puts page 1 at 18900, 1800 below the top at 20700.
        page->SetPosition(0, pageHeight * (static_cast<float>(i) - 0.5f));
        mContainer->Add(std::move(page));
    }
    if (auto bar = ScrollBar::create("slider_bg.png", "slider.png", mContainer, SclBarDirection::Vertical)) {
        bar->SetPosition(1186, 375);
        Add(std::move(bar));
    }
    ScheduleUpdate();
}

void UIPrivacyStep1::Update(float) {
    if (!mTipBg) return;
    const float hidden = -mContainer->MinOffset().y, below = -mContainer->Offset().y;
    // With 19700 hidden at the start, the tip goes when no more than 98.5 are left.
    mTipBg->SetVisible(below > hidden * 0.005f);
}

void UIPrivacyStep1::OnYes(Node*, int) {
    if (UIPrivacyStep0::Self()) UIPrivacyStep0::Self()->ChangeState(true);
    Remove();
}
