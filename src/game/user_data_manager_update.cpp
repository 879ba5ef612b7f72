// What goes on by itself in the player's state: stamina, deliveries, and questions that features ask now and then.
#include "core/state_manager.h"
#include "dungeon/stamina.h"
#include "heroes/book/hero_collection.h"
#include "production/storehouse/inventory.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "social/friends/invitation.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void UserDataManager::on_start()
{
    for (const int map : {1, 2, 3})
        InsertMapInven(map, 1);
}

void UserDataManager::on_update()
{
    const auto state = StateManager::Instance();
    if (state->activeChangeScene)
        return;
    My<StaminaGauge>().Count();
    CountDeliveries();
    if (state->GetLevel_2_State() != L2_PLAY_FIELD_GAME || state->activeLoading)
        return;
    if (HeroBook& book = My<HeroBook>();
        IsOwnTown() && std::exchange(book.isUpdate_HeroCollection, false) && book.myHeroCollectState == CHECK_IDLE)
    {
        book.myHeroCollectState = CHECK_ASKS;
        StartHeroCollectTimer();
    }
    OfferHouses& houses = My<OfferHouses>();
    for (size_t house = 0; house < houses.curADUnitStateArr.size(); ++house)
        if (std::exchange(houses.isUpdate_ADUnitCoolTimeArr[house], false) &&
            houses.curADUnitStateArr[house] != CHECK_IDLE)
            StartADUnitCoolTimer(int(house));
    InviteInfo& invitations = My<InviteInfo>();
    if (std::exchange(invitations.isUpdate_InviteInfo, false) && invitations.curInviteState > InviteInfo::Idle)
        StartInviteInfo();
}

void UserDataManager::CountDeliveries()
{
    Deliveries& carriers = My<Deliveries>();
    const auto arrives = [](float& passed, float end) {
        const bool isThere = passed > end;
        passed = std::min(passed, end);
        return isThere;
    };
    const float frame = float(Time::frame);
    if (carriers.isShipping_DragonStore)
        carriers.isShipping_DragonStore = !arrives(carriers.shippong_CheckTime += frame, carriers.shippong_EndTime);
    if (carriers.isShipping_WhaleStore)
    {
        const int wait = FieldUnitManager::Instance()->_whaleShopProduct_DB.whaleDeliveryWaitTime;
        const Duration left = My<OrderBoards>().whaleDeliveryWaitTimeSpan;
        carriers.shippong_WhaleCheckTime = float(wait - left.totalSeconds());
        carriers.isShipping_WhaleStore = !arrives(carriers.shippong_WhaleCheckTime, carriers.shippong_WhaleEndTime);
    }
    for (size_t shop = 0; shop < carriers.isShipping_ElephantStore.size(); ++shop)
        if (carriers.isShipping_ElephantStore[shop] &&
            arrives(carriers.shippong_ElephantCheckTime[shop] += frame, carriers.shippong_ElephantEndTime[shop]))
        {
            carriers.isShipping_ElephantStore[shop] = false;
            NoticeItemCheck();
        }
}

} // namespace quillhaven
