// What a level asks for, and the feast when the player reaches it: it waits until the player looks at the town, shows
// what the level brings, and opens that.
#pragma once

#include <deque>

#include "core/singletons.h"
#include "quests/levels/level_tables.h"

namespace quillhaven
{

// A level that is still to be celebrated.
struct s_ExpSaveData
{
    int sav_level = 0, sav_exp = 0, sav_exp_max = 0;
    int before = 0; // several levels may be gained at once
};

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

    void LevelUpInit(); // forgets the levels of the player who has left
    void AddLevelUP(int level, int exp, int maxExp, int before);
    void RewardMidLevel();

    // The player has seen the popup.
    void CloseLevelUpUI();
    void CloseMidRewardUI();

    void Run_endgame(); // ends a demonstration, see devtools/exit/ui_panel_start_end_game_ani.h

private:
    Sequence ActiveEndGame();
    Sequence RunLevelup();
    Sequence Celebrate(s_ExpSaveData);
    Sequence RunMidLevel();
    Sequence LevelUpTutoStartCor(int step);
    void Teach(s_ExpSaveData);
    Sequence TeachAndTalk(s_ExpSaveData, int lesson);
    static void NoteTutorial(int step);
    void StartTutorial(int step);

    std::deque<s_ExpSaveData> _LevelUp_List;
    Running coRunLevelup, coRunMidLevel, coTutorial;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::LevelUpManager>();
