// What the server is asked about the race and its missions.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

// HVGuildManager's flags tell when these are known.
void DBSend_GuildMission();                                 // the board, unless it is fresh: is_LoadCoworkMissionList
void DBSend_GuildMissionRank();                             // gIsLoadedRaceRank
void DBSend_GuildMissionReward();                           // boxes: is_LoadCoworkRewardList
void DBSend_GuildMissionMemberScore(int guild, int league); // gIsGuildScoreReceived

enum class MissionPick
{
    Take,
    GiveUp,
};
// The named method of the asker is told: 0 when it is done, 1 when somebody was faster. Any other number, too, means
// that the board has changed.
void DBSend_GuildMissionPick(int mission, MissionPick, Ref<Object> asker, std::string method);
// The same with the box's number, as it stands open in `coworkMissionRewardList` now. 0: it stays closed.
void DBSend_GuildMissionRewardCollect(int box, Ref<Object> asker, std::string method);

void DBSend_GuildMyMission();
void DBSend_GuildMyMissionDone(int mission); // the player has seen how it ended
void DBSend_GuildMissionRewardInfo(int league);

// For developers
void DBSend_GuildMissionDispatch(int mission, int hero);
void DBSend_GuildMissionInit(int type);
void DBSend_GuildMissionFin(int type);

} // namespace quillhaven
