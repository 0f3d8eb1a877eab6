#include "Layout.h"

#include <algorithm>
#include <map>
#include <utility>

#include "Binder.h"
#include "Box.h"
#include "Control.h"
#include "NodeKinds.h"
#include "ScrollView.h"
#include "Timeline.h"

LayoutClass::Names<LayoutClass>& LayoutClasses::List() {
    static auto* list = new LayoutClass::Names<LayoutClass>;
    return *list;
}

const LayoutClass* LayoutClasses::Find(std::string_view name) {
    const auto found = List().find(name);
    return found == List().end() ? nullptr : &found->second;
}

// Builds the tree from the outside in; members, handlers and timelines are tied to the class around them on the way.
class LayoutReader {
public:
    std::unique_ptr<Node> Build(const LayoutValue& value, Size around, bool placedByBox = false);

private:
    struct Scope {
        Node* owner = nullptr;
        const LayoutClass* kind = nullptr;
        std::map<std::string, Node*, std::less<>> named;
    };
    std::unique_ptr<Node> MakeOfClass(const LayoutProperties& p, const LayoutClass*& kind);
    void AddChildren(Node& node, const LayoutProperties& p);
    void Name(Node& node, const LayoutProperties& p);
    void Handle(Node& node, const LayoutProperties& p);
    void SetCustom(Node& node, const LayoutProperties& p, const LayoutClass& kind);
    std::shared_ptr<Timelines> ReadTimelines(const LayoutProperties& p);
    void ReadTrack(Timelines::Timeline& timeline, const std::string& target, const LayoutValue& keys);

    Scope mScope;
};

namespace {

std::string Lacks(const LayoutClass& kind, const std::string& what, const std::string& name) {
    return kind.name + " has no " + what + " \"" + name + "\"";
}

constexpr std::pair<std::string_view, int> kHandlers[] = {
    {"press", Released}, {"down", TouchDown}, {"outside", ReleasedOutside}, {"cancel", Cancelled}};

}  // namespace

std::unique_ptr<Node> LayoutReader::Build(const LayoutValue& value, Size around, bool placedByBox) {
    const LayoutProperties p(value);
    const LayoutClass* kind = nullptr;
    auto node = p.Kind() == "node" ? MakeOfClass(p, kind) : MakeNode(p);
    if (!node) throw LayoutError(value, "\"" + p.Kind() + "\" is no kind of node; the first key has to be one");
    SetCommon(*node, p);

    // A class that takes nothing from layouts, such as one that only places its children, leaves them to the next one.
    if (kind && (!kind->TakesNothing() || !mScope.kind || p.Own("timelines"))) {
        const Scope outer = std::exchange(mScope, {node.get(), kind, {}});
        AddChildren(*node, p);
        if (p.Own("timelines")) node->mTimelines = ReadTimelines(p);
        mScope = outer;
    } else {
        AddChildren(*node, p);
    }
    if (kind) SetCustom(*node, p, *kind);
    if (!placedByBox) Place(*node, p, around);
    Name(*node, p);
    if (auto* control = dynamic_cast<Control*>(node.get())) Handle(*control, p);
    p.Own("z");
    for (const std::string& key : p.Unasked()) LogError(value.Where() + "\"" + key + "\" means nothing here");
    node->OnLoaded();
    return node;
}

std::unique_ptr<Node> LayoutReader::MakeOfClass(const LayoutProperties& p, const LayoutClass*& kind) {
    const std::string& name = p.Main().Text();
    std::unique_ptr<Node> node;
    if (name.empty()) {
        node = std::make_unique<Node>();
    } else {
        kind = LayoutClasses::Find(name);
        if (!kind) throw LayoutError(p.Main(), "there is no class \"" + name + "\"");
        node = kind->make();
    }
    if (const auto* size = p.Find("size"))
        node->SetContentSize(SizeOf(*size));
    else if (dynamic_cast<Layer*>(node.get()))
        node->SetContentSize(LayoutFrame);
    return node;
}

void LayoutReader::AddChildren(Node& node, const LayoutProperties& p) {
    const auto* children = p.Own("children");
    if (!children) return;
    auto* scroll = dynamic_cast<ScrollView*>(&node);
    auto* box = dynamic_cast<Box*>(&node);
    Node& parent = scroll ? *scroll->Content() : node;
    for (const LayoutValue& child : children->List()) {
        const auto* z = child.Object().Find("z");
        parent.Add(Build(child, parent.ContentSize(), box != nullptr), z ? z->Whole() : 0);
    }
    if (box) box->Arrange();
}

// Members go to the class around the node; "name" is only for timelines.
void LayoutReader::Name(Node& node, const LayoutProperties& p) {
    if (const auto* name = p.Own("name")) mScope.named[name->Text()] = &node;
    const auto* name = p.Own("member");
    if (!name || name->Text().empty() || !mScope.kind) return;  // a part may leave its member open
    mScope.named[name->Text()] = &node;
    const auto member = mScope.kind->members.find(name->text);
    if (member == mScope.kind->members.end()) {
        LogError(name->Where() + Lacks(*mScope.kind, "member", name->text));
        return;
    }
    member->second.met = true;
    const std::source_location& at = member->second.bound;
    if (!member->second.set(*mScope.owner, node))
        LogError(name->Where() + "\"" + name->text + "\" has to be another kind of node: " + at.file_name() + ":" +
                 std::to_string(at.line()) + ", " + at.function_name());
}

void LayoutReader::Handle(Node& node, const LayoutProperties& p) {
    for (const auto& [key, event] : kHandlers) {
        const auto* name = p.Own(key);
        if (!name || name->Text().empty() || !mScope.kind) continue;
        const auto press = mScope.kind->presses.find(name->Text());
        if (press == mScope.kind->presses.end()) {
            LogError(name->Where() + Lacks(*mScope.kind, "handler", name->text));
            continue;
        }
        press->second.met = true;
        static_cast<Control&>(node).On(event, [owner = mScope.owner, &call = press->second.call](
                                                  Node* sender, int event) { call(*owner, sender, event); });
    }
}

void LayoutReader::SetCustom(Node& node, const LayoutProperties& p, const LayoutClass& kind) {
    for (const auto& [name, property] : kind.properties)
        if (const auto* value = p.Own(name); value && !property.set(node, value->Number()))
            LogError(value->Where() + kind.name + " refuses this \"" + name + "\"");
}

std::shared_ptr<Timelines> LayoutReader::ReadTimelines(const LayoutProperties& p) {
    auto timelines = std::make_shared<Timelines>();
    const LayoutValue& all = *p.Own("timelines");
    for (size_t i = 0; i < all.keys.size(); ++i) {
        Timelines::Timeline timeline{all.keys[i]};
        const LayoutValue& tracks = all.items[i];
        for (size_t k = 0; k < tracks.keys.size(); ++k) {
            if (tracks.keys[k] == "loops")
                timeline.loops = tracks.items[k].Truth();
            else
                ReadTrack(timeline, tracks.keys[k], tracks.items[k]);
        }
        timelines->Add(std::move(timeline));
    }
    if (const auto* start = p.Own("start")) {
        if (!all.Find(start->Text())) throw LayoutError(*start, "there is no timeline \"" + start->text + "\"");
        timelines->SetStart(start->text);
    }
    return timelines;
}

// "mBox.scale": {"0": 0.8, "0.2": 1} or "call": {"0.2": "OnClose"}
void LayoutReader::ReadTrack(Timelines::Timeline& timeline, const std::string& target, const LayoutValue& keys) {
    const auto time = [&keys](size_t i) {
        char* end = nullptr;
        const float at = std::strtof(keys.keys[i].c_str(), &end);
        if (end == keys.keys[i].c_str() || *end || at < 0)
            throw LayoutError(keys, "\"" + keys.keys[i] + "\" is no time");
        return at;
    };
    keys.Object();
    if (target == "call") {
        for (size_t i = 0; i < keys.keys.size(); ++i) {
            const std::string& name = keys.items[i].Text();
            const auto call = mScope.kind->calls.find(name);
            if (call == mScope.kind->calls.end()) {
                LogError(keys.items[i].Where() + Lacks(*mScope.kind, "call", name));
                continue;
            }
            call->second.met = true;
            timeline.cues.push_back(
                {time(i), [owner = mScope.owner, &call = call->second.call] { call(*owner, owner); }});
        }
        std::ranges::stable_sort(timeline.cues, {}, &Timelines::Cue::time);
        return;
    }
    static const std::map<std::string_view, Timelines::Property> properties = {
        {"move", Timelines::Property::Move},       {"scale", Timelines::Property::Scale},
        {"opacity", Timelines::Property::Opacity}, {"turn", Timelines::Property::Turn},
        {"visible", Timelines::Property::Visible},
    };
    const size_t dot = target.rfind('.');
    const std::string name = dot == std::string::npos ? "" : target.substr(0, dot);
    const auto property = properties.find(std::string_view(target).substr(dot + 1));
    const auto node = mScope.named.find(name);
    if (property == properties.end() || (!name.empty() && node == mScope.named.end()))
        throw LayoutError(keys, "\"" + target + "\": node.move, .scale, .opacity, .turn or .visible is needed here, " +
                                    "with the member or the name of a node");
    Timelines::Track track{name.empty() ? mScope.owner : node->second, property->second, {}};
    for (size_t i = 0; i < keys.keys.size(); ++i) {
        const LayoutValue& value = keys.items[i];
        const bool pair = value.kind == LayoutValue::Kind::List;
        const float single = pair ? 0 : value.kind == LayoutValue::Kind::Bool ? value.Truth() : value.Number();
        track.keys.push_back({time(i), pair ? PairOf(value) : Vec2{single, single}});
    }
    std::ranges::stable_sort(track.keys, {}, &Timelines::Key::time);
    timeline.tracks.push_back(std::move(track));
}

std::unique_ptr<Node> ReadLayout(std::string_view name) {
    std::string file(name.substr(0, name.rfind('.')));
    try {
        return LayoutReader().Build(LayoutFile("layouts/" + file + ".json"), LayoutFrame);
    } catch (const LayoutError& error) {
        LogError(error.what());
        return nullptr;
    }
}
