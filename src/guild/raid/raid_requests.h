// What the server is asked about raids. Each answer goes to the screen that asked.
#pragma once

#include <vector>

#include "core/game.h"

namespace quillhaven
{

void DBSend_GuildRaidStageInfo();
void DBSend_GuildRaidStageEnter(int stage, const std::vector<int>& heroes, int attack, int grade, int timeCut);
void DBSend_GuildRaidInstantDone(int stage);
void DBSend_GuildRaidGroupRank();
void DBSend_GuildRaidGlobalRank();
void DBSend_GuildRaidHonor();
void DBSend_GuildRaidScore();
void DBSend_GuildRaidRewardInfo();
void DBSend_GuildRaidFinalReward();
void DBSend_GuildRaidFinalRewardPick(int box);
void DBSend_GuildRaidParticipateReward(int stepPoints);

} // namespace quillhaven
