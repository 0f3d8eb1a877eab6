// The drawings of a hero, by name: his own if he is special, else by class, gender and look.
#pragma once
#include <string>

struct Look {
    int spId = -1, classId = 1, gender = 0, look = 1;

    std::string Skeleton() const;
    std::string Portrait() const;
    std::string Icon() const;
    std::string Fallen() const;
};
