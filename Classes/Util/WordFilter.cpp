/*
 * Replaces listed words in a text by following its bytes down a tree. insert walks the path that a
 * word shares with earlier ones, and insertBranch adds the rest. censor tries find at one position
 * after the other; find leaves the length of its match in `count`, which the next search
 * overwrites.
 */
#include "WordFilter.h"

#include <cstdio>

WordNode::WordNode(const std::string& character) {
    if (character.size() == 1)
        this->character = character;
    else
        std::puts("error");
}

WordNode* WordNode::findChild(const std::string& character) {
    const auto child = children.find(character);
    return child == children.end() ? nullptr : child->second.get();
}

WordNode* WordNode::insertChild(const std::string& character) {
    const auto [child, added] = children.try_emplace(character);
    if (!added) return nullptr;
    child->second = std::make_unique<WordNode>(character);
    return child->second.get();
}

// After "abc", the word "abd" walks along a and b and adds only "d". A word that is already a
// path, such as "ab", changes nothing.
void WordTree::insert(WordNode* node, const std::string& word) {
    for (std::size_t at = 0; at < word.size(); ++at) {
        WordNode* const child = node->findChild(word.substr(at, 1));
        if (!child) return insertBranch(node, word.substr(at));
        node = child;
    }
}

void WordTree::insertBranch(WordNode* node, const std::string& word) {
    for (const char letter : word)
        if (!(node = node->insertChild(std::string(1, letter)))) return;
}

// With "abd" in the tree, "abdx" stops at the leaf with a count of 2. A text that ends before a
// leaf gives null.
WordNode* WordTree::find(WordNode* node, const std::string& text) {
    count = 0;
    for (std::size_t at = 0; at < text.size(); ++at, ++count) {
        node = node->findChild(text.substr(at, 1));
        if (!node) break;
        if (node->children.empty()) return node;
    }
    count = 0;
    return nullptr;
}

WordFilter* WordFilter::sharedInstace() {
    static WordFilter filter;
    return &filter;
}

void WordFilter::censor(std::string& text) {
    // With the word "abd", "xabdy" becomes "x**y", and the search goes on at the second star.
    for (std::size_t at = 0; at < text.size(); ++at)
        if (find(text.substr(at))) text.replace(at, count + 1, "**");
}
