// A bar and a clock that run down while a building works.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;

// Stands on the bar, with the clock below it, in the screen about the building.
class GaugeTime : public Component
{
public:
    void StartTimeSet(std::shared_ptr<FieldUnit> select, int totalTime); // seconds

private:
    Sequence CountDown(double totalTime);

    Ref<Label> _GaugeTimeLabel;
    Ref<Sprite> _GaugeBar;
    std::shared_ptr<FieldUnit> _fieldUnit;
    Running countDown;
};

} // namespace quillhaven
