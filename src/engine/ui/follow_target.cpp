#include "engine/ui/follow_target.h"

namespace engine
{

void UIFollowTargetGapPosition::on_start()
{
    if (!target && !destroyWithTarget)
        setEnabled(false);
}

void UIFollowTargetGapPosition::on_late_update()
{
    if (!target)
        return object().destroy();
    if (!gameCamera)
        gameCamera = cameraOfLayer(target->layer);
    if (!uiCamera)
        uiCamera = cameraOfLayer(object().layer);
    if (!gameCamera || !uiCamera)
        return;
    const vec3 seen = gameCamera->worldToViewport(target->worldPosition() + targetGapPos);
    const bool visible =
        (gameCamera->orthographic || seen.z > 0) && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1;
    if (visible || disableIfInvisible)
    {
        constexpr vec3 aside{-1, -1, 0}; // where no finger finds what is hidden
        const vec3 place = uiCamera->viewportToWorld(visible ? seen : aside);
        const auto toLocal = [&](vec3 at) { return object().parent() ? object().parent()->toLocal(at) : at; };
        const auto edge = [&](float height) { return toLocal(uiCamera->viewportToWorld({seen.x, height, seen.z})).y; };
        vec3 local = toLocal(place);
        if (headroom > 0)
            local.y = std::min(local.y, edge(1) - headroom);
        if (footroom > 0)
            local.y = std::max(local.y, edge(0) + footroom);
        object().setPosition({local.x, local.y, 0});
    }
    const bool changes = visible != visible_;
    visible_ = visible;
    if (disableIfInvisible && (changes || !visible)) // children that came meanwhile hide, too
        showChildren(visible);
    if (changes && onChange)
        onChange(visible);
}

void UIFollowTargetGapPosition::showChildren(bool shown)
{
    for (const auto& child : object().children())
        if (child && child->activeSelf() != shown)
            child->setActive(shown);
}

const LayoutClasses uiFollowTargetGapPositionClass{classOf<UIFollowTargetGapPosition>};

void UIFollowTargetGapPosition::describe(Class<UIFollowTargetGapPosition> c)
{
    using T = UIFollowTargetGapPosition;
    c.fields<&T::target, &T::targetGapPos, &T::headroom, &T::footroom, &T::gameCamera, &T::uiCamera,
             &T::disableIfInvisible, &T::destroyWithTarget>();
}

} // namespace engine
