// Rewards fly from where they were earned to the place on the HUD where the player will find them.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldDropItemPrefab;

Ref<Object> HudCounter(e_RewardType);              // what counts or keeps it; none while the HUD lacks it
bool FliesToHud(e_RewardType);                     // heroes and stars of the wheel don't, nor what has no counter there
vec3 GetBezierCurveEndWorldPosition(e_RewardType); // where that is; zeros for none

// Credited at once; the HUD counts up when the icon lands.
void GetItemEffect(const Ref<Object>& startObj, const s_RewardItemData&);
void GetItemEffect(const Ref<Object>& startObj, const s_RewardItemData&, bool isUiTarget, vec3 endPos);

// The same for what was credited already.
Ref<FieldDropItemPrefab> FlyReward(const Ref<Object>& startObj, const s_RewardItemData&, bool isUiTarget = false,
                                   vec3 endPos = vec3(0));

void DropCurveSingleEnd(const s_RewardItemData&); // it has landed: the HUD counts it
bool AreRewardsFlying();

// These were credited already. A package goes into the mailbox, one thing after the other; of a time attack's rewards
// the first one flies, to the storehouse.
void PackageItemInsert(const std::vector<s_RewardItemData>&);
void TimeAttackItemInsert(const std::vector<s_RewardItemData>&);

} // namespace quillhaven
