#include "minigames/mini_game_requests.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/tickets/ui_panel_mini_game_store.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<SeasonEventManager> Events()
{
    return SeasonEventManager::Instance();
}

bool IsAccepted(const Answer& answer)
{
    return answer["retcd"].AsInt() == 0;
}

bool IsGood(const Answer& answer)
{
    return IsAccepted(answer) && !answer["data"].empty();
}

// A refusal changes nothing, and the player can try again, unless the event has ended meanwhile.
template <void (*take)(const Answer& data, const Answer& pong)>
void IfGood(const Answer& answer)
{
    if (answer["retcd"].AsInt() == offerEnded)
        DBSendManager::Instance()->OfferEnded();
    else if (IsGood(answer))
        take(answer["data"], answer["pong"]);
}

void Spend(const Answer& cash)
{
    if (cash.AsInt() > 0)
        UserDataManager::Instance()->SpendCash(cash.AsInt());
}

void RefreshTicketShortcut()
{
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
}

// --- Tickets

void DBCallBack_SetMiniGameTicketProd(const Answer& data, const Answer&)
{
    const int number = Number(data[0]);
    s_MiniGameTicketMakeData slot = Events()->GetTicketMakeDataBySlotIndex(number);
    for (const Answer& used : data[2])
        DeleteMaterialInven(Number(used[0]), Number(used[1]));
    slot.ticketAmount = Number(data[4]);
    slot.endTime = readInstant(data[5].AsText());
    Events()->UpdateTicketMakeData(number, slot);
    RefreshTicketShortcut();
}

void TellTickets(int tickets, int64_t cash)
{
    OrderedJson values = MiniGameValues();
    if (cash > 0)
        values["Ticket_Get_Cash_Amount"] = cash;
    else
    {
        values["Ticket_Get_Source"] = "티켓 생산";
        values["Ticket_Get_Amount"] = tickets;
    }
    SendAllAnalyticsCustomEvent(cash > 0 ? "MINIGAME_TICKET_CASH_GET" : "MINIGAME_TICKET_GET", values);
}

s_RewardItemData TicketsIn(const Answer& data)
{
    return {.reward_kind = e_RewardType::Mater, .reward_value = Number(data[0]), .reward_amount = Number(data[1])};
}

std::optional<s_RewardItemData> Collected(const Answer& answer)
{
    return IsGood(answer) ? std::optional(TicketsIn(answer["data"])) : std::nullopt;
}

void DBCallBack_CollectMiniGameTicket(const Answer& data, const Answer& pong)
{
    const bool isTaught = IsLed();
    const s_RewardItemData tickets = TicketsIn(data);
    if (!isTaught)
        Spend(data[2]);
    AddInvenItem(tickets);
    Events()->UpdateTicketMakeData(Number(pong[1]), TicketSlotIn(data[3]));
    RefreshTicketShortcut();
    TellTickets(tickets.reward_amount, isTaught ? 0 : data[2].AsInt());
}

void DBCallBack_GetMiniGameTicketBuyList(const Answer& data, const Answer&)
{
    Events()->MiniGameBuyListIndex = Number(data[0]);
}

void DBCallBack_BuyMiniGameTicketList(const Answer& data, const Answer& pong)
{
    Spend(data[0]);
    Events()->BuyMiniGameTicketListCallback(Number(pong[1]), Number(pong[2]));
    Events()->CheckMiniGameIconBallon();
}

// --- Clovers, and what they buy

void DBCallBack_ExchangeCloverPercent(const Answer& data, const Answer&)
{
    My<CashPrices>().gCloverCashPercent = Number(data[0]);
}

void DBCallBack_BuyMiniGameClover(const Answer& data, const Answer& pong)
{
    const auto buyNext = eMiniItem(pong[1].AsInt());
    const int amount = Number(pong[2]), price = Number(pong[3]);
    Spend(data[1]);
    UserDataManager::Instance()->AddMiniGameChip(data[0].AsInt());
    if (buyNext != eMiniItem::NONE && amount > 0 && price > 0)
        return DBSend_BuyMiniGameItem(buyNext, amount, price);
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
        hub->UpdateCloverLabel();
    if (const auto store = FindOpenScreen<UIPanelMiniGameStore>())
        store->UpdateClover();
}

void DBCallBack_BuyMiniGameItem(const Answer& data, const Answer&)
{
    UserDataManager::Instance()->AddMiniGameChip(-data[2].AsInt());
    Events()->AddMiniGameItem(eMiniItem(data[0].AsInt()), Number(data[1]), false);
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
    {
        hub->UpdateItemList();
        hub->UpdateCloverLabel();
    }
    if (const auto store = FindOpenScreen<UIPanelMiniGameStore>())
    {
        Events()->CurrentMiniGameItem();
        store->StartUI();
    }
    OrderedJson values = MiniGameValues();
    values["Item_Index"] = data[0].AsInt();
    values["Item_Buy_Type"] = data[2].AsInt() == 0 ? 1 : 2;
    SendAllAnalyticsCustomEvent("MINIGAME_ITEM_BUY", values);
}

void DBCallBack_UpdateMiniGameRankPoint(const Answer& answer)
{
    Events()->gIsMiniGameResultReceieved = true;
    Events()->isMiniGameResultLost = answer["data"].empty();
}

} // namespace

const ServerModes miniGameModes{
    {"ticketprodtask", Script::Event, IfGood<DBCallBack_SetMiniGameTicketProd>, {.judgesItself = true}},
    {"ticketcollect", Script::Event, IfGood<DBCallBack_CollectMiniGameTicket>, {.judgesItself = true}},
    {"ticketbuylist", Script::TowerGame, IfGood<DBCallBack_GetMiniGameTicketBuyList>, {.judgesItself = true}},
    {"ticketbuy", Script::TowerGame, IfGood<DBCallBack_BuyMiniGameTicketList>, {.judgesItself = true}},
    {"exchangeclover",
     Script::Event,
     IfGood<DBCallBack_ExchangeCloverPercent>,
     {.judgesItself = true, .beginsWith = NoId}},
    {"buyclover", Script::Event, IfGood<DBCallBack_BuyMiniGameClover>, {.judgesItself = true}},
    {"buyitem", Script::Event, IfGood<DBCallBack_BuyMiniGameItem>, {.judgesItself = true}},
    {"minigamepoint", Script::TowerGame, DBCallBack_UpdateMiniGameRankPoint},
};

// [its number, -, [[material, amount]…], seconds, tickets, when they are ready]; idle without the last one
s_MiniGameTicketMakeData TicketSlotIn(const Answer& told)
{
    s_MiniGameTicketMakeData slot{.slot_index = Number(told[0]),
                                  .ticketAmount = Number(told[4]),
                                  .makeTimeSecond = Number(told[3]),
                                  .endTime = parseInstant(told[5].AsText()).value_or(Instant())};
    for (const Answer& need : told[2])
    {
        slot.mtrlIndexList.push_back(Number(need[0]));
        slot.mtrlAmountList.push_back(Number(need[1]));
    }
    return slot;
}

Pending<bool> DBSend_SetMiniGameTicketProd(int minigameIndex, int slotIndex)
{
    return {Send("ticketprodtask", {minigameIndex, slotIndex}), IsGood};
}

Pending<std::optional<s_RewardItemData>> DBSend_CollectMiniGameTicket(int minigameIndex, int slotIndex, bool instant)
{
    const int isTaught = IsLed();
    return {Send("ticketcollect", {minigameIndex, slotIndex, int(instant), isTaught}, {.ping = {slotIndex}}),
            Collected};
}

void DBSend_GetMiniGameTicketBuyList()
{
    if (Events()->CurrentMiniGameIndex != 0 && Events()->MiniGameBuyListIndex == 0)
        Send("ticketbuylist", {Events()->CurrentMiniGameIndex}, {.netLock = false});
}

void DBSend_BuyMiniGameTicketList(int ticketBuyIndex, int ticketBuyNum)
{
    if (Events()->CurrentMiniGameIndex != 0)
        Send("ticketbuy", {ticketBuyIndex, ticketBuyNum}, {.ping = {ticketBuyIndex, ticketBuyNum}});
}

void DBSend_UpdateMinigameRankPoint(int addPoint, int addClover, const std::vector<eMiniItem>& used)
{
    const s_MiniGameEventData& event = Events()->CurrentMiniGameData;
    const PostValue items = used.empty() ? PostValue("") : PostValue(used);
    Send("minigamepoint",
         {int(EventType::MiniGame),
          event.index,
          addPoint,
          items,
          addClover,
          {event.ticket_index, event.ticket_count},
          UserDataManager::Instance()->GetData()},
         {.netLock = false});
}

Pending<bool> DBSend_ExchangeCloverPercent()
{
    return {Send("exchangeclover"), IsAccepted};
}

void DBSend_BuyMiniGameClover(int cloverAmount, int rubyCost, eMiniItem buyNext, int buyItemAmout, int buyCloverCost)
{
    if (Events()->CurrentMiniGameIndex != 0)
        Send("buyclover", {Events()->CurrentMiniGameIndex, cloverAmount, rubyCost},
             {.ping = {buyNext, buyItemAmout, buyCloverCost}});
}

void DBSend_BuyMiniGameItem(eMiniItem item, int itemAmount, int cloverCost)
{
    if (Events()->CurrentMiniGameIndex != 0)
        Send("buyitem", {Events()->CurrentMiniGameIndex, item, itemAmount, cloverCost});
}

} // namespace quillhaven
