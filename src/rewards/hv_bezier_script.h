// Carries a reward's icon to its counter on the HUD: first a hop towards the middle of the screen, then a wide curve.
// The icon ends there.
#pragma once

#include <functional>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"

namespace quillhaven
{

class HVBezierScript : public Component
{
public:
    static constexpr int withoutHop = 1;

    std::function<void()> BezierCurveStart, BezierCurveEnd;

    void StartBezierCurve(const Ref<Object>& inTown, e_RewardType, int curveType);
    void StartBezierCurve(vec3 start, e_RewardType, int curveType);

private:
    Sequence Fly(vec2 start, vec2 end, bool hops);
    Sequence Leg(vec2 start, vec2 middle, vec2 end, double time);
    vec2 ToCentre() const; // 1 or -1 each way
};

} // namespace quillhaven
