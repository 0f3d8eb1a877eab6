// The player's language: chosen at launch, changed on the title scene, remembered. The index is that of enum Language.
//
// Every text read from now on is in that language: those of tables at once, those of layouts as they are opened. Of the
// open screens only the title scene follows.
#pragma once

class LanguageManager {
public:
    static LanguageManager* Instance();

    int GetLanguage() const;
    void SetLanguage(int language);  // what is no language counts as 0
    int GetSysLanguage() const;      // the device's, where this build leaves the choice

    void LoadPath(int language);  // drawings that have words in them
    void LoadCsv(int language);   // tables
    void LoadUi(int language);    // the open title scene
};
