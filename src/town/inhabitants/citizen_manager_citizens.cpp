#include <algorithm>

#include "data/reward_item.h"
#include "town/inhabitants/citizen_manager.h"

namespace quillhaven
{

void CitizenManager::InstanceCitizenObjects()
{
    create_FirstCitizenSetting = true;
}

void CitizenManager::ClearCitizenObjects()
{}

void CitizenManager::MakeDirectCitizen(e_CitizenType, int, int, bool, int)
{}

Ref<Object> CitizenManager::GetCitizenGroup()
{
    const Ref<Object> group = world().find("CitizenGroup");
    return group ? group : Ref<Object>(world().create("CitizenGroup"));
}

vec3 CitizenManager::Find_Start_FiedUnit() const
{
    return vec3(0);
}

std::string CitizenManager::GetNpcMentByLevel() const
{
    return {};
}

void CitizenManager::SetVisibleMyNpc(bool)
{}

void CitizenManager::ReloadMyUserChar()
{}

void CitizenManager::SetMyNpcSkillReward(int)
{}

void CitizenManager::MakeFieldUserChar()
{}

void CitizenManager::ChangeAniFieldUserChar(int)
{}

void CitizenManager::VisibleFieldUserChar(bool)
{}

void CitizenManager::CustomSkillReward(const Ref<Object>&, const std::vector<s_RewardItemData>&)
{}

bool CitizenManager::HaveAGoal(vec3 place) const
{
    constexpr float near = 2;
    return std::ranges::any_of(vipGoalPosList,
                               [place](const s_VipPos& goal) { return distance(goal.vipPos, place) < near; });
}

void CitizenManager::AddGoalPos(const s_VipPos& goal)
{
    vipGoalPosList.push_back(goal);
}

void CitizenManager::SubGoalPos(int64_t owner)
{
    std::erase_if(vipGoalPosList, [owner](const s_VipPos& goal) { return goal.vipGuid == owner; });
}

} // namespace quillhaven
