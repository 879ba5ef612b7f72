#include "user/user_data_manager.h"

#include "core/game_time_manager.h"
#include "engine/preferences.h"
#include "net/check_value.h"

namespace quillhaven
{

void UserDataManager::InitUserData()
{
    cur_UserData.init();
    cur_UserData.level = 1;
    cur_UserData.current_map = 1;
    cur_UserData.have_map_count = 1;
    cur_UserData.have_Hero_slot_count = 10;
    cur_UserData.have_Weapon_slot_count = 10;
    cur_UserData.have_PowerItem_slot_count = 10;
    qh_LUD.nickname.clear();
}

void UserDataManager::InitSlotData()
{
    IsChangeUserHeroList() = IsChangeUserWeaponList() = IsChangeUserPowerItemList() = IsChangeUserGradeList() = false;
    UseHeroPanelType() = 0;
}

std::string UserDataManager::Session_Key() const
{
    return preferences().text("Session_Key");
}

void UserDataManager::SetSession_Key(std::string_view key)
{
    preferences().set("Session_Key", key);
}

int UserDataManager::GetDurationTimeFromCreateCharDate() const
{
    if (!CreateCharDate.isSet())
        return 0;
    const Duration age = GameTimeManager::Instance()->g_ServerTime - CreateCharDate;
    return std::max(1, int(age.wholeSeconds() / 60));
}

void UserDataManager::CVC_make()
{
    cvc_sub = FirstCheckNumber(UserGuid());
}

std::string UserDataManager::GetData()
{
    return cvc_mst + std::to_string(GetCVC());
}

int UserDataManager::GetCVC()
{
    return std::exchange(cvc_sub, NextCheckNumber(cvc_sub));
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::UserDataManager>();
