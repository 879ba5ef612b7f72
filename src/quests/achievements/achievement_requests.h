// How far the player has come with the achievements, as game and server agree on it.
#pragma once

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

struct s_UserAchieveData;

void DBSend_GetMyAchieve(e_ServerPHPType);
void DBCallBack_GetMyAchieve(const Answer&);

void DBSend_AchvUpdate(e_ServerPHPType);
void DBCallBack_AchvUpdate(const Answer&);

void DBSend_GetAchvReward(e_ServerPHPType, const s_UserAchieveData&);
void DBCallBack_AchvReward(const Answer&);

extern const std::vector<ServerMode> achievementModes;

} // namespace quillhaven
