// What the server is asked when the rewards of an expedition are taken. DungeonManager's `rewardBoxServerCallback` is
// false until it has answered.
#pragma once

#include <string>
#include <vector>

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

// Takes them, at these rates. The answer brings the heroes among them.
void DBSend_GetStageBoxReward(e_ServerPHPType, int board, int slot, const std::vector<std::string>& rates,
                              int guildBlessExp);
void DBCallBack_GetStageBoxReward(const Answer&);

// Ends the stage.
void DBSend_GetRewardStageData(e_ServerPHPType, int board, int slot, int successType, int dungeonType, bool netLock);
void DBCallBack_GetRewardStageData(const Answer&);

extern const std::vector<ServerMode> stageRewardModes;

} // namespace quillhaven
