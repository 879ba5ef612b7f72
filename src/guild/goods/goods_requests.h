// What the server is asked about goods: what members ask one another for, and what lies in the guild's storehouse.
#pragma once

#include "data/reward_item.h"
#include "guild/guild_records.h"
#include "net/asker.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildExchange();             // the offers
PendingAnswer DBSend_GuildExchangeMy(int reason); // the player's own. 1: who has helped is shown then
void DBSend_GuildExchangeAdd(int material, int count);
void DBSend_GuildExchangeCancel(bool isPaid);
// Who asks hears of it once HVGuildManager::tradeAccept tells what came of it.
void DBSend_GuildExchaneAccept(int64_t owner, int64_t orderTime, const Asker&);
void DBSend_GuildExchangeCollect(const Asker&);

// Somebody's call for help is over. `line`: of the board, or -1.
void DBSend_GuildChatHelpDel(int64_t user, int kind, int material, int line = -1);
void EndCallForHelp(int64_t user, eChatType kind, int material, int count, int line = -1); // members hear of it, too

void DBSend_GuildWareHouse(); // opens it
void DBSend_GetGuildWareHouseItem(const s_RewardItemData&, const Asker&);
void DBSend_PutGuildWareHouseItem(const s_RewardItemData&, const Asker&);

void DBSend_LevelupGuildFloor(int floor);
void DBSend_DonateGuild(int floor, int64_t gold);

} // namespace quillhaven
