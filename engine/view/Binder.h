// What a class offers to its layouts: members that take nodes, handlers of buttons, calls of timelines, properties.
//
//   void UIHeroFire::Bind(Binder<UIHeroFire>& layout) {
//       layout.Member("mText", &UIHeroFire::mText);
//       layout.Members("mStar", &UIHeroFire::mStars);   // a std::array: mStar0, mStar1, ...
//       layout.Press("OnYes", &UIHeroFire::OnYes);      // (Node* sender, int event)
//       layout.Call("OnClose", &UIHeroFire::OnClose);   // (Node* node), from a timeline
//   }
// A member that a layout lacks stays null. Every class must stand in a list of LayoutClasses::Add.
#pragma once
#include <array>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <source_location>
#include <string>
#include <string_view>

#include "Node.h"

// One class as the layout reader sees it.
struct LayoutClass {
    struct Member {
        std::function<bool(Node& owner, Node& node)> set;  // false: a node of another kind is wanted
        std::source_location bound;
        mutable bool met = false;  // in any layout so far; so for the others
    };
    struct Press {
        std::function<void(Node& owner, Node* sender, int event)> call;
        mutable bool met = false;
    };
    struct Call {
        std::function<void(Node& owner, Node* node)> call;
        mutable bool met = false;
    };
    struct Property {
        std::function<bool(Node& owner, double value)> set;
    };
    template <class T>
    using Names = std::map<std::string, T, std::less<>>;

    std::string name;
    std::function<std::unique_ptr<Node>()> make;
    Names<Member> members;
    Names<Press> presses;
    Names<Call> calls;
    Names<Property> properties;

    bool TakesNothing() const { return members.empty() && presses.empty() && calls.empty(); }
};

// What a member points to needs its header where it is bound: "class Label;" is not enough.
template <class T>
concept Included = requires {
    sizeof(T);
};

template <class T>
class Binder {
public:
    explicit Binder(LayoutClass& into) : mClass(into) {}

    template <Included N, class Owner>
    requires std::derived_from<T, Owner>
    void Member(std::string name, N* Owner::*member, std::source_location at = std::source_location::current()) {
        Take<N>(std::move(name), at, [member](T& owner) -> N*& { return owner.*member; });
    }
    template <Included N, size_t count, class Owner>
    requires std::derived_from<T, Owner>
    void Members(const std::string& name, std::array<N*, count> Owner::*members, int from = 0,
                 std::source_location at = std::source_location::current()) {
        for (size_t i = 0; i < count; ++i)
            Take<N>(name + std::to_string(from + i), at, [members, i](T& owner) -> N*& { return (owner.*members)[i]; });
    }
    template <Included N, size_t count, class Owner, std::invocable<size_t> Name>
    requires std::derived_from<T, Owner>
    void Members(Name name, std::array<N*, count> Owner::*members,
                 std::source_location at = std::source_location::current()) {
        for (size_t i = 0; i < count; ++i)
            Take<N>(name(i), at, [members, i](T& owner) -> N*& { return (owner.*members)[i]; });
    }
    template <class Owner>
    void Press(std::string name, void (Owner::*handler)(Node*, int)) {
        mClass.presses[std::move(name)].call = [handler](Node& owner, Node* sender, int event) {
            (static_cast<T&>(owner).*handler)(sender, event);
        };
    }
    // For handlers that a class has in a list: `handler` takes the screen first.
    template <std::invocable<T&, Node*, int> Handler>
    void Press(std::string name, Handler handler) {
        mClass.presses[std::move(name)].call = [handler](Node& owner, Node* sender, int event) {
            handler(static_cast<T&>(owner), sender, event);
        };
    }
    template <class Owner>
    void Call(std::string name, void (Owner::*call)(Node*)) {
        mClass.calls[std::move(name)].call = [call](Node& owner, Node* node) { (static_cast<T&>(owner).*call)(node); };
    }
    // A number that a layout gives to a node of this class; the setter may refuse it by answering false.
    template <class Owner, class Number>
    void Property(std::string name, bool (Owner::*set)(Number)) {
        mClass.properties[std::move(name)].set = [set](Node& owner, double value) {
            return (static_cast<T&>(owner).*set)(static_cast<Number>(value));
        };
    }

private:
    template <class N, class Slot>
    void Take(std::string name, std::source_location at, Slot slot) {
        auto& member = mClass.members[std::move(name)];
        member.bound = at;
        member.set = [slot](Node& owner, Node& node) {
            auto* wanted = dynamic_cast<N*>(&node);
            if (wanted) slot(static_cast<T&>(owner)) = wanted;
            return wanted != nullptr;
        };
    }
    LayoutClass& mClass;
};

class LayoutClasses {
public:
    // Makes these classes known under their own names.
    template <class... T>
    static void Add() {
        (AddOne<T>(), ...);
    }
    static const LayoutClass* Find(std::string_view name) {
        const auto found = List().find(name);
        return found == List().end() ? nullptr : &found->second;
    }
    static const LayoutClass::Names<LayoutClass>& All() { return List(); }

private:
    // What doesn't depend on T stays in Enter, as two hundred classes are added.
    template <class T>
    static void AddOne() {
        Enter(
            NameOf<T>(), []() -> std::unique_ptr<Node> { return std::make_unique<T>(); },
            [](LayoutClass& entry) {
                Binder<T> binder(entry);
                if constexpr (requires { T::Bind(binder); }) T::Bind(binder);
            });
    }
    static void Enter(std::string name, std::unique_ptr<Node> (*make)(), void (*bind)(LayoutClass&));
    template <class T>
    static std::string NameOf() {
        const std::string_view text = __PRETTY_FUNCTION__;  // "... [with T = UITown; ..."
        const size_t from = text.find("T = ") + 4;
        return std::string(text.substr(from, text.find_first_of(";]", from) - from));
    }
    static LayoutClass::Names<LayoutClass>& List() {
        static auto* list = new LayoutClass::Names<LayoutClass>;
        return *list;
    }
};
