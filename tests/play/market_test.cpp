// The market: a stall of one's own, and those of others.
#include <algorithm>

#include "net/app_client_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_popup_ware.h"
#include "production/storehouse/ware_list.h"
#include "server/mailbox.h"
#include "server/social/stalls.h"
#include "social/market/block_trade.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "tests/play/bad_day.h"
#include "tests/play/videos.h"

namespace
{

using namespace quillhaven;

constexpr int marketBuilding = 32;
constexpr int64_t quilla = 100;

class MarketDay : public InTown
{
protected:
    MarketDay()
    {
        changeAccount([](Account& account) {
            account.level = 12;
            account.gold = account.cash = 5'000;
            account.materials = {{wheat, 20}, {egg, 9}};
            account.town.units[9100] = {.guid = 9100, .kind = marketBuilding, .x = 24, .z = 38};
            enlargeStorehouse(account);
        });
        enter();
    }

    void openMarket(int openMyShop = OpenMarketOnly)
    {
        SocialMarketManager::Instance()->OpenMarketMap(1, openMyShop);
        player->waitUntil([] { return IsOpen(e_UiPanel_MarketMap); });
        player->wait(1);
    }

    void openStall(int position)
    {
        FindScreen<UIPanelMarketMap>()->RowAt(position)->OnClick();
        player->wait(1);
    }

    static Ref<SocialShopMtrlSellItem> slot(int number)
    {
        const auto panel = FindOpenPanel(e_UiPanel_UserMarket) ? e_UiPanel_UserMarket : e_UiPanel_FriendMarket;
        for (const auto& item : UiManager::Instance()->GetUiPanelArr(panel)->getBelow<SocialShopMtrlSellItem>())
            if (item->slotIdex == number)
                return item;
        return {};
    }

    void touch(int number, const char* button = "sellItemBtn")
    {
        player->tap(*slot(number)->object().getBelow<Button>(true).front()->object().parent()->child(button));
        player->wait(0.5);
    }

    void putUpWheat(int number)
    {
        touch(number);
        player->waitUntil([] { return IsOpen(e_UiPanel_PopupWare); });
        player->wait(0.5);
        for (const auto& ware : FindScreen<UIPopupWare>()->object().getBelow<WareItem>())
            if (ware->wareMtrlInven.material_Inven_Index == wheat)
                player->tap(ware->object());
        player->wait(0.5);
        while (!player->sees("X5"))
            tap("mtrlCountMinus");
        tap("sellBtn");
        player->wait(1.5);
    }

    void letTimePass(std::chrono::seconds time)
    {
        setUtcNow(utcNow() + time);
        DBSend_GetUserMarketMap();
        player->wait(1);
    }
};

TEST_F(MarketDay, SellsWhileThePlayerIsAway)
{
    openMarket(OpenMarketAndMyShop);
    player->waitUntil([] { return IsOpen(e_UiPanel_UserMarket); });
    player->wait(1);
    show("own stall");
    putUpWheat(1);
    show("wheat for sale");
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), 15);
    closeAll();

    const auto market = SocialMarketManager::Instance();
    letTimePass(1s);
    EXPECT_EQ(market->mainAlramType, 0);
    letTimePass(3h);
    EXPECT_EQ(market->mainAlramType, 1);
    player->wait(2);
    show("sold");

    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    show("sold wheat");
    const s_MarketMapWareData sold = slot(1)->marketMapWareData;
    EXPECT_EQ(sold.wareType, WareSold);
    const int64_t before = gold();
    touch(1);
    player->wait(3);
    EXPECT_GE(gold(), before + sold.totalGold);
    EXPECT_EQ(slot(1)->marketMapWareData.wareIndex, 0);
    expectAgreement();
    EXPECT_EQ(market->mainAlramType, 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(MarketDay, HasAStallForEverybodyElse)
{
    openMarket();
    show("market");
    for (int i = 1; i < 8; ++i)
    {
        SCOPED_TRACE(i);
        openStall(i);
        show("stall " + std::to_string(i));
        closeAll();
        openMarket();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
