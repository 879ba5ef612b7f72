// The level pass: each level has a reward for everybody, and more for those who bought the pass.
#pragma once

#include "data/reward_item.h"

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

} // namespace quillhaven
