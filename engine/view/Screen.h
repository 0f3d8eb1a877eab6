// What all screens share: they are read from a layout, one of each is known as Self while it is open, and they follow
// a touch rule. One that is opened over a scene takes all touches unless it sets another rule or listens by itself; a
// part of a screen that sets none lets them pass to what lies below.
//
// Set the rule in the constructor, in OnLoaded or in OnEntered; the last one counts.
#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "Binder.h"
#include "Control.h"
#include "Layout.h"
#include "Node.h"
#include "Touches.h"

// `Base` is for what some screens have in common, such as the rooms of a town.
template <class T, class Base = Layer>
class Screen : public Base {
public:
    using Base::Base;
    // Null when the layout is missing or broken; the log says why.
    static std::unique_ptr<T> createNode(std::string_view layout) { return ReadLayout<T>(layout); }
    static std::unique_ptr<Scene> createScene(std::string_view layout) {
        auto scene = std::make_unique<Scene>();
        scene->Add(T::createNode(layout));
        return scene;
    }
    // The one that has entered last; null from the moment it starts leaving.
    static T* Self() { return sSelf; }

protected:
    enum class On { Began, Ended };

    // Nothing below gets a touch while the screen is open.
    void TakeAllTouches() {
        Rule({.began = Claim}, [] {});
    }
    // For what only shows something over the game: toasts, the trail of the finger.
    void LetTouchesThrough() {
        this->StopListening();
        mClose = nullptr;
        mHasRule = true;
    }
    // As TakeAllTouches, and a tap anywhere closes the screen: it runs `close`, or else removes it.
    void CloseOnTap(std::function<void()> close = {}) {
        if (!close) close = [this] { this->Remove(); };
        Rule({.began = Claim, .ended = [close](const TouchPtr&) { close(); }}, close);
    }
    // The same, but only for a touch that begins or ends outside the box.
    void CloseOutside(Node* box, On when = On::Began, std::function<void()> close = {}) {
        if (!close) close = [this] { this->Remove(); };
        const auto test = [box = NodeRef(box), close](const TouchPtr& touch) {
            if (IsOutside(box.Get(), *touch)) close();
            return true;
        };
        if (when == On::Began)
            Rule({.began = test}, close);
        else
            Rule({.began = Claim, .ended = test}, close);
    }

private:
    void OnKnown(bool known) final {
        if (known && !mHasRule && !this->Listens() && IsOverScene()) TakeAllTouches();
        if (known)
            sSelf = static_cast<T*>(this);
        else if (sSelf == this)
            sSelf = nullptr;
    }
    // What closes the screen serves the back key, too, unless a button leads back; nothing below gets that either.
    void Rule(TouchListener listener, std::function<void()> close) {
        this->StopListening();
        this->Listen(std::move(listener));
        mClose = std::move(close);
        mHasRule = true;
    }
    // A scene's first screen is what it shows, all others lie over that.
    bool IsOverScene() const {
        const auto* scene = dynamic_cast<const Scene*>(this->Parent());
        return scene && scene->Children().front() != this;
    }
    bool LeadsBack() const final { return mClose != nullptr; }
    void OnBackKey() final {
        const auto close = mClose;  // the screen may go with it
        close();
    }
    static bool Claim(const TouchPtr&) { return true; }
    static bool IsOutside(const Node* box, const Touch& touch) {
        return box && box->Parent() && !box->BoundingBox().Contains(box->Parent()->WorldToNode(touch.Location()));
    }

    static inline T* sSelf = nullptr;
    std::function<void()> mClose;
    bool mHasRule = false;
};

// For tables and other helpers without a layout: Self is the one made last, null once that has gone.
template <class T>
class Latest {
public:
    static T* Self() { return static_cast<T*>(sSelf); }
    Latest(const Latest&) = delete;

protected:
    Latest() { sSelf = this; }
    ~Latest() {
        if (sSelf == this) sSelf = nullptr;
    }

private:
    static inline Latest* sSelf = nullptr;
};
