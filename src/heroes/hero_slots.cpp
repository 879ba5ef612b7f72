#include "heroes/hero_slots.h"

#include "data/game_data_manager.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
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

bool FindRoomForHeroes(int newcomers, std::function<void()> leave)
{
    constexpr int noRoomForHeroes = 400, makeRoom = 865;
    if (newcomers == 0 || EmptyHeroSlot() >= newcomers)
        return true;
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->HVPopupSetMainAndBtnText(Text(noRoomForHeroes), Text(makeRoom));
    popup->OkBtnCallback = [leave = std::move(leave)] {
        leave();
        OpenScreen<UIPanelTrainingMainScript>()->ShowHeroAllTab(true);
    };
    return false;
}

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
