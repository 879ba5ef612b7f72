#include "social/trade_house/block_trade_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "social/market/market_records.h"
#include "social/trade_house/block_trade.h"
#include "social/trade_house/ui_panel_block_trade.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::vector<sBlockTradeMtrlData> ReadLines(const Answer& told)
{
    std::vector<sBlockTradeMtrlData> lines;
    for (const Answer& line : told)
        lines.push_back({Number(line[0]), Number(line[1])});
    return lines;
}

// [slot, offer, [gold, gets, gives], when its wait ends]
sBlockTradeSlotData ReadTrade(const Answer& told)
{
    const std::string end = told[3].AsText();
    const bool isWaiting = !end.empty() && end != "0";
    return {.slotIdx = Number(told[0]),
            .slotDataIdx = Number(told[1]),
            .needTradeGold = Number(told[2][0]),
            .acquireDataList = ReadLines(told[2][1]),
            .spendDataList = ReadLines(told[2][2]),
            .remainTime = isWaiting ? readInstant(end) : GameTimeManager::Instance()->g_ServerTime,
            .isRefreshing = isWaiting};
}

void ShowTrades()
{
    if (const auto screen = FindOpenScreen<UIPanelBlockTrade>())
        screen->SetSlotItemList();
}

// The slot waits, and what it will offer then is known already.
void LetWait(const Answer& data)
{
    BlockTradeChangeSlot(ReadTrade(data[0]));
    if (!data[1].empty())
        My<BlockTrades>().gNextBlockTradeSlotDataList.push_back(ReadTrade(data[1]));
}

void DBCallBack_BlockTradeInfo(const Answer& answer)
{
    StopBlockTradeCoroutine();
    My<BlockTrades>().gBlockTradeSlotDataList.clear();
    My<BlockTrades>().gNextBlockTradeSlotDataList.clear();
    for (const Answer& slot : answer["data"])
        if (!slot.empty())
            My<BlockTrades>().gBlockTradeSlotDataList.push_back(ReadTrade(slot));
    BlockTradeTime();
}

void DBCallBack_BlockTradeSlot(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto& slots = My<BlockTrades>().gBlockTradeSlotDataList;
    const auto slot = std::ranges::find(slots, Number(data[0][0]), &sBlockTradeSlotData::slotIdx);
    if (slot == slots.end())
        return;
    const sBlockTradeSlotData& traded = *slot;
    for (const auto& [material, count] : traded.spendDataList)
        DeleteMaterialInven(material, count);
    for (const auto& [material, count] : traded.acquireDataList)
        InsertMaterialInven(material, count, false);
    UserDataManager::Instance()->SpendGold(traded.needTradeGold);
    LetWait(data);
}

void DBCallBack_BlockTradeDelete(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    LetWait(answer["data"]);
    ShowTrades();
}

void DBCallBack_BlockTradeSlotRefresh(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    if (const int64_t price = data[0].AsInt())
        UserDataManager::Instance()->SpendCash(price);
    BlockTradeRefresh(ReadTrade(data[1]));
    ShowTrades();
}

} // namespace

const ServerModes blockTradeModes{
    {"tradeblockinfo", Script::Funit, DBCallBack_BlockTradeInfo},
    {"tradeblockslot", Script::Funit, DBCallBack_BlockTradeSlot},
    {"tradeblockslotdel", Script::Funit, DBCallBack_BlockTradeDelete},
    {"tradeblockslotrefresh", Script::Funit, DBCallBack_BlockTradeSlotRefresh},
};

const TownNews tradeNews{{.mode = "tradeblockinfo", .ask = DBSend_BlockTradeInfo, .onceBuilt = true}};

PendingAnswer DBSend_BlockTradeInfo()
{
    return Send("tradeblockinfo");
}

PendingAnswer DBSend_BlockTradeSlot(int slot)
{
    return Send("tradeblockslot", {slot});
}

void DBSend_BlockTradeDelete(int slot)
{
    Send("tradeblockslotdel", {slot});
}

void DBSend_BlockTradeSlotRefresh(int slot, bool instant)
{
    Send("tradeblockslotrefresh", {slot, int(instant)}, {.netLock = instant});
}

} // namespace quillhaven
