/*
 * Keeps the player's picture of the market in step with what the server and the screens report.
 * Opening takes two stages: a request goes out, and the market screen appears only when the answer
 * comes back in. The stall in view is found by two positions, its map's and its own, and
 * ChangeShop carries the edits to its record and to its row on the screen. Changes to the player's
 * own look or clerk borrow that same path by pointing it at the first stall for a moment.
 * StallStep ends a look or a clerk whose time is over.
 */
#include "social/market/social_market_manager.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/market/stall_step.h"
#include "social/market/ui_market_manager.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "social/trade_house/block_trade.h"
#include "town/views/unit_taps.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using Stall = s_UserMarketMapShopData;

// A tap in the town only sends the request for map 1; the screen follows with the answer.
const UnitTaps marketTaps{
    {FIELD_MARKET, [](const FieldUnitPtr&) { SocialMarketManager::Instance()->OpenMarketMap(1, 0); }}};

int SlotsOfLook(int look)
{
    return marketMapShopAllData.find(look).slot;
}

} // namespace

// --- What a map offers

void SocialMarketManager::MarketMapShopListSet(int map)
{
    marketMapShopList.clear();
    // The look to leave out is recognised by its address, so the loop has to go by reference. With
    // a copy for each step the comparison would never match, and the first look would be offered
    // too.
    for (const s_MarketMapShopData& shop : marketMapShopAllData)
        if (shop.market == map && &shop != &marketMapShopAllData.first()) // which every shop has from the start
            marketMapShopList.push_back(shop);
}

void SocialMarketManager::MarketMapEmployeeListSet(int map)
{
    marketMapEmployeeList.clear();
    for (const s_MarketMapEmployeeData& clerk : marketMapEmployeeAllData)
        if (clerk.market == map)
            marketMapEmployeeList.push_back(clerk);
}

// --- Opening

void SocialMarketManager::OpenMarketMap(int map, int openMyShop)
{
    DBSend_GetMarketMapListData(map, openMyShop);
}

// The answer to OpenMarketMap. If the market was only to be loaded, it returns before it touches
// the lists, the last map or the waiting flag.
void SocialMarketManager::ServerCallbackOpenMarket(int map, int openMyShop)
{
    if (openMyShop == LoadMarketOnly)
        return;
    myShopOpenDelay = openMyShop == OpenMarketAndMyShop;
    lastOpenMapIndex = map;
    // The flag and the map above are already stored at this point, but no screen opens while this
    // popup is up.
    if (IsOpen(e_UiPanel_PopupGamePlayEnd))
        return;
    // Both lists are filled before the screen is opened or reset, so that it finds the offers of
    // the new map and not those of the former one.
    MarketMapShopListSet(map);
    MarketMapEmployeeListSet(map);
    if (const auto market = FindOpenScreen<UIPanelMarketMap>())
        market->UIPanelMarketMapReset(map, openMyShop);
    else
        OpenScreen<UIPanelMarketMap>()->StartUIPanelMarketMap(map, openMyShop);
}

// While the player's own stall is about to open, taps on other stalls are dropped. Otherwise the
// position and the row are remembered first, since later edits find the stall through them.
void SocialMarketManager::OpenMarketMapShop(const Stall& shop, int position, Ref<MarketMapShopPrefab> row)
{
    const bool isOwn = shop.userGameId == UserDataManager::Instance()->UserGuid();
    if (!isOwn && myShopOpenDelay)
        return;
    myShopOpenDelay = false;
    marketMapShopPrefab = row;
    mapShopArrayIndex = position;
    if (isOwn)
        doGuided("MarketMyShopClick"_lesson,
                 [&] { OpenScreen<UISocialShopMtrlSell>(e_UiPanel_UserMarket)->StartSocialShopMtrlSell(shop); });
    else
        doGuided("MarketFriendShopClick"_lesson + std::to_string(shop.userGameId), [&] {
            OpenScreen<UISocialShopMtrlSell>(e_UiPanel_FriendMarket)->StartSocialShopMtrlBuy(shop, position);
        });
}

void SocialMarketManager::OpenMarketMapMyShopManager(const Stall& shop, int position, Ref<MarketMapShopPrefab> row)
{
    if (shop.userGameId != UserDataManager::Instance()->UserGuid())
        return;
    myShopOpenDelay = false;
    marketMapShopPrefab = row;
    mapShopArrayIndex = position;
    MarketManagerLinkOpen(FindScreen<UIPanelMarketMap>());
}

void SocialMarketManager::MarketManagerLinkOpen(Ref<UIPanelMarketMap> market)
{
    market->myShopTimerCallback = nullptr;
    OpenScreen<UIMarketManager>()->StartUIMarketManager(market, true);
}

// --- The stall that the player looks at

Stall SocialMarketManager::GetMyShopData() const
{
    // A negative position becomes a huge number when cast to size_t, so this one comparison
    // catches both ends. A position outside the lists gives an empty stall, and the caller gets a
    // copy, so changing it changes nothing here.
    const auto& maps = My<MarketMaps>().userMarketMapAllData;
    if (size_t(marketMapDataByMapArrayIndex) >= maps.size())
        return {};
    const auto& shops = maps[size_t(marketMapDataByMapArrayIndex)].shopList;
    return size_t(mapShopArrayIndex) < shops.size() ? shops[size_t(mapShopArrayIndex)] : Stall();
}

// As the player knows it, and in its row.
void SocialMarketManager::ChangeShop(const std::function<void(Stall&)>& change, bool ofWares)
{
    // Does nothing if either position lies outside its list, so the edits may be called before a
    // stall was chosen.
    auto& maps = My<MarketMaps>().userMarketMapAllData;
    if (size_t(marketMapDataByMapArrayIndex) >= maps.size())
        return;
    auto& shops = maps[size_t(marketMapDataByMapArrayIndex)].shopList;
    if (size_t(mapShopArrayIndex) >= shops.size())
        return;
    Stall& shop = shops[size_t(mapShopArrayIndex)];
    // The record is changed first and then copied whole into the row. A stall without a row on the
    // screen still keeps its change.
    change(shop);
    if (!marketMapShopPrefab)
        return;
    marketMapShopPrefab->mapShopData = shop;
    if (ofWares)
        marketMapShopPrefab->ChangeWareImg(shop.wareDataList);
}

void SocialMarketManager::UserMarketSlotChange(int slotCount)
{
    ChangeShop([=](Stall& shop) { shop.slotCount = slotCount; });
}

void SocialMarketManager::UserMarketSaleAdd(const s_MarketMapWareData& ware)
{
    ChangeShop([&](Stall& shop) { shop.wareDataList.push_back(ware); }, true);
}

void SocialMarketManager::UserMarketSaleStateChange(int slot, int wareType)
{
    // A slot without a ware is passed over, but the row is refreshed all the same.
    const auto change = [=](Stall& shop) {
        const auto ware = std::ranges::find(shop.wareDataList, slot, &s_MarketMapWareData::slotIndex);
        if (ware != shop.wareDataList.end())
            ware->wareType = wareType;
    };
    ChangeShop(change, true);
}

void SocialMarketManager::UserMarketSaleChange(int slot, int material, int count, int gold)
{
    const auto change = [=](Stall& shop) {
        const auto ware = std::ranges::find(shop.wareDataList, slot, &s_MarketMapWareData::slotIndex);
        if (ware == shop.wareDataList.end())
            return;
        // What is sold and for how much is replaced; the ware's state stays, so one that is sold
        // remains so.
        ware->wareIndex = material;
        ware->wareCount = count;
        ware->totalGold = gold;
    };
    ChangeShop(change, true);
}

// Takes the ware out of the slot and turns the gold balloon off once no sold ware is left. With
// two sold wares, deleting the first leaves a count of 1 and the balloon stays; deleting the
// second gives 0 and it goes. If the slot holds no ware, the balloon is left alone.
void SocialMarketManager::UserMarketSaleDelete(int slot, bool hasEnded)
{
    bool isLastSold = false;
    const auto change = [&](Stall& shop) {
        auto& wares = shop.wareDataList;
        const auto ware = std::ranges::find(wares, slot, &s_MarketMapWareData::slotIndex);
        if (ware == wares.end())
            return;
        wares.erase(ware);
        if (hasEnded)
            myShopChangeFlag = 1;
        isLastSold = std::ranges::count(wares, WareSold, &s_MarketMapWareData::wareType) == 0;
    };
    ChangeShop(change, true);
    if (isLastSold)
        MyMarketShopGoldBalloonDisable();
}

// Changes the record only; the figure in the player's own row is exchanged by MyShopCharChange.
void SocialMarketManager::UserMarketNpcChange(int clerk)
{
    ChangeShop([=](Stall& shop) { shop.npcIndex = clerk; });
}

void SocialMarketManager::UserMarketShopChange(int look)
{
    ChangeShop([=](Stall& shop) { shop.shopIndex = look; });
}

void SocialMarketManager::UserMarketMentChange(const std::string& words)
{
    ChangeShop([&](Stall& shop) { shop.ment = words; });
}

// --- Its row on the market

namespace
{

// Null when there is no market screen, which is why each caller asks first.
Ref<MarketMapShopPrefab> OwnRow()
{
    const auto market = FindScreen<UIPanelMarketMap>();
    return market ? market->RowAt(0) : nullptr;
}

} // namespace

void SocialMarketManager::MyShopCharChange(int clerk)
{
    if (const auto row = OwnRow())
        row->ChangeCharPrefab(clerk);
}

void SocialMarketManager::MyShopShopChange(int look)
{
    if (const auto row = OwnRow())
        row->ChangeShopPrefab(look);
}

void SocialMarketManager::MyMarketShopGoldBalloonDisable()
{
    if (const auto row = OwnRow())
        row->EnableGoldBalloon(false);
}

// --- What comes and ends there, whoever's stall is shown. The server sends the wares home that lose their places.

void SocialMarketManager::ChangeOwnShop(const std::function<void()>& change)
{
    // The selection is lent to the player's own stall, place 0, while `change` runs, and given
    // back afterwards. Without that, a look that ends while a friend's stall is shown would be
    // written into the friend's record. The map's position is not exchanged.
    const int shown = std::exchange(mapShopArrayIndex, 0);
    const auto row = std::exchange(marketMapShopPrefab, OwnRow());
    change();
    mapShopArrayIndex = shown;
    marketMapShopPrefab = row;
}

// Stores the look with its end and draws it on the market and in the town; then the stall's record
// follows, and the wares whose places are gone are removed.
void SocialMarketManager::SetMyShopLook(int look, Instant end)
{
    My<MarketMaps>().userMarketMapMyShopTimeTaskData = {.shopIndex = look, .completeTime = end};
    MyShopShopChange(look);
    UpdateFieldMarket(look, 0);
    ChangeOwnShop([=, this] {
        // The former look has to be read before the next line overwrites it, because the
        // difference in slots depends on both.
        const int former = GetMyShopData().shopIndex;
        UserMarketShopChange(look);
        RemoveWaresBeyond(SlotsOfLook(look), SlotsOfLook(former));
    });
}

void SocialMarketManager::SetMyShopClerk(int clerk, Instant end)
{
    auto& hired = My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData;
    // Only these two values are set, so whatever else the record holds about the clerk stays,
    // unlike the look's record, which is replaced.
    hired.npcIndex = clerk;
    hired.completeTime = end;
    MyShopCharChange(clerk);
    // UpdateFieldMarket takes 0 for "as it is", so it can't send a clerk away; that needs its own
    // call.
    if (clerk > 0)
        UpdateFieldMarket(0, clerk);
    else
        DismissFieldClerk();
    ChangeOwnShop([=, this] { UserMarketNpcChange(clerk); });
}

void SocialMarketManager::EndMyShopLook()
{
    // The first is the index of a look, the second a bit in myShopChangeFlag. They are equal by
    // chance.
    constexpr int plain = 1, lookEnded = 1;
    SetMyShopLook(plain, {});
    myShopChangeFlag |= lookEnded;
}

void SocialMarketManager::EndMyShopClerk()
{
    constexpr int clerkEnded = 2;
    SetMyShopClerk(0, {});
    myShopChangeFlag |= clerkEnded;
}

// The slots that a look gives follow those that every stall starts with, and slots count from 1.
// With 6 to start with, going from a look with 4 slots to one with 2 runs i over 2 and 3 and
// clears slots 9 and 10. If the new look has as many slots or more, nothing is removed.
void SocialMarketManager::RemoveWaresBeyond(int slotsOfLook, int formerSlotsOfLook)
{
    for (int i = slotsOfLook; i < formerSlotsOfLook; ++i)
        UserMarketSaleDelete(GameDataManager::Instance()->sellmaterial_init_slot + i + 1, true);
}

void StallStep()
{
    // Time is the server's, and the very moment of the end already counts as over. A look or clerk
    // without an end time never runs out.
    const auto isOver = [](Instant end) { return end.isSet() && end <= GameTimeManager::Instance()->g_ServerTime; };
    if (isOver(My<MarketMaps>().userMarketMapMyShopTimeTaskData.completeTime))
        TheMarket()->EndMyShopLook();
    if (isOver(My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData.completeTime))
        TheMarket()->EndMyShopClerk();
}

} // namespace quillhaven
