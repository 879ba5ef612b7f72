// Shows the player what they have won.
// The feature itself is still to come.
#pragma once

#include <functional>
#include <vector>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_RewardItemData;

class UIPanelDGRewardScriptV2 : public Component
{
public:
    std::function<void()> PanelCloseCallback;

    void StartFBInterReward(const s_RewardItemData&) {}
    void StartLevelUpContentReward(const std::vector<s_RewardItemData>&) {}
    void SelectEventRewardItem(int /*selBoxIndex*/) {} // the player chooses this one
};

} // namespace quillhaven
