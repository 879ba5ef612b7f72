#include "heroes/hero_slots.h"

#include "data/game_data_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int TimesBought(int slots, int atFirst)
{
    const int atOnce = GameDataManager::Instance()->slot_expansion_qty;
    return atOnce == 0 ? 0 : (slots - atFirst) / atOnce;
}

int RisingPrice(int timesBought)
{
    const auto data = GameDataManager::Instance();
    return data->cash_init_cost + timesBought * data->cash_cost;
}

} // namespace

int HeroSlotPrice()
{
    return RisingPrice(
        TimesBought(UserDataManager::Instance()->Have_HeroSlot(), GameDataManager::Instance()->heroslot_init_qty));
}

int WeaponSlotPrice()
{
    return RisingPrice(
        TimesBought(UserDataManager::Instance()->Have_WeaponSlot(), GameDataManager::Instance()->eqipslot_init_qty));
}

int PowerItemSlotPrice()
{
    const auto data = GameDataManager::Instance();
    return TimesBought(UserDataManager::Instance()->Have_PowerItemSlot(), data->eqipslot_init_qty) *
           data->cash_init_cost;
}

} // namespace quillhaven
