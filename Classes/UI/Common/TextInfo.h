// A title and a text about what was tapped. It closes at a touch beside its panel.
#pragma once
#include "Fill.h"
#include "Label.h"
#include "PopUp.h"
#include "Screen.h"

template <class T>
class TextInfo : public Screen<T> {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mText0", &TextInfo::mText0);
        layout.Member("mText1", &TextInfo::mText1);
    }

protected:
    static void Show(Node* parent, std::string_view layout, const char* title, const char* text) {
        auto info = T::createNode(layout);
        if (!info) return;
        UpdateLable(info->mText0, title);
        UpdateLable(info->mText1, text);
        ShowPopUp(parent, std::move(info));
    }
    void OnLoaded() override {
        if (mText0) this->CloseOutside(mText0->Parent());
    }

private:
    Label *mText0 = nullptr, *mText1 = nullptr;
};
