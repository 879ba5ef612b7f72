// Tickets for the mini-game, and what helps in a play.
#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_analytics.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/ui_panel_mini_game_management.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// --- What helps in a play

int SeasonEventManager::CalculateItemEffect(int input, const s_MiniGameItem& item)
{
    const int value = item.itemKindValue;
    switch (item.itemKind)
    {
    case eMiniItemKind::ADD:
        return input + value;
    case eMiniItemKind::MUL:
        return input * value;
    case eMiniItemKind::SUB:
        return input - value;
    case eMiniItemKind::DIV:
        return value == 0 ? 0 : input / value;
    default:
        return input;
    }
}

void SeasonEventManager::AddMiniGameItem(eMiniItem item, int amount, bool change)
{
    if (s_MiniGameItem* owned = gMiniGameItemDic.change(item))
        owned->itemHaveCount = change ? amount : owned->itemHaveCount + amount;
}

void SeasonEventManager::UpdateMiniGameItemUseState(eMiniItem item, bool isUse)
{
    if (s_MiniGameItem* owned = gMiniGameItemDic.change(item))
        owned->isUse = isUse;
}

void SeasonEventManager::CurrentMiniGameItem()
{
    gCurrentMiniItemList.clear();
    for (const eMiniItem item : CurrentMiniGameData.itemIndexList)
        gCurrentMiniItemList.push_back(gMiniGameItemDic.find(item));
}

// --- Tickets

int SeasonEventManager::CurrentMiniGameTicketCount() const
{
    return CurrentMiniGameIndex == 0 ? 0 : MaterialInvenCountByIndex(CurrentMiniGameData.ticket_index);
}

const s_MiniGameTicketMakeData& SeasonEventManager::GetTicketMakeDataBySlotIndex(int slot) const
{
    static const s_MiniGameTicketMakeData none;
    const auto found = miniGameTicketMakeList.find(slot);
    return found == miniGameTicketMakeList.end() ? none : found->second;
}

void SeasonEventManager::UpdateTicketMakeData(int slot, const s_MiniGameTicketMakeData& ticketData)
{
    if (const auto found = miniGameTicketMakeList.find(slot); found != miniGameTicketMakeList.end())
        found->second = ticketData;
    CheckMiniGameTicketIconBallon();
}

s_MiniGameBuyTicket SeasonEventManager::GetMiniGameTicketBuyList(int place) const
{
    const auto& offers = MiniGameTicketBuyListTable.find(MiniGameBuyListIndex).itemList;
    return size_t(place) < offers.size() ? offers[size_t(place)] : s_MiniGameBuyTicket();
}

void SeasonEventManager::BuyMiniGameTicketListCallback(int row, int place)
{
    const auto& offers = MiniGameTicketBuyListTable.find(row).itemList;
    if (size_t(place) >= offers.size())
        return;
    const s_RewardItemData& tickets = offers[size_t(place)].itemData;
    AddInvenItem(tickets);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_MiniGameTicketShop);
    if (const auto hub = FindOpenScreen<UIPanelMiniGameManagement>())
        hub->StartMinigameTicketDropAni(tickets);
    OrderedJson values = MiniGameValues();
    values["Ticket_Get_Source"] = "캐시 구매";
    values["Ticket_Get_Amount"] = tickets.reward_amount;
    SendAllAnalyticsCustomEvent("MINIGAME_TICKET_GET", values);
}

// --- Balloons over the hub and the ticket house

void SeasonEventManager::CheckMiniGameIconBallon()
{
    const FieldUnitPtr hub = FieldUnitManager::Instance()->GetUnitOfType(FIELD_EVENT_MANAGE);
    if (!IsActiveMiniGame() || !hub)
        return;
    const auto building = PartOf<FieldUnitObject>(hub);
    building->DeleteBalloonVisible();
    if (CurrentMiniGameTicketCount() >= CurrentMiniGameData.ticket_count)
        building->ShowMiniGameIconBallon();
}

void SeasonEventManager::CheckMiniGameTicketIconBallon()
{
    enum Balloon
    {
        Ready,
        NothingToDo,
    };
    const FieldUnitPtr house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_EVENT_TICKET);
    ticketsReady.stop();
    CheckMiniGameIconBallon();
    if (!IsActiveMiniGame() || !house)
        return;
    const auto building = PartOf<FieldUnitObject>(house);
    building->DeleteBalloonVisible();
    bool isReady = false;
    std::optional<Duration> next; // until another one is
    for (const auto& [number, slot] : miniGameTicketMakeList)
    {
        if (!slot.endTime.isSet() || slot.IsForVideo())
            continue;
        const Duration left = GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(slot.endTime);
        if (left < Duration(1s))
            isReady = true;
        else
            next = std::min(next.value_or(left), left);
    }
    if (isReady)
        building->ShowMiniGameTicketIconBallon(Ready);
    else if (!next)
        building->ShowMiniGameTicketIconBallon(NothingToDo);
    else
        ticketsReady = start(WaitForTickets(*next));
}

Sequence SeasonEventManager::WaitForTickets(Duration left)
{
    co_await seconds(double(left.wholeSeconds()));
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
    CheckMiniGameTicketIconBallon();
}

} // namespace quillhaven
