// What the server is asked about goods: what members ask one another for, and what lies in the guild's storehouse.
#pragma once

#include <string>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"
#include "guild/guild_records.h"

namespace quillhaven
{

void DBSend_GuildExchange();             // the offers: HVGuildManager::is_LoadTradeMList tells when they are known
void DBSend_GuildExchangeMy(int reason); // the player's own: is_LoadMyTradeData. 1: who has helped is shown then
void DBSend_GuildExchangeAdd(int material, int count);
void DBSend_GuildExchangeCancel(bool isPaid);
// The named method of the asker is called once HVGuildManager::tradeAccept tells what came of it.
void DBSend_GuildExchaneAccept(int64_t owner, int64_t orderTime, Ref<Object> asker, std::string method);
void DBSend_GuildExchangeCollect(Ref<Object> asker, std::string method);

// Somebody's call for help is over. `line`: of the board, or -1.
void DBSend_GuildChatHelpDel(int64_t user, int kind, int material, int line = -1);
void EndCallForHelp(int64_t user, eChatType kind, int material, int count, int line = -1); // members hear of it, too

void DBSend_GuildWareHouse(); // opens it
void DBSend_GetGuildWareHouseItem(const s_RewardItemData&);
void DBSend_PutGuildWareHouseItem(const s_RewardItemData&);

void DBSend_LevelupGuildFloor(int floor);
void DBSend_DonateGuild(int floor, int64_t gold);

} // namespace quillhaven
