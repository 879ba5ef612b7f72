#include "shops/season_shop_requests.h"

#include <algorithm>

#include "core/town_news.h"
#include "engine/classes.h"
#include "engine/world.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "shops/cash_swaps.h"
#include "shops/ui_panel_season_shop.h"
#include "town/units/material_requests.h"
#include "town/units/unit_requests.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Waits until the server has sold what the player lacked.
class SeasonShopPurchase : public Component
{
public:
    s_SeasonShopData item;
    Ref<Object> icon;
    s_RewardItemData missing;
    int cash = 0;

    void Confirm()
    {
        AddInvenItem(missing);
        UserDataManager::Instance()->AddCash(-cash, true, false);
        BuySeasonShopItem(item, icon);
        object().destroy();
    }

    static void describe(Class<SeasonShopPurchase> c) { c.method<&SeasonShopPurchase::Confirm>(); }
};

s_RewardItemData RewardOf(const Answer& line)
{
    return {.reward_kind = e_RewardType(line[0].AsInt()),
            .reward_value = int(line[1].AsInt()),
            .reward_amount = int(line[2].AsInt())};
}

void DBCallBack_SeasonShopHistory(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    auto& bought = QuestManager::Instance()->_SeasonShopServerList;
    bought.clear();
    for (const Answer& row : data[1])
        bought.push_back({._index = int(row[0].AsInt()),
                          ._buyTIme = readInstant(row[1].AsText()),
                          ._buyCount = int(row[2].AsInt()),
                          ._type = int(row[3].AsInt())});
    const bool isLoading = answer["pong"][1].AsInt() != 0;
    if (const auto shop = FindOpenScreen<UIPanelSeasonShop>(); shop && !isLoading)
        shop->Refresh();
}

} // namespace

const ServerModes seasonShopModes{
    {"buyseasonshop", Script::TimeAttack, DBCallBack_SeasonShopBuy},
    {"buyeventbw", Script::Eventbw, DBCallBack_SeasonShopBuy},
    {"seasonshophistory", Script::TimeAttack, DBCallBack_SeasonShopHistory},
};

const TownOpenings seasonShopOpens{{[] { DBSend_SeasonShopHistory(true); }, TownOf::Player}};

void DBSend_SeasonShopHistory(bool load)
{
    Send("seasonshophistory", {}, {.ping = {int(load)}, .netLock = false});
}

int TimesBoughtInSeasonShop(int item)
{
    const auto& bought = QuestManager::Instance()->_SeasonShopServerList;
    const auto found = std::ranges::find(bought, item, &s_SeasonShopServer::_index);
    return found != bought.end() ? found->_buyCount : 0;
}

void BuySeasonShopItem(const s_SeasonShopData& item, const Ref<Object>& icon)
{
    item._category == e_SeasonShopType::D ? DBSend_BuyEventBW(item._index, icon)
                                          : DBSend_SeasonShopBuy(item._index, icon);
}

void BuySeasonShopItem(const s_SeasonShopData& item, const Ref<Object>& icon, int missing, int cash)
{
    auto& purchase =
        world().create("SeasonShopPurchase", UiManager::Instance()->GetUiRoot2D()).add<SeasonShopPurchase>();
    purchase.item = item;
    purchase.icon = icon;
    purchase.missing = item._price;
    purchase.missing.reward_amount = missing;
    purchase.cash = cash;
    if (item._price.reward_kind == e_RewardType::Gold)
        return DBSend_GetSwapCashForGold(missing, {purchase, &SeasonShopPurchase::Confirm});
    Clear_Mtrl_list();
    Add_Mtrl_List(item._price.reward_value, missing);
    DBSend_Get_BuyMtrl({purchase, &SeasonShopPurchase::Confirm}, 1, MaterialPrice::InCash);
}

void DBSend_SeasonShopBuy(int item, const Ref<Object>& icon)
{
    Send("buyseasonshop", {item}, {.ping = {ReturnTarget(icon)}});
}

void DBSend_BuyEventBW(int item, const Ref<Object>& icon)
{
    Send("buyeventbw", {item}, {.ping = {ReturnTarget(icon)}});
}

void DBCallBack_SeasonShopBuy(const Answer& answer)
{
    constexpr int bought = 1;
    const Answer& data = answer["data"];
    const Ref<Object> icon = TakeReturnTarget(answer).rt_Object;
    if (data[0].AsInt() != bought)
        return;
    const s_RewardItemData product = RewardOf(data[2]), price = RewardOf(data[3]);
    DeleteInvenItem(price);
    DropCurveSingleEnd(price);
    GetItemEffect(icon ? icon : GetHudRoot(), product);
    if (product.reward_kind == e_RewardType::Building)
        DBSend_GetUserInventory();
    DBSend_SeasonShopHistory(false);
}

} // namespace quillhaven
