// Carries its object to a counter of the HUD, along a curve that leaves upwards. The object ends there.
#pragma once

#include <functional>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldDropItemBezierScript : public Component
{
public:
    std::function<void()> BezierCurveStart, BezierCurveEnd;

    // From a thing in the town, or from a place in the UI. No end means the counter of that kind; what flies to a
    // counter follows it when it moves. The object ends at once when no camera sees the start.
    void StartFieldDropItemBezierScript(const Ref<Object>& inTown, e_RewardType, vec3 end, bool dailyBonusReward);
    void StartFieldDropItemBezierScript(vec3 start, e_RewardType, vec3 end, bool dailyBonusReward);
    // From place to place, higher over the start.
    void StartRewardItemUiBezierScript(vec3 start, vec3 end);

private:
    void Begin(vec3 start, vec3 end, float rise);
    Sequence Fly();
    void Aim();
    vec2 Interp(float t) const;

    vec2 startPosition{0}, bezierPosition{0}, targetPosition{0};
    e_RewardType followed = e_RewardType::None; // whose counter it follows
};

} // namespace quillhaven
