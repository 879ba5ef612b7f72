#include "dungeon/stamina_requests.h"

#include "data/game_data_manager.h"
#include "dungeon/screens/ui_panel_health_store.h"
#include "dungeon/stamina.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_Get_BuyStamina(int offer)
{
    Send("buystamina", {offer}, {.ping = {offer}});
}

namespace
{

void TellOffers(const Answer& data)
{
    auto& offers = My<s_HealthShopData>().mtrlPriceList;
    offers.clear();
    for (size_t i = 0; i < 3; ++i)
        offers.push_back({int(i), int(data[i][2].AsInt()), int(data[3][i].AsInt())});
    if (const auto store = FindOpenScreen<UIPanelHealthStore>())
        store->ShowHealthItem();
}

void TakeBought(size_t offer, int64_t price)
{
    const auto user = UserDataManager::Instance();
    const s_RewardItemData stamina{.reward_kind = e_RewardType::Stamina,
                                   .reward_value = -1,
                                   .reward_amount = My<s_HealthShopData>().mtrlPriceList.at(offer).mtrlAmount};
    user->SpendCash(price);
    My<StaminaGauge>().SetHealthItemBuyInfo(offer, 1);
    AddInvenItem(stamina, {.IsNetLock = true});
    if (const auto popup = FindOpenScreen<UIPanelHealthStorePopup>())
        popup->ServerCallback(stamina);
}

void DBCallBack_Get_BuyStamina(const Answer& answer)
{
    const int offer = int(answer["pong"][1].AsInt());
    if (offer == allStaminaOffers)
        TellOffers(answer["data"]);
    else
        TakeBought(size_t(offer), answer["data"][0].AsInt());
}

} // namespace

const ServerModes staminaModes{{"buystamina", Script::Dungeon, DBCallBack_Get_BuyStamina}};

} // namespace quillhaven
