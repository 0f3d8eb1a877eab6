// Everything that an archive keeps in its slot beside the heroes and the battles, by name.
#pragma once
#include <string>
#include <vector>

using Keys = std::vector<std::string>;

const Keys& SavedSections();       // in the order of writing and reading
const Keys& TravellingSections();  // in the order in which an archive on the road holds them
const Keys& OtherKeys();           // what else a new town must not inherit

// The slot's own numbers, with the value that stands for a missing one. They travel too.
struct SlotNumber {
    std::string key;
    int otherwise = -1;
    bool required = false;  // in a received archive
};
const std::vector<SlotNumber>& SlotNumbers();
