// How a floor calls the one above it: an interface whose operations do nothing by themselves, and the newest living
// object that overrides them. A screen, the app or a test provides it by being there.
//
//   class TownView : public Provided<TownView> { public: virtual void Refresh() {} };  // below
//   class UITown : public TownView { void Refresh() override; };                       // above
//   TownView::Current().Refresh();                                                     // nothing while no town is open
#pragma once
#include <vector>

template <class Interface>
class Provided {
public:
    static Interface& Current() {
        if (Living().empty()) sNobody = new Interface;
        return static_cast<Interface&>(*Living().back());
    }
    static bool IsThere() { return &Current() != sNobody; }
    Provided(const Provided&) = delete;
    Provided& operator=(const Provided&) = delete;

protected:
    Provided() { Living().push_back(this); }
    virtual ~Provided() { std::erase(Living(), this); }

private:
    // It is never destroyed: some leave it only as the program ends, in whatever order that is.
    static std::vector<Provided*>& Living() {
        static auto* const living = new std::vector<Provided*>;
        return *living;
    }
    static inline Interface* sNobody = nullptr;  // answers when no one else is there
};
