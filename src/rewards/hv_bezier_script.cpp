#include "rewards/hv_bezier_script.h"

#include <array>

#include "engine/camera.h"
#include "engine/spline.h"
#include "engine/world.h"
#include "rewards/reward_flights.h"

namespace quillhaven
{

const LayoutClasses bezierClass{classOf<HVBezierScript>};

void HVBezierScript::StartBezierCurve(const Ref<Object>& inTown, e_RewardType kind, int curveType)
{
    const vec3 seen = cameraOfLayer(inTown->layer)->worldToViewport(inTown->worldPosition());
    StartBezierCurve(cameraOfLayer(object().layer)->viewportToWorld(seen), kind, curveType);
}

void HVBezierScript::StartBezierCurve(vec3 start, e_RewardType kind, int curveType)
{
    if (BezierCurveStart)
        BezierCurveStart();
    object().setWorldPosition({vec2(start), 0});
    this->start(Fly(start, GetBezierCurveEndWorldPosition(kind), curveType != withoutHop));
}

Sequence HVBezierScript::Fly(vec2 start, vec2 end, bool hops)
{
    constexpr double hopTime = 0.2, restTime = 0.5, curveTime = 0.5;
    constexpr float hop = 0.2f, bend = 0.5f;
    if (hops)
    {
        const vec2 landing = start + ToCentre() * hop, top = (start + landing) / 2.f + vec2(0, 2 * hop);
        co_await Leg(start, top, landing, hopTime);
        co_await seconds(restTime);
    }
    const vec2 middle = vec2(object().worldPosition()) + ToCentre() * bend;
    co_await Leg(start, middle, end, curveTime); // turns back to where it came from
    if (BezierCurveEnd)
        BezierCurveEnd();
    object().destroy();
}

Sequence HVBezierScript::Leg(vec2 start, vec2 middle, vec2 end, double time)
{
    const std::array points{start, start, middle, end, end};
    for (double share = 0; share < 1;)
    {
        co_await nextFrame();
        share = std::min(1., share + Time::frame / time);
        object().setWorldPosition(vec3(splineAt(points, float(share)), 0));
    }
}

vec2 HVBezierScript::ToCentre() const
{
    const vec3 at = object().position();
    return {at.x < 0 ? 1 : -1, at.y < 0 ? 1 : -1};
}

} // namespace quillhaven
