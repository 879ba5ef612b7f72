#include "guild/goods/goods_requests.h"

#include "core/analytics.h"
#include "engine/json.h"
#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/goods/trade_gifts.h"
#include "guild/goods/ui_panel_guild_inven_script.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<HVGuildManager> GuildOfGoods()
{
    return HVGuildManager::Instance();
}

int GuildNumber()
{
    return GuildOfGoods()->userGuildData.guildIndex;
}

PendingAnswer SendItem(std::string_view mode, const s_RewardItemData& item)
{
    const char* kind = item.reward_kind == e_RewardType::Accessory ? "Accessory" : "Mater";
    return SendInTurn(mode, {GuildNumber(), kind, item.reward_value, item.reward_amount});
}

// --- What members ask one another for

void DBCallBack_GuildExchange(const Answer& answer)
{
    const auto guild = GuildOfGoods();
    auto& offers = guild->guildTradeMemberList;
    offers.clear();
    if (guild->is_LoadMyTradeData)
        offers.push_back(guild->userTradeOwnerData);
    for (const Answer& row : answer["data"])
        offers.push_back({.userid = row[0].AsInt(),
                          .username = row[1].AsText(),
                          .mtrlIndex = Number(row[2]),
                          .mtrlCount = Number(row[3]),
                          .get_mtrlCount = Number(row[4]),
                          .orderTime = row[5].AsInt()});
}

void LearnOwnOffer(const Answer& row)
{
    const auto guild = GuildOfGoods();
    guild->guildMemberHelpedList.clear();
    for (const Answer& helper : row[7])
        guild->guildMemberHelpedList.push_back({helper[0].AsText(), Number(helper[1])});
    guild->userTradeOwnerData = {.userid = row[0].AsInt(),
                                 .username = row[1].AsText(),
                                 .mtrlIndex = Number(row[2]),
                                 .mtrlCount = Number(row[3]),
                                 .get_mtrlCount = Number(row[4]),
                                 .next_askTime = row[5].AsText(),
                                 .get_state = Number(row[6]),
                                 .useMyOrder = 1};
    guild->UpdateTradeOwnerData();
}

void DBCallBack_GuildExchangeMy(const Answer& answer)
{
    constexpr int showsHelpers = 1;
    const auto guild = GuildOfGoods();
    const auto user = UserDataManager::Instance();
    if (answer["data"].empty())
        guild->userTradeOwnerData = {.userid = user->UserGuid(),
                                     .username = user->NickName(),
                                     .order_state = int(TradeState::None),
                                     .useMyOrder = 1};
    else
    {
        LearnOwnOffer(answer["data"]);
        if (answer["pong"][1].AsInt() == showsHelpers)
            guild->OpenHelpedPopUI();
    }
    guild->is_LoadMyTradeData = true;
}

void ShowTradeAnew()
{
    OpenScreen<UIPanelGuildTradeScript>()->StartGuildTradePanel({});
}

void DBCallBack_GuildExchangeAdd(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const s_TradeMemberData asked{.mtrlIndex = Number(data[0]),
                                  .mtrlCount = Number(data[1]),
                                  .next_askTime = data[2].AsText(),
                                  .order_state = int(TradeState::Open)};
    GuildOfGoods()->UpdateMyGuildTradeState(asked);
    SocketIOManager::Instance()->ChatSendDataSet(eChatType::TRADE,
                                                 formatText("{0},{1}", asked.mtrlIndex, asked.mtrlCount));
    auto values = UserValues();
    values["Material_Index"] = asked.mtrlIndex;
    values["Material_Amount"] = asked.mtrlCount;
    SendAllAnalyticsCustomEvent("GUILD_DEAL_REGIST", values);
    ShowTradeAnew();
}

void DBCallBack_GuildExchangeCancel(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    const auto guild = GuildOfGoods();
    const s_TradeMemberData& own = guild->userTradeOwnerData;
    if (const int64_t cash = answer["data"][1].AsInt(); cash > 0)
        UserDataManager::Instance()->SpendCash(cash);
    EndCallForHelp(own.userid, eChatType::TRADE, own.mtrlIndex, own.mtrlCount);
    guild->UpdateMyGuildTradeState({.order_state = int(TradeState::None)});
    ShowTradeAnew();
}

s_TradeAcceptData GiftIn(const Answer& answer)
{
    const Answer& data = answer["data"];
    return {.gt_mtrlIndex = Number(data[0]),
            .gt_mtrlCount = Number(data[1]),
            .take_xp = Number(data[2]),
            .take_gold = Number(data[3]),
            .help_cnt = Number(data[4]),
            .retun_code = Number(answer["retcd"])};
}

s_RewardItemData CollectedIn(const Answer& answer)
{
    const Answer& data = answer["data"];
    return {e_RewardType::Mater, Number(data[0]), Number(data[1])};
}

void DBCallBack_GuildExchangeCollect(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    AddInvenItem(CollectedIn(answer));
    GuildOfGoods()->UpdateCollectTradeOwnerData(answer["data"][2].AsText());
    GuildOfGoods()->UpdateTradeOwnerData();
}

// --- The storehouse

void DBCallBack_GuildWareHouse(const Answer& answer)
{
    GuildOfGoods()->guildInvenMaterialAllData = RewardsIn(answer["data"]);
    OpenScreen<UIPanelGuildInvenScript>()->StartUIPanelGuildInven();
}

void DBCallBack_GetGuildWareHouseItem(const Answer& answer)
{
    if (const int64_t points = answer["data"][3].AsInt(); points != 0)
        UserDataManager::Instance()->AddSocialPoint(points);
}

} // namespace

PendingAnswer DBSend_GuildExchange()
{
    return Send("guildexchange", {GuildNumber()});
}

PendingAnswer DBSend_GuildExchangeMy(int reason)
{
    return Send("guildexchangemy", {GuildNumber()}, {.ping = {reason}});
}

void DBSend_GuildExchangeAdd(int material, int count)
{
    Send("guildexchangeadd", {GuildNumber(), material, count, 0});
}

void DBSend_GuildExchangeCancel(bool isPaid)
{
    Send("guildexchangecancel", {GuildNumber(), int(isPaid)});
}

Pending<s_TradeAcceptData> DBSend_GuildExchaneAccept(const s_TradeMemberData& offer)
{
    const Pending gift{Send("guildexchangeaccept", {GuildNumber(), offer.userid, offer.orderTime}), GiftIn};
    return gift.Then([offer](const s_TradeAcceptData& given) {
        if (given.retun_code == 0)
            BookTradeGift(offer, given);
    });
}

Pending<s_RewardItemData> DBSend_GuildExchangeCollect()
{
    return {Send("guildexchangecollect", {GuildNumber()}), CollectedIn};
}

void DBSend_GuildChatHelpDel(int64_t user, int kind, int material, int line)
{
    PostDataMaker data{user, 0, kind, material};
    if (line > 0)
        data.Add(line);
    Send("guildchathelpdel", data);
}

void EndCallForHelp(int64_t user, eChatType kind, int material, int count, int line)
{
    SocketIOManager::Instance()->StartChatConnectHide(formatText("{0},{1},{2}", material, count, int(kind)), line);
    DBSend_GuildChatHelpDel(user, int(kind), material, line);
}

void DBSend_GuildWareHouse()
{
    Send("guildwarehouse", {GuildNumber()});
}

PendingAnswer DBSend_GetGuildWareHouseItem(const s_RewardItemData& item)
{
    return SendItem("getguildwarehouseitem", item);
}

PendingAnswer DBSend_PutGuildWareHouseItem(const s_RewardItemData& item)
{
    return SendItem("putguildwarehouseitem", item);
}

PendingAnswer DBSend_LevelupGuildFloor(int floor)
{
    return Send("levelupguildfloor", {GuildNumber(), floor, 1});
}

void DBSend_DonateGuild(int floor, int64_t gold)
{
    SendInTurn("donateguild", {GuildNumber(), floor, gold}, {.ping = {floor}});
}

const ServerModes goodsModes{
    {"guildexchange", Script::Guild, DBCallBack_GuildExchange},
    {"guildexchangemy", Script::Guild, DBCallBack_GuildExchangeMy},
    {"guildexchangeadd", Script::Guild, DBCallBack_GuildExchangeAdd},
    {"guildexchangecancel", Script::Guild, DBCallBack_GuildExchangeCancel},
    {"guildexchangeaccept",
     Script::Guild,
     nullptr,
     {.judgesItself = true, .accepted = {0, 77, 78, 2505}, .target = {1}}},
    {"guildexchangecollect", Script::Guild, DBCallBack_GuildExchangeCollect, {.target = {1}}},
    {"guildchathelpdel", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildwarehouse", Script::Guild, DBCallBack_GuildWareHouse},
    {"getguildwarehouseitem", Script::Guild, DBCallBack_GetGuildWareHouseItem},
    {"putguildwarehouseitem", Script::Guild},
    {"levelupguildfloor", Script::Guild},
    {"donateguild", Script::Guild},
};

} // namespace quillhaven
