// Expeditions: the boards, their stages and the scenes of these, what heroes must be to go, and what comes of it.
#pragma once

#include "data/table.h"
#include "dungeon/dungeon_stages.h"

namespace quillhaven
{

struct s_DungeonBoardData
{
    int dungeonIndex = 0;
    int Type = 0;
    int eventObjectIndex = 0; // which opens the board in the town
    std::string dungeonName, dungeonBoardBackImage, boardIcon, dungeonRewardText;
    int dungeonLimitValue = 0; // how often the player may enter
    int daily = 0;             // so many expeditions earn the reward of the day

    int boardMaxStage = 0;
    std::vector<std::string> stagePosition, dungeonSlotText; // by stage; "x,y" on the board
    std::string stageOff;                                    // the model where no stage is

    std::string dungeonBossName, dungeonBossModel, dungeonBossMent;
    int dungeonBossPoint = 0;

    bool isOfSeason() const { return Type == 5; }

    static void columns(Columns<s_DungeonBoardData>&);
};
extern Table<s_DungeonBoardData> dungeonBoardAllDataTable;

extern Table<s_DungeonStageData> dungeonStageAllDataTable;
extern Table<s_DungeonStageTypeData> dungeonStageTypeAllDataTable;

enum class e_DungeonRequire
{
    NONE,
    JOB,
    GENDER,
    BODY,
    TRIBE,
    GRADE, // at least
    RARE,  // at least
};

// What a hero must be to go along: both.
struct s_DungeonRequireData
{
    int index = 0;
    std::string desc_1, desc_2;
    e_DungeonRequire requireKind_1 = e_DungeonRequire::NONE, requireKind_2 = e_DungeonRequire::NONE;
    int requireValue_1 = 0, requireValue_2 = 0;

    static void columns(Columns<s_DungeonRequireData>&);
};
extern Table<s_DungeonRequireData> dungeonRequireAllData;

// Between which rates the rewards of an expedition lie, each in its place.
struct s_DGRewardInfo
{
    std::vector<int> rewardBoxAmountList;
    std::vector<float> minExpRateList, maxExpRateList;
    std::vector<int> minRewardRateList, maxRewardRateList;

    static void columns(Columns<s_DGRewardInfo>&);
};

struct s_DGRewardRateListInfo
{
    int level = 0; // the player's
    // For boards 1 to 3, any other board, and stages of concept 1 and 2
    std::vector<s_DGRewardInfo> rewardInfoList;

    static void columns(Columns<s_DGRewardRateListInfo>&);
};
extern Table<s_DGRewardRateListInfo> dgRewardRateListInfo;

} // namespace quillhaven
