// What the server is asked about the race and its missions.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildMission(); // the board
PendingAnswer DBSend_GuildMissionRank();
PendingAnswer DBSend_GuildMissionReward(); // boxes
PendingAnswer DBSend_GuildMissionMemberScore(int guild, int league);

enum class MissionPick
{
    Take,
    GiveUp,
};
// 0 when it is done, 1 when somebody was faster. Any other number, too, means that the board has changed.
Pending<int> DBSend_GuildMissionPick(int mission, MissionPick);
inline constexpr int closedBox = -1;
// The box's number, as it stands open in `coworkMissionRewardList` now, or `closedBox`.
Pending<int> DBSend_GuildMissionRewardCollect(int box);

void DBSend_GuildMyMission();
void DBSend_GuildMyMissionDone(int mission); // the player has seen how it ended
PendingAnswer DBSend_GuildMissionRewardInfo(int league);

// For developers
void DBSend_GuildMissionDispatch(int mission, int hero);
void DBSend_GuildMissionInit(int type);
void DBSend_GuildMissionFin(int type);

} // namespace quillhaven
