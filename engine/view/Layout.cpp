/*
 * Turns a layout file into a tree of nodes. Build calls itself for children and keeps in mScope
 * the class instance whose members, handlers and calls are being tied, along with the names known
 * inside it. Order matters: children enter their names before timelines look them up, and a class
 * node is itself named and given handlers in the scope around it. A LayoutError gives up the whole
 * layout and ReadLayout returns null, while mistakes that only go to LogError leave the rest of
 * the tree in use.
 */
#include "Layout.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <optional>
#include <utility>

#include "Binder.h"
#include "Box.h"
#include "Control.h"
#include "FindControls.h"
#include "NodeKinds.h"
#include "ScrollView.h"
#include "Timeline.h"

// Builds the tree from the outside in; members, handlers and timelines are tied to the class around them on the way.
class LayoutReader {
public:
    // `around` is the size of the parent that the node is placed in. With `placedByBox` that step
    // is left out, because the box arranges its children itself.
    std::unique_ptr<Node> Build(const LayoutValue& value, Size around, bool placedByBox = false);

private:
    // Holds for one class instance and everything below it, down to the next class that opens a
    // scope of its own.
    struct Scope {
        Node* owner = nullptr;
        const LayoutClass* kind = nullptr;
        std::map<std::string, Node*, std::less<>> named;
        std::map<std::string, int, std::less<>> members;  // and the lines that gave them
    };
    std::unique_ptr<Node> MakeOfClass(const LayoutProperties& p, const LayoutClass*& kind);
    void AddChildren(Node& node, const LayoutProperties& p);
    void Name(Node& node, const LayoutProperties& p);
    void Handle(Control& control, const LayoutProperties& p);
    void SetCustom(Node& node, const LayoutProperties& p, const LayoutClass& kind);
    std::shared_ptr<Timelines> ReadTimelines(Node& node, const LayoutValue& all, const LayoutValue* start);
    void ReadTrack(Node& node, Timelines::Timeline& timeline, const std::string& target, const LayoutValue& keys);
    void ReadCalls(Node& node, Timelines::Timeline& timeline, const LayoutValue& keys);

    Scope mScope;
};

namespace {

std::string Lacks(const LayoutClass& kind, const std::string& what, const std::string& name) {
    return kind.name + " has no " + what + " \"" + name + "\"";
}

// The names of keys are their times.
float TimeOf(const LayoutValue& keys, size_t i) {
    const std::string& text = keys.keys[i];
    float time = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), time);
    // The whole key has to be a number from 0 to below a million: "0.2" passes, "0.2s" and "-1"
    // don't. Written as a negation, the test refuses NaN too.
    if (error != std::errc() || end != text.data() + text.size() || !(time >= 0 && time < 1e6f))
        throw LayoutError(keys.items[i], "\"" + text + "\" is no time");
    return time;
}

// Lets the content of a view grow to the right and downwards until all its children lie in it.
void HoldAll(ScrollView& view) {
    // Starting from the view's own size, the content never gets smaller than the view. With a view
    // 200 high and a child reaching down to -150, the children move up by 150 and the content
    // becomes 350 high.
    Rect all{{}, view.ViewSize()};
    for (const Node* child : view.Children()) all = Around(all, child->BoundingBox());
    for (Node* child : view.Children()) child->SetPosition(child->Position() - Vec2{0, all.MinY()});
    view.SetContentSize({all.MaxX(), view.ViewSize().height - all.MinY()});
    view.SetOffset({0, view.MinOffset().y});
}

constexpr std::pair<std::string_view, int> kHandlers[] = {{"press", Released},
                                                          {"down", TouchDown},
                                                          {"outside", ReleasedOutside},
                                                          {"cancel", Cancelled},
                                                          {"changed", ValueChanged}};

// A hidden node hides all that is below it, whereas a disabled control is only passed over and its
// children are still searched. Parents come before their children.
void Find(Node& node, std::string_view handler, std::vector<Control*>& found) {
    if (!node.Visible()) return;
    if (auto* control = dynamic_cast<Control*>(&node); control && control->Enabled() && control->Calls(handler))
        found.push_back(control);
    for (Node* child : node.Children()) Find(*child, handler, found);
}

}  // namespace

std::unique_ptr<Node> LayoutReader::Build(const LayoutValue& value, Size around, bool placedByBox) {
    const LayoutProperties p(value);
    const LayoutClass* kind = nullptr;
    auto node = p.Kind() == "node" ? MakeOfClass(p, kind) : MakeNode(p);
    if (!node) throw LayoutError(value, "\"" + p.Kind() + "\" is no kind of node; the first key has to be one");
    SetCommon(*node, p);

    // A class that takes nothing from layouts, such as one that only places its children, leaves them to the next one.
    std::optional<Scope> outer;
    // The outermost class opens a scope in any case, as there is none to leave its children to.
    // `outer` stays empty when no scope was opened, and then nothing is put back below.
    if (kind && (!kind->TakesNothing() || !mScope.kind)) outer = std::exchange(mScope, {node.get(), kind, {}, {}});
    AddChildren(*node, p);
    // Tracks look for nodes by name, so this has to come after the children and before the scope
    // around is put back.
    if (const auto* all = p.Own("timelines")) node->mTimelines = ReadTimelines(*node, *all, p.Own("start"));
    if (outer) mScope = *std::move(outer);
    // Properties come after the children, when the members are already tied and a setter can use
    // them.
    if (kind) SetCustom(*node, p, *kind);
    if (!placedByBox) Place(*node, p, around);
    // By now the outer scope is back: a class node's own "member" and handlers belong to the class
    // around it, not to itself.
    Name(*node, p);
    if (auto* control = dynamic_cast<Control*>(node.get())) Handle(*control, p);
    // Has to follow all the steps that read keys, or keys still to be read would be reported.
    for (const std::string& key : p.Unasked()) LogError(value.Where() + "\"" + key + "\" means nothing here");
    // Children, members and timelines are in place here, but the node has no parent yet:
    // AddChildren adds it after Build returns. Inner nodes are told before outer ones.
    node->OnLoaded();
    return node;
}

// Handlers and cues keep references into the entry made here, so it has to stay in the list as
// long as nodes built from it may call.
void LayoutClasses::Enter(std::string name, std::unique_ptr<Node> (*make)(), void (*bind)(LayoutClass&)) {
    const auto [at, added] = List().try_emplace(name);
    if (!added) return;  // open screens hold on to what it has
    at->second.name = std::move(name);
    at->second.make = make;
    bind(at->second);
}

// An empty class name gives a plain node and leaves `kind` null, so no scope is opened for it. An
// unknown name ends the whole layout.
std::unique_ptr<Node> LayoutReader::MakeOfClass(const LayoutProperties& p, const LayoutClass*& kind) {
    const std::string& name = p.Main().Text();
    std::unique_ptr<Node> node;
    if (name.empty()) {
        node = std::make_unique<Node>();
    } else {
        kind = LayoutClasses::Find(name);
        if (!kind) throw LayoutError(p.Main(), "there is no class \"" + name + "\" in a list of LayoutClasses::Add");
        node = kind->make();
    }
    // A size in the layout comes before the one the class gave itself. Only a layer without one
    // gets the whole frame; other nodes keep what they have.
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
    // What a scroll view shows hangs in its content, so the children are measured and placed
    // against that.
    Node& parent = scroll ? *scroll->Content() : node;
    for (const LayoutValue& value : children->List()) {
        auto child = Build(value, parent.ContentSize(), box != nullptr);
        // Read beforehand, since the child is moved away in the call that needs it.
        const int z = child->ZOrder();
        parent.Add(std::move(child), z);
    }
    // Once all are in, since none of them was placed in Build. Only the plain "scroll" kind then
    // has its content fitted; a class built on a scroll view keeps its own content size.
    if (box) box->Arrange();
    if (p.Kind() == "scroll") HoldAll(*scroll);
}

// Members go to the class around the node; "name" is only for timelines.
void LayoutReader::Name(Node& node, const LayoutProperties& p) {
    // A name used twice in one scope stands for the later node.
    if (const auto* name = p.Own("name")) mScope.named[name->Text()] = &node;
    const auto* name = p.Own("member");
    if (!name || name->Text().empty() || !mScope.kind) return;  // a part may leave its member open
    mScope.named[name->Text()] = &node;
    const auto member = mScope.kind->members.find(name->text);
    if (member == mScope.kind->members.end()) {
        LogError(name->Where() + Lacks(*mScope.kind, "member", name->text));
        return;
    }
    // Counts as met even if the node turns out to be of the wrong kind below.
    member->second.met = true;
    // A second node for the same member is reported with the line of the first, but `set` is still
    // called with it.
    if (const auto [first, added] = mScope.members.try_emplace(name->text, name->line); !added)
        LogError(name->Where() + "the member \"" + name->text + "\" has its node in line " +
                 std::to_string(first->second));
    // Where the code tied this member, so that the message leads to the declaration that disagrees
    // with the layout.
    const std::source_location& at = member->second.bound;
    if (!member->second.set(*mScope.owner, node))
        LogError(name->Where() + "\"" + name->text + "\" has to be another kind of node: " + at.file_name() + ":" +
                 std::to_string(at.line()) + ", " + at.function_name());
}

void LayoutReader::Handle(Control& control, const LayoutProperties& p) {
    control.SetLeadsBack(p.Truth("back", false));
    for (const auto& [key, event] : kHandlers) {
        const auto* name = p.Own(key);
        if (!name || name->Text().empty() || !mScope.kind) continue;
        // An unknown handler costs only this one event; the other keys of the control are still
        // tied.
        const auto press = mScope.kind->presses.find(name->Text());
        if (press == mScope.kind->presses.end()) {
            LogError(name->Where() + Lacks(*mScope.kind, "handler", name->text));
            continue;
        }
        press->second.met = true;
        control.On(
            event,
            [owner = NodeRef(mScope.owner), &call = press->second.call](Node* sender, int event) {
                if (owner) call(*owner.Get(), sender, event);  // else the button was moved elsewhere
            },
            mScope.kind->name + "." + press->first);
    }
}

void LayoutReader::SetCustom(Node& node, const LayoutProperties& p, const LayoutClass& kind) {
    // A property the layout doesn't give stays as the class made it. The setter sees only plain
    // values, and its false is reported just like a value that isn't plain.
    for (const auto& [name, property] : kind.properties)
        if (const auto* value = p.Own(name); value && !(value->IsPlain() && property.set(node, value->number)))
            LogError(value->Where() + kind.name + " refuses this \"" + name + "\"");
}

// In a timeline "loops" and "call" have a meaning of their own; any other key is a track, such as
// "mBox.scale". A "start" that names none of the timelines ends the whole layout.
std::shared_ptr<Timelines> LayoutReader::ReadTimelines(Node& node, const LayoutValue& all, const LayoutValue* start) {
    auto timelines = std::make_shared<Timelines>();
    for (size_t i = 0; i < all.Object().keys.size(); ++i) {
        Timelines::Timeline timeline{all.keys[i]};
        const LayoutValue& tracks = all.items[i].Object();
        for (size_t k = 0; k < tracks.keys.size(); ++k) {
            const std::string& target = tracks.keys[k];
            const LayoutValue& keys = tracks.items[k];
            if (target == "loops")
                timeline.loops = keys.Truth();
            else if (target == "call")
                ReadCalls(node, timeline, keys);
            else
                ReadTrack(node, timeline, target, keys);
        }
        timelines->Add(std::move(timeline));
    }
    if (start) {
        if (!all.Find(start->Text())) throw LayoutError(*start, "there is no timeline \"" + start->text + "\"");
        timelines->SetStart(start->text);
    }
    return timelines;
}

// "call": {"0.2": "OnClose"}
void LayoutReader::ReadCalls(Node& node, Timelines::Timeline& timeline, const LayoutValue& keys) {
    for (size_t i = 0; i < keys.Object().keys.size(); ++i) {
        const std::string& name = keys.items[i].Text();
        // Checked before the class is looked at, so a bad time is an error even in a layout that
        // calls nobody.
        const float time = TimeOf(keys, i);
        if (!mScope.kind) continue;  // a layout without a class calls nobody
        const auto call = mScope.kind->calls.find(name);
        if (call == mScope.kind->calls.end()) {
            LogError(keys.items[i].Where() + Lacks(*mScope.kind, "call", name));
            continue;
        }
        call->second.met = true;
        // The owner may go before the node, so it is held by a NodeRef and asked for at each call.
        // The node itself holds these timelines and is kept as a plain reference.
        timeline.cues.push_back({time, [owner = NodeRef(mScope.owner), &call = call->second.call, &node] {
                                     if (owner) call(*owner.Get(), &node);
                                 }});
    }
    // Keys come in the order of the layout, not of time. Equal times, such as "0.2" and "0.20",
    // keep that order.
    std::ranges::stable_sort(timeline.cues, {}, &Timelines::Cue::time);
}

// "mBox.scale": {"0": 0.8, "0.2": 1}
void LayoutReader::ReadTrack(Node& node, Timelines::Timeline& timeline, const std::string& target,
                             const LayoutValue& keys) {
    using enum Timelines::Property;
    static const std::map<std::string_view, Timelines::Property> properties = {
        {"move", Move}, {"scale", Scale}, {"opacity", Opacity}, {"turn", Turn}, {"visible", Visible}};
    // Split at the last dot: "mBox.scale" is the scale of mBox. Without a dot the name is empty
    // and the whole text is the property, which then means the node that has the timelines.
    const size_t dot = target.rfind('.');
    const std::string name = dot == std::string::npos ? "" : target.substr(0, dot);
    const auto property = properties.find(std::string_view(target).substr(dot + 1));
    // Finds what the nodes below have entered in this scope; nodes inside a nested class with its
    // own scope are not among them.
    const auto named = mScope.named.find(name);
    if (property == properties.end() || (!name.empty() && named == mScope.named.end()))
        throw LayoutError(keys, "\"" + target + "\": node.move, .scale, .opacity, .turn or .visible is needed here, " +
                                    "with the member or the name of a node");
    // Each track that is kept therefore has at least one key.
    if (keys.Object().keys.empty()) throw LayoutError(keys, "\"" + target + "\" has no times");
    Timelines::Track track{name.empty() ? &node : named->second, property->second, {}};
    for (size_t i = 0; i < keys.keys.size(); ++i) {
        const LayoutValue& value = keys.items[i];
        // "move" needs two numbers and "scale" takes one or two; the rest take one. A single value
        // goes into both halves: 0.8 becomes (0.8, 0.8) and a visible of true becomes (1, 1).
        const bool pair = property->second == Move || (property->second == Scale && !value.IsNumber());
        const float single = pair ? 0 : property->second == Visible ? value.Truth() : value.Number();
        track.keys.push_back({TimeOf(keys, i), pair ? PairOf(value) : Vec2{single, single}});
    }
    std::ranges::stable_sort(track.keys, {}, &Timelines::Key::time);
    timeline.tracks.push_back(std::move(track));
}

std::unique_ptr<Node> ReadLayout(std::string_view name) {
    // Whatever follows the last dot is dropped: "Shop.xyz" and "Shop" both read layouts/Shop.json.
    std::string file(name.substr(0, name.rfind('.')));
    try {
        return LayoutReader().Build(LayoutFile("layouts/" + file + ".json"), LayoutFrame);
    } catch (const LayoutError& error) {
        LogError(error.what());
        return nullptr;
    }
}

std::vector<Control*> FindControls(Node& node, std::string_view handler) {
    std::vector<Control*> found;
    // Find looks only from this node downwards, so hidden parents are asked about here; under one
    // of them the result is empty.
    if (node.VisibleInTree()) Find(node, handler, found);
    return found;
}
