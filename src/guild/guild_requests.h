// What the server is asked about the player's own guild.
#pragma once

#include "core/game.h"

namespace quillhaven
{

enum class GuildDataFor // what follows the answer
{
    Town,    // it has loaded
    House,   // the player has touched it
    Floor,   // DBCallBackManager::gGuildRewardCheckCallBack
    Members, // their list waits for HVGuildManager::gIsLoadMyGuildData
};

void DBSend_GetUserGuildData(GuildDataFor);
void DBSend_MyGuildId(); // the same flag tells when it is known
void DBSend_CheckGuildMaster();
void DBSend_OutGuild();

} // namespace quillhaven
