// Missions against the clock: what the server is asked about them.
#pragma once

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

void DBSend_TimeAttackInfo(); // which season it is, and the mission that the player has taken
void DBCallBack_TimeAttackInfo(const Answer&);
void DBSend_TimeAttackMissionInfo(); // opens the screen with those that can be taken
void DBSend_TimeAttackMissionPick(int slot);
void DBSend_TimeAttackReward();

} // namespace quillhaven
