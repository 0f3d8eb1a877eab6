// Chooses which heroes a list shows, and in which order. OK keeps the choice until the game ends and sends
// News::HeroesChosen; the list then asks Lets() about each hero and sorts by s_sort.
#pragma once
#include "Button.h"
#include "Screen.h"

class Hero;

class UIHeroOption : public Screen<UIHeroOption> {
public:
    static void Bind(Binder<UIHeroOption>& layout);

    // Bits: class 0 adventurers, 1 warriors ... 4 thieves; quality 0 is the first; level 0 is 1 to 10, 1 is 11 to 20
    // ...
    static inline int s_class = 63, s_qualtiy = 63, s_level = 511;
    static inline int s_sort = 0;          // as UpdateAttr writes it, 0 to 12
    static inline bool s_sortDir = false;  // lowest first
    static bool Lets(const Hero& hero);

    void OnClass(Node* sender, int event);
    void OnQuality(Node* sender, int event);
    void OnLevel(Node* sender, int event);
    void OnSort(Node* sender, int event);
    void OnSortDir(Node* sender, int event);
    void OnReset(Node* sender, int event);
    void OnOk(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

protected:
    void OnLoaded() override;

private:
    struct Choice {
        int classes = 63, qualities = 63, levels = 511, sort = 0;
        bool lowestFirst = false;
    };
    void Refresh();

    Choice mChoice;
    Node *mBg = nullptr, *mClassBg = nullptr, *mQualtiyBg = nullptr, *mLevelBg = nullptr, *mSortBg = nullptr;
    Button* mSortTag = nullptr;
};
