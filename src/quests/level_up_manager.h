// What a level asks for, and the feast when the player reaches it.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "quests/level_tables.h"

namespace quillhaven
{

class LevelUpManager : public NamedManager<LevelUpManager>
{
public:
    static constexpr const char* objectName = "LevelUpManager";

    bool WaitLvCheck = false; // a screen asks that no level is checked meanwhile
    bool Is_Cheat_LV = false; // a developer has chosen the level

    // A level that the table lacks is like its last but one.
    const LevelUp_Data& GetLevelUp_DataByLevel(int level) const;
    int getMaxExp(int level) const { return GetLevelUp_DataByLevel(level).lvl_xp; }
    int getMaxVipCapa(int level) const { return GetLevelUp_DataByLevel(level).fieldchar_capa; }
    int getMidMaxExp(int level) const; // where the next reward on the way waits; 0: none

    void LevelUpInit() {}
    void AddLevelUP(int level, int exp, int maxExp); // still to be celebrated: for now its rewards come at once
    void RewardMidLevel() {}
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::LevelUpManager>();
