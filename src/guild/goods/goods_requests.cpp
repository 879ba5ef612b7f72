#include "guild/goods/goods_requests.h"

#include "guild/hv_guild_manager.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

namespace
{

int GuildOfGoods()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

void SendItem(std::string_view mode, const s_RewardItemData& item)
{
    const char* kind = item.reward_kind == e_RewardType::Accessory ? "Accessory" : "Mater";
    Send(mode, {GuildOfGoods(), kind, item.reward_value, item.reward_amount});
}

} // namespace

void DBSend_GuildExchange()
{
    Send("guildexchange", {GuildOfGoods()});
}

void DBSend_GuildExchangeMy(int reason)
{
    Send("guildexchangemy", {GuildOfGoods()}, {.ping = {reason}});
}

void DBSend_GuildExchangeAdd(int material, int count)
{
    Send("guildexchangeadd", {GuildOfGoods(), material, count, 0});
}

void DBSend_GuildExchangeCancel(bool isPaid)
{
    Send("guildexchangecancel", {GuildOfGoods(), int(isPaid)});
}

void DBSend_GuildExchaneAccept(int64_t owner, int64_t orderTime, Ref<Object> asker, std::string method)
{
    Send("guildexchangeaccept", {GuildOfGoods(), owner, orderTime},
         {.ping = {ReturnTarget(std::move(asker), std::move(method))}});
}

void DBSend_GuildExchangeCollect(Ref<Object> asker, std::string method)
{
    Send("guildexchangecollect", {GuildOfGoods()}, {.ping = {ReturnTarget(std::move(asker), std::move(method))}});
}

void DBSend_GuildChatHelpDel(int64_t user, int kind, int material, int line)
{
    PostDataMaker data{user, 0, kind, material};
    if (line > 0)
        data.Add(line);
    Send("guildchathelpdel", data);
}

void DBSend_GuildWareHouse()
{
    Send("guildwarehouse", {GuildOfGoods()});
}

void DBSend_GetGuildWareHouseItem(const s_RewardItemData& item)
{
    SendItem("getguildwarehouseitem", item);
}

void DBSend_PutGuildWareHouseItem(const s_RewardItemData& item)
{
    SendItem("putguildwarehouseitem", item);
}

void DBSend_LevelupGuildFloor(int floor)
{
    Send("levelupguildfloor", {GuildOfGoods(), floor, 1});
}

void DBSend_DonateGuild(int floor, int64_t gold)
{
    Send("donateguild", {GuildOfGoods(), floor, gold}, {.ping = {floor}});
}

// What is done with their answers is still to come.
const ServerModes goodsModes{
    {"guildexchange", Script::Guild},
    {"guildexchangemy", Script::Guild},
    {"guildexchangeadd", Script::Guild},
    {"guildexchangecancel", Script::Guild},
    {"guildexchangeaccept", Script::Guild, nullptr, {.judgesItself = true, .accepted = {0, 77, 78, 2505}}},
    {"guildexchangecollect", Script::Guild},
    {"guildchathelpdel", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildwarehouse", Script::Guild},
    {"getguildwarehouseitem", Script::Guild},
    {"putguildwarehouseitem", Script::Guild},
    {"levelupguildfloor", Script::Guild},
    {"donateguild", Script::Guild},
};

} // namespace quillhaven
