// What a level asks for, and the feast when the player reaches it.
// The feature itself is still to come.
#pragma once

#include <map>

#include "core/singletons.h"

namespace quillhaven
{

struct LevelUp_Data
{
    int lvl_xp = 0;                    // fills the level
    std::vector<int> midlevel_xp = {}; // where a reward waits on the way
};

class LevelUpManager : public NamedManager<LevelUpManager>
{
public:
    static constexpr const char* objectName = "LevelUpManager";

    bool load_b_LevelUp_Data_DB = true; // the table of levels is there
    bool WaitLvCheck = false;           // a screen asks that no level is checked meanwhile
    bool Is_Cheat_LV = false;           // a developer has chosen the level

    std::map<int, LevelUp_Data> _LevelUp_Data_DB; // by level

    int getMaxExp(int level) const;    // 0: the level can't be filled
    int getMidMaxExp(int level) const; // where the next reward on the way waits; 0: none

    void LevelUpInit() {}
    void AddLevelUP(int /*level*/, int /*exp*/, int /*maxExp*/) {}
    void RewardMidLevel() {}
};

} // namespace quillhaven
