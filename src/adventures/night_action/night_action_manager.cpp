#include "adventures/night_action/night_action_manager.h"

#include "engine/random.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void NightActionManager::ClearNightActionList()
{
    nightActionAllData.clear();
    nightActionRewardAllData.clear();
}

s_NightActionData NightActionManager::GetNightActionAllDataByNightActionIndex(int index) const
{
    s_NightActionData action = nightActionAllData.find(index);
    if (action.night_action_index != 0)
        action.nightActionRewardData = GetNightActionRewardAllData(action.night_action_type);
    return action;
}

const s_NightActionRewardData& NightActionManager::GetNightActionRewardAllData(int actionType) const
{
    for (const s_NightActionRewardData* reward :
         nightActionRewardAllData.findAll(UserDataManager::Instance()->UserLevel()))
        if (reward->night_action_type == actionType)
            return *reward;
    return nightActionRewardAllData.none();
}

int NightActionManager::GetNightActionPlayIndex(int playerLevel) const
{
    std::vector<int> actions;
    for (const s_NightActionData& action : nightActionAllData)
        if (action.night_action_level <= playerLevel)
            actions.push_back(action.night_action_index);
    return actions.empty() ? 0 : actions[randomInt(0, int(actions.size()))];
}

} // namespace quillhaven
