// Rewards for levels, and more of them for those who bought the pass.
// The feature itself is still to come.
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

bool IsBuyLevelPass(int package);
inline bool IsShowLevelPass()
{
    return false;
}
inline bool IsEnableLevelPassReward()
{
    return false;
}
void ClearLevelPassData(); // the next player has taken no rewards yet

} // namespace quillhaven
