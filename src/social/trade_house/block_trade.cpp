#include "social/trade_house/block_trade.h"

#include <algorithm>

#include "buildings/building_tables.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_buff.h"
#include "quests/mastery/mastery.h"
#include "quests/quest_tables.h"
#include "shops/orders/deliveries.h"
#include "social/market/market_records.h"
#include "social/market/social_market_manager.h"
#include "social/trade_house/block_trade_requests.h"
#include "social/trade_house/ui_panel_block_trade.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Slots = std::vector<sBlockTradeSlotData>;

auto FindSlot(Slots& slots, int slotIdx)
{
    return std::ranges::find(slots, slotIdx, &sBlockTradeSlotData::slotIdx);
}

// The slot's wait is over. False when the server has to be asked for the next offer.
bool TakeNextOffer(sBlockTradeSlotData& slot)
{
    slot.isRefreshing = false;
    Slots& next = My<BlockTrades>().gNextBlockTradeSlotDataList;
    const auto offer = FindSlot(next, slot.slotIdx);
    if (offer == next.end())
    {
        DBSend_BlockTradeSlotRefresh(slot.slotIdx, false);
        return false;
    }
    slot = *offer;
    next.erase(offer);
    return true;
}

bool CanBeMet(const sBlockTradeSlotData& slot)
{
    return std::ranges::all_of(slot.spendDataList, [](const sBlockTradeMtrlData& spent) {
        return MaterialInvenCountByIndex(spent.mtrlIdx) >= spent.mtrlCount;
    });
}

void ShowOverBuilding(bool isReady)
{
    const auto building = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_BLOCK_TRADE));
    if (!building || !IsOwnTown())
        return;
    if (isReady)
        building->ShowBlockradeIconBallon();
    else
        building->DeleteBalloonVisible();
}

void GoOnTrading()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    Slots& slots = My<BlockTrades>().gBlockTradeSlotDataList;
    bool isReady = false, isRenewed = false;
    for (sBlockTradeSlotData& slot : slots)
        if (!slot.isRefreshing)
            isReady |= CanBeMet(slot);
        else if (slot.remainTime <= now)
            isRenewed |= TakeNextOffer(slot);
    if (isRenewed)
    {
        std::ranges::sort(slots, {}, &sBlockTradeSlotData::slotIdx);
        if (const auto screen = FindOpenScreen<UIPanelBlockTrade>())
            screen->StartUI();
    }
    ShowOverBuilding(isReady);
}

Sequence CoBlockTradeTime()
{
    for (;;)
    {
        GoOnTrading();
        co_await seconds(1);
    }
}

} // namespace

// Trade in kind

void BlockTradeChangeSlot(const sBlockTradeSlotData& changed)
{
    Slots& slots = My<BlockTrades>().gBlockTradeSlotDataList;
    const auto slot = FindSlot(slots, changed.slotIdx);
    if (slot != slots.end())
        *slot = changed;
}

void BlockTradeRefresh(const sBlockTradeSlotData& offer)
{
    Slots& next = My<BlockTrades>().gNextBlockTradeSlotDataList;
    const auto waiting = FindSlot(next, offer.slotIdx);
    if (waiting != next.end())
        next.erase(waiting);
    BlockTradeChangeSlot(offer);
}

void BlockTradeTime()
{
    WithSession().restart(My<BlockTrades>().gBlockTradeTimeCoroutine, CoBlockTradeTime());
}

void StopBlockTradeCoroutine()
{
    My<BlockTrades>().gBlockTradeTimeCoroutine.stop();
}

// Deliveries

bool StartDragonShipping()
{
    constexpr float wait = 19;

    Deliveries& carriers = My<Deliveries>();
    if (carriers.isShipping_DragonStore)
        return false;
    carriers.isShipping_DragonStore = true;
    carriers.shippong_CheckTime = 0;
    carriers.shippong_EndTime = wait;
    carriers.shipping_rate = 1 / wait;
    return true;
}

float GetShippingRate()
{
    Deliveries& carriers = My<Deliveries>();
    return carriers.shipping_rate * carriers.shippong_CheckTime;
}

bool StartWhaleShipping(float end, float elapsed)
{
    Deliveries& carriers = My<Deliveries>();
    if (carriers.isShipping_WhaleStore)
        return false;
    carriers.isShipping_WhaleStore = true;
    carriers.shippong_WhaleCheckTime = elapsed;
    carriers.shippong_WhaleEndTime = end;
    carriers.shipping_WhaleRate = end > 0 ? 1 / end : 1;
    return true;
}

float GetWhaleShippingRate()
{
    Deliveries& carriers = My<Deliveries>();
    return carriers.shipping_WhaleRate * carriers.shippong_WhaleCheckTime;
}

bool StartElephantShipping(int board)
{
    constexpr std::array<float, 3> waits{18, 18, 26};

    Deliveries& carriers = My<Deliveries>();
    if (!IsOwnTown() || carriers.isShipping_ElephantStore.at(board))
        return false;
    carriers.isShipping_ElephantStore[board] = true;
    carriers.shippong_ElephantCheckTime[board] = 0;
    carriers.shippong_ElephantEndTime[board] = waits[board];
    return true;
}

float GetElephantShippingRate(int board)
{
    Deliveries& carriers = My<Deliveries>();
    return carriers.shippong_ElephantEndTime.at(board) - carriers.shippong_ElephantCheckTime.at(board);
}

// The market's maps

void AddMarketMapData(const s_UserMarketMapData& map)
{
    auto& maps = My<MarketMaps>().userMarketMapAllData;
    const auto known = std::ranges::find(maps, map.index, &s_UserMarketMapData::index);
    if (known != maps.end())
        *known = map;
    else
        maps.push_back(map);
}

s_UserMarketMapData GetMarketMapDataByMapIndex(int map)
{
    const auto& maps = My<MarketMaps>().userMarketMapAllData;
    const auto found = std::ranges::find(maps, map, &s_UserMarketMapData::index);
    if (found == maps.end())
        return {};
    SocialMarketManager::Instance()->marketMapDataByMapArrayIndex = int(found - maps.begin());
    return *found;
}

// Looked up

int WareMaterialRestCount()
{
    const auto storage = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
    const int room = storage ? UpgradeDataByIndexLevel(storage->unit_index, storage->level).warehouse_capa : 0;
    return room + My<WareBuffs>().gExtraWareVolume - MaterialInvenFullCount();
}

int UserMasteryGold()
{
    const auto& levels = masteryGoldAllData.rows();
    if (levels.empty())
        return 0;
    const int level = std::clamp(My<TownMastery>().masteryGoldLevel, 0, int(levels.size()) - 1);
    return levels[level].gold;
}

int UserTowerLookFloorLevel()
{
    return IsOwnTown() ? My<s_UserTowerGameData>().floorLevel : 1;
}

int UserTowerLookLevel()
{
    constexpr int floorsOfLook = 20, looks = 5;

    if (!IsOwnTown())
        return 1;
    int floor = My<s_UserTowerGameData>().fieldUnitFloor;
    if (floor > 200)
        floor -= 200;
    else if (floor > 100 && floor < 200)
        floor -= 100;
    return std::clamp(floor / floorsOfLook, 1, looks);
}

} // namespace quillhaven
