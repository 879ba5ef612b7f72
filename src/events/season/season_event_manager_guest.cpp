// The guest who comes with a season: what they wish for at each step, how they thank for it, and how they come and
// rise.
#include <algorithm>

#include "core/state_manager.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/visitor_tables.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

s_SeasonEvent_ProductInfo SeasonEventManager::GetCurrentSeasonEventProductInfo() const
{
    const auto& products = CurrentSeasonEventData.productData;
    const auto product = products.find(CurrentEventStep);
    return IsActiveSeasonEvent() && product != products.end() ? product->second : s_SeasonEvent_ProductInfo();
}

const s_SeasonEvent_StepRewardItemInfo* SeasonEventManager::GetCurrentEventStepItemInfo(const s_VipData& guest) const
{
    const s_SeasonEvent_UIInfo* look = GetCurrentSeasonEventUIInfo();
    if (!look || !look->stepItemInfo.contains(CurrentEventStep))
        return nullptr;
    const auto& items = look->stepItemInfo.at(CurrentEventStep);
    const auto item =
        std::ranges::find_if(items, [&](const auto& one) { return one.stepCount >= guest.vip_get_count; });
    return item != items.end() ? &*item : nullptr;
}

std::vector<s_RewardItemData> SeasonEventManager::ThanksOf(const s_VipData& guest) const
{
    constexpr int firstRanked = 2;
    std::vector<s_RewardItemData> thanks;
    const auto add = [&thanks](e_RewardType kind, const std::string& picture) {
        thanks.push_back({.reward_kind = kind, .reward_amount = 1, .reward_img = picture});
    };
    if (guest.vip_grade < s_VipInfoData::grades)
        add(e_RewardType::SeasonEventItem, "guest_heart");
    if (const auto* item = GetCurrentEventStepItemInfo(guest))
        add(e_RewardType::SeasonEventItem, item->imageName);
    if (const auto* look = GetCurrentSeasonEventUIInfo(); look && guest.vip_grade >= firstRanked)
        add(e_RewardType::SeasonEventRankPoint, look->rankPointImg);
    return thanks;
}

// --- Their way into the town

void SeasonEventManager::CreateSeasonEventFieldChar(int64_t resident)
{
    if (IsOwnTown())
        restart(guestComes, WelcomeGuest(resident));
    else
        WaitCreateLevelUp = true;
}

Sequence SeasonEventManager::WelcomeGuest(int64_t resident)
{
    const auto isLoaded = [] { return !StateManager::Instance()->activeLoading; };
    co_await until(isLoaded);
    const auto people = CitizenManager::Instance();
    const s_VipData guest = people->GetVipData(resident);
    if (guest.vip_guid == 0)
        co_return;
    if (!IsActiveSeasonEvent())
        people->UpdatePeopleCallBack(resident, Resting, true);
    else if (guest.vip_inven_type != OnField)
        DBSend_UpdatePeople(resident, OnField);
    else
        people->MakeVip(false);
    UpdateSeasonEventStep(guest); // the game may have ended before they rose
}

void SeasonEventManager::UpdateSeasonEventStep(const s_VipData& guest)
{
    if (!IsActiveSeasonEvent() || guest.vip_index != CurrentSeasonEventData.fieldCharacter)
        return;
    if (guest.vip_grade < s_VipInfoData::grades && guest.vip_get_count >= guest.Grade().up_count)
        DBSend_UpgradePeople(guest.vip_guid, guest.vip_index);
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
}

} // namespace quillhaven
