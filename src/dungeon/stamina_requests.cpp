/*
 * "buystamina" serves two ends: with -1 it fetches the offers, with an offer's number it buys that
 * one. The number sent as ping is read back from the answer's pong, and the callback picks the
 * case by it. The offers have to be fetched before one is bought, because the amount bought is
 * looked up in the stored list.
 */
#include "dungeon/stamina_requests.h"

#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int allOffers = -1; // only asks what they are

void TellOffers(const Answer& data)
{
    auto& offers = My<s_HealthShopData>().mtrlPriceList;
    // Without this, a second answer would append three more.
    offers.clear();
    for (size_t i = 0; i < 3; ++i)
        offers.push_back({int(i), Number(data[i][2]), Number(data[3][i])});
}

int OfferOf(const Answer& answer)
{
    return Number(answer["pong"][2]);
}

s_RewardItemData StaminaIn(const Answer& answer)
{
    // The lookup with at() throws while the list is still empty.
    return {.reward_kind = e_RewardType::Stamina,
            .reward_value = -1,
            .reward_amount = My<s_HealthShopData>().mtrlPriceList.at(size_t(OfferOf(answer))).mtrlAmount};
}

void DBCallBack_Get_BuyStamina(const Answer& answer)
{
    if (OfferOf(answer) == allOffers)
        return TellOffers(answer["data"]);
    UserDataManager::Instance()->SpendCash(answer["data"][0].AsInt());
    My<StaminaGauge>().SetHealthItemBuyInfo(size_t(OfferOf(answer)), 1);
    AddInvenItem(StaminaIn(answer), {.IsNetLock = true});
}

} // namespace

const ServerModes staminaModes{{"buystamina", Script::Dungeon, DBCallBack_Get_BuyStamina, {.target = {1}}}};

PendingAnswer DBSend_GetStaminaOffers()
{
    return Send("buystamina", {allOffers}, {.ping = {allOffers}});
}

Pending<s_RewardItemData> DBSend_Get_BuyStamina(int offer)
{
    return {Send("buystamina", {offer}, {.ping = {offer}}), StaminaIn};
}

} // namespace quillhaven
