// What happens in the town at night.
// The feature itself is still to come.
#pragma once

#include "adventures/night_action/night_action_tables.h"
#include "core/singletons.h"

namespace quillhaven
{

class NightActionManager : public HVSingleton<NightActionManager>
{
public:
    void ClearNightActionList();

    // The first ones; none are rows of zeros. Rewards are those for the player's level.
    s_NightActionData GetNightActionAllDataByNightActionIndex(int index) const;
    const s_NightActionRewardData& GetNightActionRewardAllData(int actionType) const;
    int GetNightActionPlayIndex(int playerLevel) const; // one that the level allows, by chance; 0: none
};

} // namespace quillhaven
