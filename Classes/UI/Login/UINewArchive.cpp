/*
 * Keeps the name to be used in mTownName, filled by chance on entering and replaced by another
 * draw or by typing. Both ways end in ShowName, so label and stored name agree.
 */
#include "UINewArchive.h"

#include "Characters.h"
#include "Dawnhall.h"
#include "Fill.h"
#include "Random.h"
#include "SaveSlots.h"
#include "TypeName.h"
#include "UITextTip.h"
#include "townnameConfig.h"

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
    // A line still being typed would otherwise stay beside the drawn name.
    RemoveChild(kTypedLine);
    std::vector<std::string> names;  // that could have been typed
    // A name that FirstLine would change or shorten is left out. If none remains, the present name
    // stays.
    for (const townnameConfig& row : townnameConfigMgr::Instance())
        if (std::string name(row.name); name == FirstLine(name, kLongestName)) names.push_back(std::move(name));
    if (!names.empty()) ShowName(names[Random::Int(0, static_cast<int>(names.size()) - 1)]);
}

void UINewArchive::ShowName(const std::string& name) {
    mTownName = name;
    UpdateLable(mName, name);
    mName->SetVisible(true);
}

void UINewArchive::OnInput(Node* sender, int) {
    TypeName(*this, *sender, mName, [this](const std::string& name) { ShowName(name); });
}

void UINewArchive::OnNewArchive(Node* sender, int) {
    constexpr int nameIt = 2236;
    if (mTownName.empty()) return UITextTip::Say(nameIt);
    // If founding fails, the dialog stays open with its name.
    if (sender && FoundTown(Tag(), mTownName)) Dawnhall::Open();
}
