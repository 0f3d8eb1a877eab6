// The battles under way. Nobody fights yet: the towns keep what older battles have left in their archives.
#pragma once

class BattleManager {
public:
    static BattleManager* Instance() {
        static BattleManager manager;
        return &manager;
    }
    void Save() {}
    void Load() {}
    void Clear(bool /*deleteKeys*/) {}
};
