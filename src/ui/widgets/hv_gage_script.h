// A gauge with a number in it, and the time until it grows.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class HVGageScript : public Component
{
public:
    void GageLabelUpdate(int now, int max); // a full one, or an overfull one, counts no time
    void GageTimeUpdate(int seconds);
    void GageTimeLabelActive(bool);

    static void describe(Class<HVGageScript>);

private:
    Ref<Label> gageLabel, timeLabel;
    Ref<Slider> gageSlider;
};

} // namespace quillhaven
