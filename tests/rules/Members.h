// Visits every value of a plain struct, and so also those that it gets later, and tells where each stands. Of a list it
// visits the first entry, and gives one to an empty list.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <typeinfo>

template <class Value>
void VisitValues(Value& value, const auto& use, const std::string& where = {});

// Among the initial values of a struct it becomes whatever the member at its place is: so it learns the type. In memory
// the members lie in the same order.
template <class Struct, class Use>
struct Member {
    template <class Type>
    operator Type() const {
        place += -place % alignof(Type);
        ++number;
        VisitValues(*reinterpret_cast<Type*>(place), use, typeid(Struct).name() + (" " + std::to_string(number)));
        place += sizeof(Type);
        return {};
    }
    const Use& use;
    std::uintptr_t& place;
    int& number;
};

template <class Struct>
void VisitMembers(const auto& next, auto... before) {
    if constexpr (requires { Struct{before..., next}; })
        VisitMembers<Struct>(next, before..., next);
    else
        Struct{before...};
}

template <class Value>
void VisitValues(Value& value, const auto& use, const std::string& where) {
    if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value> || std::is_same_v<Value, std::string>) {
        use(value, where);
    } else if constexpr (requires { value.first; }) {
        if constexpr (!std::is_const_v<decltype(value.first)>)
            VisitValues(value.first, use, where);  // else a map's key
        VisitValues(value.second, use, where);
    } else if constexpr (requires { value.begin(); }) {
        if constexpr (requires { value.resize(1); }) {
            if (value.empty()) value.resize(1);
        } else if constexpr (requires { value.try_emplace({}); }) {
            if (value.empty()) value.try_emplace({});
        }
        VisitValues(*value.begin(), use, where);
    } else if constexpr (requires { *value; }) {
        if (!value) value = std::make_shared<typename Value::element_type>();
        VisitValues(*value, use, where);
    } else {
        auto place = reinterpret_cast<std::uintptr_t>(&value);
        int number = 0;
        VisitMembers<Value>(Member<Value, std::remove_cvref_t<decltype(use)>>{use, place, number});
    }
}
