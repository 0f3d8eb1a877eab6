#include "UINewArchive.h"

#include "Dawnhall.h"
#include "EditBox.h"
#include "Fill.h"
#include "Random.h"
#include "SaveSlots.h"
#include "UITextTip.h"
#include "WordFilter.h"
#include "townnameConfig.h"

static constexpr int kBox = 123;  // the tag of the line that is being typed

void UINewArchive::Bind(Binder<UINewArchive>& layout) {
    layout.Member("mName", &UINewArchive::mName);
    layout.Press("OnRandomName", &UINewArchive::OnRandomName);
    layout.Press("OnInput", &UINewArchive::OnInput);
    layout.Press("OnNewArchive", &UINewArchive::OnNewArchive);
    layout.Press("OnClose", &UINewArchive::OnClose);
}

void UINewArchive::OnEntered() {
    OnRandomName(nullptr, Released);
}

void UINewArchive::OnRandomName(Node*, int) {
    RemoveChild(kBox);
    const auto& names = townnameConfigMgr::Instance();
    if (names.size() == 0) return;
    ShowName(std::string(names.begin()[Random::Int(0, static_cast<int>(names.size()) - 1)].name));
}

void UINewArchive::ShowName(const std::string& name) {
    mTownName = name;
    UpdateLable(mName, name);
    mName->SetVisible(true);
}

void UINewArchive::OnInput(Node* sender, int) {
    if (!Child(kBox)) {
        auto made = EditBox::Create(sender->ContentSize(), "empty_96.png");
        if (!made) return;
        EditBox* box = Add(std::move(made), 0, kBox);
        box->SetPosition(
            WorldToNode(sender->NodeToWorld({sender->ContentSize().width / 2, sender->ContentSize().height / 2})));
        box->began = [this] { mName->SetVisible(false); };
        box->ended = [this, box] {
            std::string typed = box->Text();
            WordFilter::sharedInstace()->censor(typed);
            box->Remove();
            ShowName(typed);
        };
    }
    Child<EditBox>(kBox)->Open();
}

void UINewArchive::OnNewArchive(Node* sender, int) {
    constexpr int nameIt = 2236;
    if (mTownName.empty()) return UITextTip::Say(nameIt);
    if (sender && FoundTown(Tag(), mTownName)) Dawnhall::Open();
}
