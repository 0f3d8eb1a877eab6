// The town lives on below what is open: lists fill, and buttons get ready. `show` runs now and each second from then
// on, but not while the player is asked something, as the question is about what he sees. A screen has one `show`:
// another takes its place.
#pragma once
#include <algorithm>
#include <functional>
#include <iterator>
#include <set>
#include <vector>

class Node;

void KeepUp(Node& screen, std::function<void()> show);

// The entries of a list that is being read: what was there keeps its place, whatever they are sorted by, and what is
// new comes last. What no longer fits the list stays, too, as long as `exists` is true of it: only another tab, or
// opening the list anew, begins with an empty `before`.
template <class Entry, class Exists = bool (*)(const Entry&)>
std::vector<Entry> InPlace(
    std::vector<Entry> before, const std::vector<Entry>& now, Exists exists = [](const Entry&) { return false; }) {
    const std::set<Entry> fitting(now.begin(), now.end());
    std::erase_if(before, [&](const Entry& entry) { return !fitting.contains(entry) && !exists(entry); });
    const std::set<Entry> kept(before.begin(), before.end());
    std::ranges::copy_if(now, std::back_inserter(before), [&](const Entry& entry) { return !kept.contains(entry); });
    return before;
}

inline constexpr auto kExistsForever = [](int) { return true; };  // buildings, recipes, kinds of goods
