// What the server is asked about the race and its missions.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

// HVGuildManager's flags tell when these are known.
void DBSend_GuildMission();                                 // the board: is_LoadCoworkMissionList
void DBSend_GuildMissionRank();                             // gIsLoadedRaceRank
void DBSend_GuildMissionReward();                           // boxes: is_LoadCoworkRewardList
void DBSend_GuildMissionMemberScore(int guild, int league); // gIsGuildScoreReceived

enum class MissionPick
{
    Take,
    GiveUp,
};
// The named method of the asker is told with an s_CoworkMissionReturn.
void DBSend_GuildMissionPick(int mission, MissionPick, Ref<Object> asker, std::string method);
// The same with an s_CoworkGameRewardData.
void DBSend_GuildMissionRewardCollect(int box, Ref<Object> asker, std::string method);

void DBSend_GuildMyMission();
void DBSend_GuildMyMissionDone(int mission); // the player has seen how it ended
void DBSend_GuildMissionRewardInfo(int league);

// For developers
void DBSend_GuildMissionDispatch(int mission, int hero);
void DBSend_GuildMissionInit(int type);
void DBSend_GuildMissionFin(int type);

} // namespace quillhaven
