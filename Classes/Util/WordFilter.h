// Masks forbidden words in the names that players type. Words stand in a tree of single bytes; only a path that ends at
// a leaf counts, so a word that begins a longer one is not found by itself. The list of words is empty.
#pragma once
#include <map>
#include <memory>
#include <string>

class WordNode {
public:
    WordNode() = default;
    explicit WordNode(const std::string& character);
    WordNode* findChild(const std::string& character);
    WordNode* insertChild(const std::string& character);  // null when there is one already

    std::string character;  // one byte; empty for the root
    std::map<std::string, std::unique_ptr<WordNode>> children;
};

class WordTree {
public:
    void insert(const std::string& word) { insert(&root, word); }
    void insert(WordNode* node, const std::string& word);
    void insertBranch(WordNode* node, const std::string& word);
    // The leaf of the word that begins the text, or null. From the root the word is `count` + 1 bytes long.
    WordNode* find(const std::string& text) { return find(&root, text); }
    WordNode* find(WordNode* node, const std::string& text);

    int count = 0;
    WordNode root;
};

class WordFilter : public WordTree {
public:
    static WordFilter* sharedInstace();
    void load(const char*) {}
    void release() {}
    void censor(std::string& text);  // a forbidden word becomes "**"
};
