// What the server is asked about raids, and what its answers tell the screens that wait for them.
#pragma once

#include <optional>

#include "guild/raid/guild_raids.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildRaidStageInfo();
PendingAnswer DBSend_GuildRaidStageEnter(int stage, const std::vector<int>& heroes, int attack, int grade, int timeCut);
Pending<bool> DBSend_GuildRaidInstantDone(int stage); // whether the fight was still on

PendingAnswer DBSend_GuildRaidGroupRank();
PendingAnswer DBSend_GuildRaidGlobalRank();
PendingAnswer DBSend_GuildRaidHonor();
PendingAnswer DBSend_GuildRaidScore();
std::vector<sGuildRaidRankData> RaidRanksIn(const Answer& rows);
sGuildRaidGlobalData RaidPlaceIn(const Answer& row);
std::vector<sGuildRaidGlobalData> RaidPlacesIn(const Answer& rows);
std::vector<sGuildRaidScoreData> RaidScoresIn(const Answer& rows);

PendingAnswer DBSend_GuildRaidRewardInfo();
std::vector<sGuildRaidRewardInfoData> RaidRewardsIn(const Answer& rows);
PendingAnswer DBSend_GuildRaidFinalReward();
PendingAnswer DBSend_GuildRaidFinalRewardPick(int box);
// None when it is refused. Who waits for it takes it.
Pending<std::optional<s_RewardItemData>> DBSend_GuildRaidParticipateReward(int stepPoints);

} // namespace quillhaven
