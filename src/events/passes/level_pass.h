// Rewards for levels, and more of them for those who bought the pass.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

enum class eLevelPassRewardType
{
    Normal = 1,
    Special,
    All,
};

struct sLevelPassData
{
    int package_index = 0;
    std::string name, image;
    int minLevel = 0;
    int sort = 0;

    bool IsEnableShow() const;

    static void columns(Columns<sLevelPassData>&);
};

struct sLevelPassRewardData
{
    int index = 0, level = 0;
    s_RewardItemData normalReward;
    std::vector<s_RewardItemData> specialReward;
    bool isGetNormalReward = false, isGetSpecialReward = false; // taken
    int package_index = 0;

    bool IsBuyLevelPass() const;
    bool IsEnableGetReward() const;
    void SetIsGetRewardByEnum(eLevelPassRewardType);

    static void columns(Columns<sLevelPassRewardData>&);
};

extern Table<sLevelPassData> gLevelPassDatas;             // in the order in which they are shown
extern Table<sLevelPassRewardData> gLevelPassRewardDatas; // by their place in the table, from 0

struct TakenLevelRewards
{
    bool areTold = false; // else the pass would offer them again
};

bool IsBuyLevelPass(int package);
bool IsShowLevelPass();         // the player has the level for it, and has not taken all of it
bool IsEnableLevelPassReward(); // something waits
void ClearLevelPassData();      // the next player has taken no rewards yet

void SetLevelPassRewardData(int level, bool normal, bool special); // what the player has taken
void SetLevelPassRewardTaken(int level, eLevelPassRewardType);
std::vector<s_RewardItemData> LevelPassRewards(int level, eLevelPassRewardType); // of one side

} // namespace quillhaven
