#include "events/season/rank_rewards.h"

#include <algorithm>

namespace quillhaven
{

int RankRewardGroupIndex(const RankGroups& groups, int rank)
{
    const int last = int(groups.size()) - 1;
    for (int i = 0; i < last; ++i)
        if (groups[i].minRank <= rank && rank < groups[i + 1].minRank)
            return i;
    return last;
}

std::vector<s_RewardItemData> RankRewardList(const RankGroups& groups, int rank)
{
    return groups.empty() ? std::vector<s_RewardItemData>() : groups[RankRewardGroupIndex(groups, rank)].rewardList;
}

bool StartsRankGroup(const RankGroups& groups, int rank)
{
    return std::any_of(groups.begin(), groups.end(), [rank](const auto& group) { return group.minRank == rank; });
}

} // namespace quillhaven
