#include "shops/season_shop_requests.h"

#include <algorithm>

#include "core/new_day.h"
#include "core/town_news.h"
#include "engine/classes.h"
#include "engine/world.h"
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

void TakeBought(const s_SeasonShopData& item, const Answer& data, const Ref<Object>& icon)
{
    constexpr int isBought = 1;
    if (!data.empty() && data[0].AsInt() != isBought)
        return;
    DeleteInvenItem(item._price);
    DropCurveSingleEnd(item._price);
    GetItemEffect(icon ? icon : GetHudRoot(), item._product);
    if (item._product.reward_kind == e_RewardType::Building)
        DBSend_GetUserInventory();
    DBSend_SeasonShopHistory(false);
}

void DBCallBack_SeasonShopHistory(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    auto& bought = QuestManager::Instance()->_SeasonShopServerList;
    bought.clear();
    for (const Answer& row : data[1])
        bought.push_back({._index = Number(row[0]),
                          ._buyTIme = readInstant(row[1].AsText()),
                          ._buyCount = Number(row[2]),
                          ._type = Number(row[3])});
    const bool isLoading = answer["pong"][1].AsInt() != 0;
    if (const auto shop = FindOpenScreen<UIPanelSeasonShop>(); shop && !isLoading)
        shop->Refresh();
}

} // namespace

const ServerModes seasonShopModes{
    {"buyseasonshop", Script::TimeAttack},
    {"buyeventbw", Script::Eventbw}, // of the event's own tab
    {"seasonshophistory", Script::TimeAttack, DBCallBack_SeasonShopHistory},
};

const NewDays newSeason{{[] { return Send("seasonshophistory", {}, {.ping = {0}, .netLock = false}); }}};
const TownOpenings seasonShopOpens{{[] { DBSend_SeasonShopHistory(true); }, TownOf::Player}};

void DBSend_SeasonShopHistory(bool load)
{
    Send("seasonshophistory", {}, {.ping = {int(load)}});
}

int TimesBoughtInSeasonShop(int item)
{
    const auto& bought = QuestManager::Instance()->_SeasonShopServerList;
    const auto found = std::ranges::find(bought, item, &s_SeasonShopServer::_index);
    return found != bought.end() ? found->_buyCount : 0;
}

void BuySeasonShopItem(const s_SeasonShopData& item, const Ref<Object>& icon)
{
    const char* mode = item._category == e_SeasonShopType::D ? "buyeventbw" : "buyseasonshop";
    Send(mode, {item._index}).Then([=](const Answer& answer) { TakeBought(item, answer["data"], icon); });
}

void BuySeasonShopItem(const s_SeasonShopData& item, const Ref<Object>& icon, int missing, int cash)
{
    const auto buy = [=] {
        s_RewardItemData rest = item._price;
        rest.reward_amount = missing;
        AddInvenItem(rest);
        UserDataManager::Instance()->SpendCash(cash);
        BuySeasonShopItem(item, icon);
    };
    if (item._price.reward_kind == e_RewardType::Gold)
    {
        DBSend_GetSwapCashForGold(missing).Then(buy);
        return;
    }
    Clear_Mtrl_list();
    Add_Mtrl_List(item._price.reward_value, missing);
    DBSend_Get_BuyMtrl(1, MaterialPrice::InCash).Then(buy);
}

} // namespace quillhaven
