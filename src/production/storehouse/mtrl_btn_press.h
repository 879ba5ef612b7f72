// A button for more or less: held, it counts faster and faster.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class MtrlBtnPress : public Touchable
{
public:
    static constexpr double DELAY_TIME = 0.18; // before the second step; then there is one in every frame

    std::function<void(int step)> onStep; // told the seconds that it has been held, at least 1

    void on_press(bool) override;

private:
    Sequence Count();

    Running CoMtrlBtnPressCount;
};

// What such a step makes of an amount: one more or less, from the second second on twice or half as much.
int StepUp(int amount, int step, int most);
int StepDown(int amount, int step, int least);

} // namespace quillhaven
