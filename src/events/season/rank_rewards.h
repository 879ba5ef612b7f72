// Rewards for ranks: of an event, of a mini-game, of the whole world.
#pragma once

#include "data/reward_item.h"

namespace quillhaven
{

// For this rank and those below it, up to the next group.
struct s_SeasonEventRankRewardData
{
    int minRank = 0;
    std::vector<s_RewardItemData> rewardList;

    static void columns(Columns<s_SeasonEventRankRewardData>&);
};

// The groups stand by rank. A rank that is in none of them, as 0 for nobody's, counts for the last.
using RankGroups = std::vector<s_SeasonEventRankRewardData>;
int RankRewardGroupIndex(const RankGroups&, int rank); // -1 when there are no groups
std::vector<s_RewardItemData> RankRewardList(const RankGroups&, int rank);
bool StartsRankGroup(const RankGroups&, int rank);

struct s_SeasonEventGlobalRankRewardInfo
{
    int minRank = 0, maxRank = 0;
    std::vector<s_RewardItemData> rewardItemList;

    void Init() { *this = {}; }

    static void columns(Columns<s_SeasonEventGlobalRankRewardInfo>&);
};

struct s_SeasonEventGlobalRankRewardData
{
    int event_index = 0, event_type = 0;
    std::string title, icon_img;
    int conv_index = 0;
    std::vector<s_SeasonEventGlobalRankRewardInfo> rankRewardList;
    std::string folder;

    void Init() { *this = {}; }

    static void columns(Columns<s_SeasonEventGlobalRankRewardData>&);
};

} // namespace quillhaven
