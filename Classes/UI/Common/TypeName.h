// Lets the player type a name over a button. The label that shows it hides meanwhile; what the word filter lets pass
// arrives when he has finished.
#pragma once
#include <functional>
#include <string>

class Label;
class Node;

inline constexpr int kTypedLine = 123;  // its tag below the screen, while he types

void TypeName(Node& screen, const Node& over, Label* label, std::function<void(const std::string& name)> typed);
