/*
 * Moves small things on the screen. The alarm, the shop icon and the banner loop in sequences that
 * begin when they are shown, with waits between the steps. The menu glides to a target frame by
 * frame and then stops, while the clouds drift in the update and are used again at the other edge.
 */
#include "ui/widgets/small_motions.h"

#include "core/state_manager.h"
#include "engine/layout.h"
#include "engine/random.h"

namespace quillhaven
{

const LayoutClasses smallMotionClasses{classOf<AlarmAction>, classOf<HVCloudScript>, classOf<MenuItems>,
                                       classOf<MtrlShopIconAction>, classOf<UITweenBanner>};

void AlarmAction::describe(Class<AlarmAction> c)
{
    c.fields<&AlarmAction::actionTime, &AlarmAction::waitTime>();
}

void AlarmAction::on_create()
{
    constexpr vec3 dip(0, -10, 0);
    const auto tween = object().get<PositionTween>();
    // Both ends follow from the place in the layout, so it can be moved there without touching the
    // tween. Dip returns to the same point.
    tween->from = object().position();
    tween->to = tween->from + dip;
}

Sequence AlarmAction::Dip()
{
    const auto tween = object().get<PositionTween>();
    for (;;)
    {
        tween->replay();
        co_await seconds(actionTime);
        // The tween may stand anywhere when its time is up, so it is stopped and the object put
        // back before the rest.
        tween->setEnabled(false);
        object().setPosition(tween->from);
        co_await seconds(waitTime);
    }
}

void MtrlShopIconAction::describe(Class<MtrlShopIconAction> c)
{
    c.fields<&MtrlShopIconAction::mtrlShopIcon_endTime, &MtrlShopIconAction::childIconAction>();
}

Sequence MtrlShopIconAction::Shake()
{
    constexpr double shakes = 1.95, jumps = 1.2;
    const auto tween = object().get<RotationTween>();
    for (;;)
    {
        tween->replay();
        co_await seconds(shakes);
        tween->setEnabled(false);
        object().setAngles(vec3(0));
        if (childIconAction)
            childIconAction->replay();
        // This wait comes with or without a child, so the rhythm is the same for both.
        co_await seconds(jumps);
        if (childIconAction)
        {
            childIconAction->setEnabled(false);
            childIconAction->object().setScale(vec3(1));
        }
        // What is left of the period: 10 - 1.95 - 1.2 = 6.85 seconds. mtrlShopIcon_endTime has to
        // be at least 3.15 for this not to be negative.
        co_await seconds(mtrlShopIcon_endTime - shakes - jumps);
    }
}

void UITweenBanner::describe(Class<UITweenBanner> c)
{
    c.fields<&UITweenBanner::framePerSecond, &UITweenBanner::textureFrames>();
}

Sequence UITweenBanner::Play()
{
    const auto picture = object().get<Sprite>();
    // An empty list ends the sequence before the remainder is taken by a size of 0.
    for (size_t frame = 0; !textureFrames.empty(); frame = (frame + 1) % textureFrames.size())
    {
        picture->spriteName = textureFrames[frame];
        co_await seconds(1 / framePerSecond);
    }
}

void MenuItems::describe(Class<MenuItems> c)
{
    using T = MenuItems;
    c.fields<&T::movePos, &T::oriMovePos, &T::MenuBtn, &T::MenuItem>();
    c.method<&T::ClickMenu>();
}

void MenuItems::ClickMenu()
{
    const auto state = StateManager::Instance();
    // The toggle's value picks the target. A new slide replaces the running one and goes on from
    // where the item is.
    if (!state->activeFullDragUI() && !state->activeFullUI() && MenuBtn->object().active())
        restart(sliding, Slide(MenuBtn->value() ? movePos : oriMovePos));
}

void MenuItems::MenuHide()
{
    // ClickMenu reads the toggle, so this comes first.
    MenuBtn->setValue(false);
    ClickMenu();
}

Sequence MenuItems::Slide(vec3 target)
{
    constexpr float there = 0.02f, speed = 10;
    while (glm::distance(MenuItem->position(), target) > there)
    {
        // A share of the distance that is left, so the slide slows down: a frame of 0.02 seconds
        // takes 0.2 of it, and 100 units become 80. The bound of 1 keeps a long frame from going
        // past the target.
        const float share = std::min(float(Time::frame) * speed, 1.f);
        MenuItem->setPosition(glm::mix(MenuItem->position(), target, share));
        co_await nextFrame();
    }
}

void HVCloudScript::describe(Class<HVCloudScript> c)
{
    using T = HVCloudScript;
    c.fields<&T::cloudArea, &T::cloud, &T::cloudCount, &T::moveSpeed, &T::moveType>();
}

void HVCloudScript::on_start()
{
    const float edge = cloudArea->size().x / 2;
    // The clouds begin all over the area, not at its edge, so that it isn't empty at first.
    for (int i = 0; i < cloudCount && !cloud.empty(); ++i)
    {
        const auto made = addChild(object(), cloud[size_t(randomInt(0, int(cloud.size())))]);
        made->setScale(vec3(randomFloat(0.5f, 1)));
        made->get<Widget>()->depth = cloudArea->depth + 1;
        Rise(*made, randomFloat(-edge, edge));
        clouds.push_back(made);
    }
}

void HVCloudScript::Rise(Object& risen, float x) const
{
    const float edge = cloudArea->size().y / 2;
    risen.setPosition({x, randomFloat(-edge, edge), 0});
    risen.get<Widget>()->color.a = randomFloat(0.3f, 1);
}

void HVCloudScript::on_update()
{
    const float way = moveType == 1 ? 1 : -1, edge = cloudArea->size().x / 2;
    for (const auto& drifting : clouds)
    {
        const vec3 place = drifting->position() + vec3(way * moveSpeed * float(Time::frame), 0, 0);
        drifting->setPosition(place);
        // The sign lets one test serve both directions: to the left with an edge of 500, a cloud
        // at -501 gives 501 and starts again at 500, with a new height and alpha.
        if (place.x * way > edge)
            Rise(*drifting, -way * edge);
    }
}

} // namespace quillhaven
