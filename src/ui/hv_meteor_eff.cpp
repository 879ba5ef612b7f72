/*
 * Flies an effect to a place in one timed sequence: a start effect, a moving one, a burst, then
 * the callback and its own removal. Both ways to start end in EffMove, which reads the callback
 * last, so it may be set after the start.
 */
#include "ui/hv_meteor_eff.h"

#include "engine/camera.h"
#include "engine/layout.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

const LayoutClasses meteorEffClass{classOf<HVMeteorEff>};

void HVMeteorEff::describe(Class<HVMeteorEff> c)
{
    c.fields<&HVMeteorEff::effStartObj, &HVMeteorEff::effMoveObj, &HVMeteorEff::effEndObj>();
}

void HVMeteorEff::StartHVMeteorUiMove(vec3 start, vec3 end, float time)
{
    object().setWorldPosition(start);
    this->start(EffMove(end, time));
}

void HVMeteorEff::StartHVMeteorFieldMove(vec3 startInTown, vec3 end, float time)
{
    // The place is carried over by where it appears on the screen, from the main camera to that of
    // this object's layer. Taking z from the end keeps the flight at one depth.
    const vec3 seen = mainCamera()->worldToViewport(startInTown);
    const vec3 start = cameraOfLayer(object().layer)->viewportToWorld(seen);
    StartHVMeteorUiMove({vec2(start), end.z}, end, time);
}

Sequence HVMeteorEff::EffMove(vec3 endPosition, float moveTime)
{
    constexpr double bursting = 0.5;
    Add(effStartObj);
    if (const auto flying = Add(effMoveObj))
    {
        PositionTween::begin(*flying, moveTime, endPosition, true);
        flying->destroyAfter(moveTime);
    }
    // The waits run even if an effect is missing: a flight of 0.5 seconds calls back after 1.0.
    co_await seconds(moveTime);
    if (const auto burst = Add(effEndObj))
        burst->setWorldPosition(endPosition);
    co_await seconds(bursting);
    if (MoveEndCallback)
        MoveEndCallback();
    object().destroy();
}

Ref<Object> HVMeteorEff::Add(const std::string& effect)
{
    return effect.empty() ? nullptr : addChild(object(), effect);
}

} // namespace quillhaven
