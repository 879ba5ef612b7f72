/*
 * Answers a click on a button whose finger has just been lifted with half a second of shaking.
 * refusePressed() finds the button through the current touch and gives it a HeadShake, which is
 * added once and then replayed.
 */
#include "engine/ui/refusal.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/ui/button.h"
#include "engine/ui/tween.h"

namespace engine
{

namespace
{

// "No": to both sides, less and less, and back to how it hung.
struct HeadShake : Tween
{
    vec3 rest{0};

    void show(float way) override
    {
        constexpr float degrees = 7, turns = 3;
        const float swing = std::sin(way * turns * 2 * std::numbers::pi_v<float>);
        // Sine and fading factor both end at 0, so the last step leaves exactly `rest`; the first
        // peak, at way 1/12, is 7 * 11/12, about 6.4 degrees.
        object().setAngles(rest + vec3(0, 0, degrees * swing * (1 - way)));
    }

    static void describe(Class<HeadShake> c) { c.base<Tween>(); }
};

bool isLetGo(const UiTouch& touch)
{
    const auto ends = [&](const Touch& each) { return each.id == touch.id && each.phase == Touch::Phase::Ended; };
    return std::ranges::any_of(input().touches(), ends);
}

} // namespace

void refusePressed()
{
    const UiTouch& touch = touchEvents().current();
    if (!touch.pressed || !touch.pressed->get<Button>() || !isLetGo(touch))
        return;
    const auto present = touch.pressed->get<HeadShake>();
    // A running shake goes on undisturbed: `rest` read now would be a tilted angle, and the button
    // would stay crooked.
    if (present && present->enabled())
        return;
    HeadShake& shake = present ? *present : touch.pressed->add<HeadShake>();
    shake.rest = touch.pressed->angles();
    shake.duration = 0.5;
    shake.replay();
}

} // namespace engine
