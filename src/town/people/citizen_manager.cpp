/*
 * Works out what the building shop shows about residents: their grade, whether they can rise, and
 * the marks for news. It reads myAllVipList and the tables and changes neither.
 */
#include "town/people/citizen_manager.h"

#include "quests/levels/level_up_manager.h"
#include "town/people/visitor_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const s_VipGradeData& s_VipData::Grade() const
{
    // Grades count from 1 and the array from 0. Grade 0 is taken for 1 and gives entry 0; one
    // above the top gives the last.
    return vipInfoDataList.find(vip_index).grade_data[size_t(std::clamp(vip_grade, 1, s_VipInfoData::grades) - 1)];
}

bool s_VipData::CanBePromoted() const
{
    // Grade 0 has to be ruled out first, as Grade would answer with the up_count of grade 1.
    return vip_grade >= 1 && vip_grade < s_VipInfoData::grades && vip_get_count >= Grade().up_count;
}

VisitorMarks MarksOfVisitors(int castleLevel)
{
    const auto town = CitizenManager::Instance();
    const int level = UserDataManager::Instance()->UserLevel();
    const bool hasRoom = town->GetPlacedFieldCitizenCount() < LevelUpManager::Instance()->getMaxVipCapa(level);
    VisitorMarks marks;
    for (const s_VipData& visitor : town->myAllVipList)
    {
        const s_VipInfoData& kind = vipInfoDataList.find(visitor.vip_index);
        if (kind.event_type == 1)
            continue;
        // A mark stays set once one visitor has earned it.
        marks.isNew |= visitor.newState && kind.ui_ok != 0 && kind.castle_lv <= castleLevel && kind.user_lv <= level;
        marks.canRise |= visitor.CanBePromoted();
        marks.canMoveIn |= hasRoom && (visitor.vip_inven_type == 1 || visitor.vip_inven_type == 2);
    }
    return marks;
}

std::vector<s_VipData> CitizenManager::GetFieldCitizenListOnBuildingShop() const
{
    std::vector<s_VipData> visitors;
    for (const s_VipData& visitor : myAllVipList)
        if (const s_VipInfoData& kind = vipInfoDataList.find(visitor.vip_index); kind.ui_ok && kind.event_type == 0)
            visitors.push_back(visitor);
    return visitors;
}

} // namespace quillhaven
