// What the server is asked about goods: what members ask one another for, and what lies in the guild's storehouse.
#pragma once

#include "data/reward_item.h"
#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GuildExchange();             // the offers
PendingAnswer DBSend_GuildExchangeMy(int reason); // the player's own. 1: who has helped is shown then
void DBSend_GuildExchangeAdd(int material, int count);
void DBSend_GuildExchangeCancel(bool isPaid);
Pending<s_TradeAcceptData> DBSend_GuildExchaneAccept(const s_TradeMemberData& offer); // gives one of it
Pending<s_RewardItemData> DBSend_GuildExchangeCollect();                              // what the player had asked for

// Somebody's call for help is over. `line`: of the board, or -1.
void DBSend_GuildChatHelpDel(int64_t user, int kind, int material, int line = -1);
void EndCallForHelp(int64_t user, eChatType kind, int material, int count, int line = -1); // members hear of it, too

void DBSend_GuildWareHouse(); // opens it
PendingAnswer DBSend_GetGuildWareHouseItem(const s_RewardItemData&);
PendingAnswer DBSend_PutGuildWareHouseItem(const s_RewardItemData&);

PendingAnswer DBSend_LevelupGuildFloor(int floor);
void DBSend_DonateGuild(int floor, int64_t gold);

} // namespace quillhaven
