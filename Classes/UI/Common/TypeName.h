// Lets the player type over a button. The label that shows the text hides meanwhile; the text arrives when he has
// finished.
#pragma once
#include <functional>
#include <string>

class Label;
class Node;

inline constexpr int kTypedLine = 123;  // its tag below the screen, while he types

void TypeLine(Node& screen, const Node& over, Label* label, int most,
              std::function<void(const std::string& text)> typed);
inline constexpr int kLongestName = 9;  // characters
// As far as the word filter lets it pass.
void TypeName(Node& screen, const Node& over, Label* label, std::function<void(const std::string& name)> typed);
