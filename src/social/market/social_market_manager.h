// The market, where players sell to one another. It knows the stall that the player looks at, and tells at home when
// something of theirs was sold.
#pragma once

#include <functional>

#include "core/singletons.h"
#include "engine/ordered_map.h"
#include "social/market/market_purchase.h"
#include "social/market/market_records.h"
#include "social/market/market_tables.h"

namespace quillhaven
{

class MarketMapShopPrefab;
class UIPanelMarketMap;

enum class e_MainAlramType // the market's button on the HUD
{
    None,
    ShowDelay,
    CloseDelay, // it is shown
};

class SocialMarketManager : public HVSingleton<SocialMarketManager>
{
public:
    // The looks and the clerks that a map offers.
    std::vector<s_MarketMapShopData> marketMapShopList;
    std::vector<s_MarketMapEmployeeData> marketMapEmployeeList;
    void MarketMapShopListSet(int map);
    void MarketMapEmployeeListSet(int map);

    OrderedMap<int, int>
        marketBonusDataDic; // materials that are wanted there, and how many times their price they bring

    // --- The market

    int lastOpenMapIndex = 0;
    int marketMapDataByMapArrayIndex = 0;    // where the map that was looked up last stands in its list
    bool myShopOpenDelay = false;            // the player's own stall is about to open
    bool userMarketSellMtrlAddState = false; // something was put up for sale since the market was opened
    int myShopChangeFlag = 0; // what has ended at the player's stall: 1 its look, 2 the clerk's contract, 3 both

    void OpenMarketMap(int map, int openMyShop); // see OpenMyShop
    void ServerCallbackOpenMarket(int map, int openMyShop);
    void OpenMarketMapShop(const s_UserMarketMapShopData&, int position, Ref<MarketMapShopPrefab> row);
    void OpenMarketMapMyShopManager(const s_UserMarketMapShopData&, int position, Ref<MarketMapShopPrefab> row);
    void MarketManagerLinkOpen(Ref<UIPanelMarketMap>);

    // --- The stall that the player looks at: its place on the market, and its row there

    int mapShopArrayIndex = 0;
    Ref<MarketMapShopPrefab> marketMapShopPrefab;
    std::map<int, s_MarketMapWareData> marketMapWareMtrlAllData; // what is on sale there, by slot

    s_UserMarketMapShopData GetMyShopData() const;
    std::vector<s_MarketMapWareData> MarketWareDataList() const { return GetMyShopData().wareDataList; }

    void UserMarketSlotChange(int slotCount);
    void UserMarketSaleAdd(const s_MarketMapWareData&);
    void UserMarketSaleStateChange(int slot, int wareType);
    void UserMarketSaleChange(int slot, int material, int count, int gold);
    void UserMarketSaleDelete(int slot, bool hasEnded = false); // `hasEnded`: with the look that gave the slot
    void UserMarketNpcChange(int clerk);
    void UserMarketShopChange(int look);
    void UserMarketMentChange(const std::string& words);

    // Its row on the market, where the player's own is the first
    void MyShopCharChange(int clerk);
    void MyShopShopChange(int look);
    void MyMarketShopGoldBalloonDisable();

    // The player's own look and clerk, which have their time. Each ends here, whoever notices it.
    void SetMyShopLook(int look, Instant end); // what loses its place is gone here
    void SetMyShopClerk(int clerk, Instant end);
    void EndMyShopLook();
    void EndMyShopClerk();

    // --- At home

    e_MainAlramType nowAlramType = e_MainAlramType::None;
    int mainAlramType = 0;                                                        // 1: something was sold
    float alramShowDelayTime = 10, alramCloseDelayTime = 30, sellCheckTime = 300; // seconds left
    bool ToastState = true;                                                       // the next sale is worth a notice
    Running CoWaitToast;

    s_UserMarketMapSellAlramData SellAlramData() const; // the first ware that is there; one of zeros for none
    s_UserMarketMapSellAlramData GetSellAlramDataByWareType(int wareType) const;
    void MainAlramCheck(bool disable);
    void ShowMainMenuAlram();
    void CloseMainMenuAlram();
    void UpdateFieldMarket(int look, int clerk); // 0: as it is
    void DismissFieldClerk();

    void on_update() override;

private:
    void RemoveWaresBeyond(int slotsOfLook, int formerSlotsOfLook);
    void ChangeOwnShop(const std::function<void()>& change);
    void ChangeShop(const std::function<void(s_UserMarketMapShopData&)>& change, bool ofWares = false);
    Sequence CoWaitToastSocialMarketAlarm();
};

inline Ref<SocialMarketManager> TheMarket()
{
    return SocialMarketManager::Instance();
}

} // namespace quillhaven
