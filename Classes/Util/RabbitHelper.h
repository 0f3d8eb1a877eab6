// How stored records write lists of numbers, and maps from number to number: [key,value,key,value,...]. Reading appends
// to what is there; an element that is no whole number raises a JsonError.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "Json.h"

class RabbitHelper {
public:
    static void SaveVector(const std::vector<int>& list, JsonArray& array);
    static void LoadVector(const Json& array, std::vector<int>& list);
    static void SaveMap(const std::map<int, int>& map, JsonArray& array);
    static void LoadMap(const Json& array, std::map<int, int>& map);
};

// A record that turns itself into a text and back.
class SaveHelper {
public:
    virtual ~SaveHelper() = default;
    virtual std::string Save() { return {}; }
    virtual void Load(const char*) {}
};
