/*
 * Repeats a step for as long as the button is held and tells its listener the seconds held, from
 * which StepUp and StepDown choose between single steps and doubling or halving.
 */
#include "production/storehouse/mtrl_btn_press.h"

#include <algorithm>

#include "core/lessons.h"

namespace quillhaven
{

const LayoutClasses mtrlBtnPressClass{classOf<MtrlBtnPress>};

void MtrlBtnPress::on_press(bool pressed)
{
    // Comes first for press and release alike, so two counts can't run at once.
    CoMtrlBtnPressCount.stop();
    if (pressed && !IsLed())
        CoMtrlBtnPressCount = start(Count());
}

Sequence MtrlBtnPress::Count()
{
    const double since = Time::game;
    onStep(1);
    co_await seconds(DELAY_TIME);
    while (true)
    {
        // The cast drops fractions: 0.9 seconds would be 0 and is raised to 1, 2.3 seconds is 2.
        onStep(std::max(1, int(Time::game - since)));
        co_await nextFrame();
    }
}

// From 5, step 1 gives 6 and step 2 gives 10, or most where that is lower.
int StepUp(int amount, int step, int most)
{
    return std::min(step > 1 ? 2 * amount : amount + 1, most);
}

int StepDown(int amount, int step, int least)
{
    // Halving 1 gives 0, which least then lifts again.
    return std::max(step > 1 ? amount / 2 : amount - 1, least);
}

} // namespace quillhaven
