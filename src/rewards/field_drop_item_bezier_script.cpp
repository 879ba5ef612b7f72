#include "rewards/field_drop_item_bezier_script.h"

#include <array>

#include "engine/camera.h"
#include "engine/spline.h"
#include "rewards/reward_flights.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 ownCounter(0);

bool Moves(e_RewardType counter)
{
    return counter == e_RewardType::Gold || counter == e_RewardType::Cash || counter == e_RewardType::SocialPoint;
}

} // namespace

void FieldDropItemBezierScript::StartFieldDropItemBezierScript(const Ref<Object>& inTown, e_RewardType kind, vec3 end,
                                                               bool dailyBonusReward)
{
    const auto camera = inTown ? cameraOfLayer(inTown->layer) : nullptr, uiCamera = cameraOfLayer(object().layer);
    if (!camera || !uiCamera)
        return object().destroy();
    const vec3 seen = camera->worldToViewport(inTown->worldPosition());
    StartFieldDropItemBezierScript(uiCamera->viewportToWorld(seen), kind, end, dailyBonusReward);
}

void FieldDropItemBezierScript::StartFieldDropItemBezierScript(vec3 start, e_RewardType kind, vec3 end,
                                                               bool dailyBonusReward)
{
    followed = !dailyBonusReward && Moves(kind) ? kind : e_RewardType::None;
    Begin(start, end == ownCounter ? GetBezierCurveEndWorldPosition(kind) : end, 0.2f);
}

void FieldDropItemBezierScript::StartRewardItemUiBezierScript(vec3 start, vec3 end)
{
    Begin(start, end, 0.4f);
}

void FieldDropItemBezierScript::Begin(vec3 start, vec3 end, float rise)
{
    object().setWorldPosition({vec2(start), 0});
    if (BezierCurveStart)
        BezierCurveStart();
    startPosition = start;
    targetPosition = end;
    bezierPosition = startPosition + vec2(0.1f * glm::sign(end.x - start.x), rise);
    this->start(Fly());
}

Sequence FieldDropItemBezierScript::Fly()
{
    constexpr double flightTime = 1.43;
    for (double share = 0; share < 1; share += Time::frame / flightTime)
    {
        Aim();
        object().setWorldPosition(vec3(Interp(float(share)), 0));
        co_await nextFrame();
    }
    if (BezierCurveEnd)
        BezierCurveEnd();
    object().destroy();
}

void FieldDropItemBezierScript::Aim()
{
    if (followed != e_RewardType::None && UiManager::Instance()->ActivePanelCount() == 0)
        targetPosition = GetBezierCurveEndWorldPosition(followed);
}

// Start and end count twice.
vec2 FieldDropItemBezierScript::Interp(float t) const
{
    return splineAt(std::array{startPosition, startPosition, bezierPosition, targetPosition, targetPosition}, t);
}

} // namespace quillhaven
