#include <algorithm>

#include "town/inhabitants/citizen_manager.h"
#include "town/inhabitants/visitor_tables.h"

namespace quillhaven
{

namespace
{

const s_VipData nobody;

template <class Key>
const s_VipData& Find(const std::vector<s_VipData>& residents, Key s_VipData::*field, Key key)
{
    const auto found = std::ranges::find(residents, key, field);
    return found == residents.end() ? nobody : *found;
}

} // namespace

const s_VipData& CitizenManager::GetVipData(int64_t resident) const
{
    return Find(myAllVipList, &s_VipData::vip_guid, resident);
}

const s_VipData& CitizenManager::GetVipDataByIndex(int kind) const
{
    return Find(myAllVipList, &s_VipData::vip_index, kind);
}

s_VipData* CitizenManager::FindResident(int64_t resident)
{
    const auto found = std::ranges::find(myAllVipList, resident, &s_VipData::vip_guid);
    return found == myAllVipList.end() ? nullptr : &*found;
}

int CitizenManager::GetPlacedFieldCitizenCount() const
{
    return 0;
}

int CitizenManager::GetRequestedVipCount() const
{
    return int(std::ranges::count_if(myAllVipList, [](const s_VipData& resident) {
        return resident.vip_inven_type == OnField && resident.vipAskData.state > RequestState::None &&
               !resident.event_vip;
    }));
}

bool CitizenManager::UpdateRequestState(int64_t resident, RequestState state, bool isEvent)
{
    s_VipData* found = FindResident(resident);
    if (!found)
        return false;
    found->vipAskData.state = state;
    found->event_vip = isEvent;
    return true;
}

void CitizenManager::UpdateVipAskData(int64_t resident, const s_VipAskData& request)
{
    if (s_VipData* found = FindResident(resident))
        found->vipAskData = request;
}

bool CitizenManager::ClearVipAskData(int64_t resident)
{
    s_VipData* found = FindResident(resident);
    if (found)
        found->vipAskData = {};
    return found != nullptr;
}

void CitizenManager::RenewVipListAll(const std::vector<s_VipData>&)
{}

void CitizenManager::UpdateVipData(const s_VipData&)
{}

void CitizenManager::MakeVip(bool)
{}

Ref<Object> CitizenManager::CreateFieldSubVip(const s_VipAniData&, vec3)
{
    return {};
}

Ref<Object> CitizenManager::GetVipGroup()
{
    return {};
}

void CitizenManager::BuyPeopleCallBack(int64_t, Instant, Instant)
{}

void CitizenManager::UpgradePeopleCallBack(int64_t, int, int)
{}

void CitizenManager::UpdatePeopleCallBack(int64_t, int, bool)
{}

void CitizenManager::UpdateMtrlPeopleReward(int64_t, bool, Instant)
{}

void CitizenManager::UpdatePeopleTimeTask(int64_t, Instant)
{}

void CitizenManager::StopAllVipGroup()
{}

void CitizenManager::DeleteAllVipGroup()
{}

void CitizenManager::VipPeopleRemoveSpeechBubble()
{}

} // namespace quillhaven
