#include "user/user_data_manager.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "heroes/hero_collection.h"
#include "net/check_value.h"
#include "shops/delivery_marks.h"
#include "social/market/social_market_manager.h"
#include "social/market/social_shop_manager.h"
#include "town/map/field_unit_manager.h"
#include "user/inventory.h"

namespace quillhaven
{

void UserDataManager::on_start()
{
    for (const int map : {1, 2, 3})
        InsertMapInven(map, 1);
}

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
    isLoadMyHero = false;
    mapMarketInfo = {};
    GuestBookInfo = {};
    GuestBookBlockList.clear();
}

void UserDataManager::InitSlotData()
{
    IsChangeUserHeroList() = IsChangeUserWeaponList() = IsChangeUserPowerItemList() = IsChangeUserGradeList() = false;
    Have_PowerItemSlot() = 10;
    UseHeroPanelType() = 0;
}

void UserDataManager::on_update()
{
    const auto state = StateManager::Instance();
    if (state->activeChangeScene)
        return;
    CountStamina();
    CountDeliveries();
    if (std::exchange(isUpdate_HeroCollection, false) && myHeroCollectState == CHECK_IDLE)
    {
        myHeroCollectState = CHECK_ASKS;
        StartHeroCollectTimer();
    }
    if (state->GetLevel_2_State() != L2_PLAY_FIELD_GAME || state->activeLoading)
        return;
    for (size_t house = 0; house < curADUnitStateArr.size(); ++house)
        if (std::exchange(isUpdate_ADUnitCoolTimeArr[house], false) && curADUnitStateArr[house] != CHECK_IDLE)
            StartADUnitCoolTimer(int(house));
    if (std::exchange(isUpdate_InviteInfo, false) && curInviteState > Idle)
        StartInviteInfo();
}

void UserDataManager::CountDeliveries()
{
    const auto arrives = [](float& passed, float end) {
        const bool isThere = passed > end;
        passed = std::min(passed, end);
        return isThere;
    };
    const float frame = float(Time::frame);
    if (isShipping_DragonStore)
        isShipping_DragonStore = !arrives(shippong_CheckTime += frame, shippong_EndTime);
    if (isShipping_WhaleStore)
    {
        const int wait = FieldUnitManager::Instance()->_whaleShopProduct_DB.whaleDeliveryWaitTime;
        const Duration left = SocialShopManager::Instance()->whaleDeliveryWaitTimeSpan;
        shippong_WhaleCheckTime = float(wait - left.totalSeconds());
        isShipping_WhaleStore = !arrives(shippong_WhaleCheckTime, shippong_WhaleEndTime);
    }
    for (size_t shop = 0; shop < isShipping_ElephantStore.size(); ++shop)
        if (isShipping_ElephantStore[shop] &&
            arrives(shippong_ElephantCheckTime[shop] += frame, shippong_ElephantEndTime[shop]))
        {
            isShipping_ElephantStore[shop] = false;
            NoticeItemCheck();
        }
}

int UserDataManager::GetDurationTimeFromCreateCharDate() const
{
    if (!CreateCharDate.isSet())
        return 0;
    const Duration age = GameTimeManager::Instance()->g_ServerTime - CreateCharDate;
    return std::max(1, int(age.wholeSeconds() / 60));
}

void UserDataManager::SetUserMarketMapAlramAllData(std::vector<s_UserMarketMapAlramData> alarms)
{
    userMarketMapAlramAllData = std::move(alarms);
    SocialMarketManager::Instance()->MainAlramCheck(false);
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
