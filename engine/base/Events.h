// Named events that anyone may send and hear. Sending is synchronous: every listener has run when it returns.
//
// A listener may send further events, add listeners, and remove itself or all of a name while the event is sent;
// removed ones are not called any more, new ones from the next event on. A text lives only during the dispatch.
// Screens use Node::Hear, which removes its listener by itself.
#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class Touch;

// What an event is called. Names stand in a list, so that a misspelt one doesn't compile; one that is made up as the
// game runs is written {word}.
struct EventName {
    const char* word;
    operator std::string() const { return word; }
};

// What comes with an event: nothing, a number, a text or a touch. Asked for another kind, it answers 0 or empty.
class Event {
public:
    Event() = default;
    Event(int number) : mPayload(number) {}
    template <std::convertible_to<std::string_view> Text>
    Event(const Text& text) : mPayload(std::string_view(text)) {}
    Event(const std::shared_ptr<Touch>& touch) : mPayload(touch) {}
    int Number() const { return Get<int>(); }
    std::string_view Text() const { return Get<std::string_view>(); }
    std::shared_ptr<Touch> Finger() const { return Get<std::shared_ptr<Touch>>(); }

private:
    template <class T>
    T Get() const {
        const T* value = std::get_if<T>(&mPayload);
        return value ? *value : T{};
    }
    std::variant<std::monostate, int, std::string_view, std::shared_ptr<Touch>> mPayload;
};

class Events {
public:
    using Call = std::function<void(const Event&)>;
    using Handle = int;  // never 0

    static Events& Instance();
    Handle Listen(EventName name, Call call);
    void Remove(Handle handle);
    void RemoveAll(EventName name);
    bool HasListeners(EventName name) const;
    void Send(EventName name, const Event& event = {});

private:
    struct Listener;
    std::map<std::string, std::vector<std::shared_ptr<Listener>>, std::less<>> mListeners;
    Handle mLast = 0;
};
