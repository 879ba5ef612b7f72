#include "town/units/field_unit.h"

#include <algorithm>

#include "buildings/castle/castle_skins.h"
#include "core/game_time_manager.h"
#include "engine/world.h"
#include "quests/quest_tables.h"
#include "town/views/field_unit_object.h"

namespace quillhaven
{

const s_UpgradeData& FieldUnitData_L::_upgrade_DB() const
{
    return _unit_DB().upgrading == 1 ? UpgradeDataByIndexLevel(unit_index, level) : upgradeAllData.none();
}

int FieldUnitData_L::upgrade_reward_value() const
{
    return unit_type == FIELD_HOUSE || IsFactory(unit_type) ? _upgrade_DB().upgrade_reward_amount : 0;
}

std::array<const s_Material*, FieldUnit::slotCount> FieldUnitData_L::pMtrlDropData() const
{
    std::array<const s_Material*, slotCount> slots;
    std::ranges::transform(pMtrlData, slots.begin(), [](const s_Material& slot) { return &slot; });
    std::ranges::stable_sort(slots, {}, [](const s_Material* slot) {
        return slot->material_index > 0 ? slot->MtrlTimeSpan() : Duration(24h); // empty ones come last
    });
    return slots;
}

Duration FieldUnitData_S::timeSpan() const
{
    return CompletTime - GameTimeManager::Instance()->g_ServerTime;
}

void FieldUnitData_L::HeroReturned()
{
    constexpr double rest = 3;
    if (!std::exchange(cur_hero_in_house, true))
        next_Create_Time = Time::game + rest;
}

void FieldUnit::resetProduct()
{
    if (pro_state >= PRODUCT_STATE_START && pro_state <= BUILDING_STATE_COMPLET_TOUCH)
        return;
    pro_state = PRODUCT_STATE_START;
    if (unit_type != FIELD_FACTORY_AUTO)
        return;
    CompletTime = GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(_unit_DB().task_time);
    if (const auto behaviour = cur_Prefab ? cur_Prefab->get<FieldUnitObject>() : nullptr)
        behaviour->AutoTaskTimer();
}

void FieldUnit::ProductReActive()
{
    if (const auto behaviour = cur_Prefab ? cur_Prefab->get<FieldUnitObject>() : nullptr)
        behaviour->ProductTimerStart();
}

void FieldUnit::MasteryAllStepConvertByLevel()
{
    if (!IsFactory(unit_type))
        return;
    const auto& grades = masteryDataAllData.find(unit_index).masteryNeedMtrlGradeDataList;
    int left = masteryStep;
    for (masteryLevel = 0; masteryLevel < int(grades.size()); ++masteryLevel)
    {
        const int steps = int(grades[size_t(masteryLevel)].masteryNeedMtrlStepDataList.size());
        if (left < steps)
        {
            masteryDetailStep = left + 1;
            return;
        }
        left -= steps;
    }
}

void FieldUnit::Wear(const FieldCastleSkinData_DB* skin)
{
    const bool isForIt = skin && !skin->ModelFor(unit_type).empty();
    CastleSkinData = isForIt ? std::make_shared<FieldCastleSkinData_DB>(*skin) : nullptr;
}

} // namespace quillhaven
