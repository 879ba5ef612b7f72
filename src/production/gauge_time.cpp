/*
 * Counts down a building's remaining time, frame by frame, on a label and a bar, then shows a
 * closing text and closes the screen above it, if there is one.
 */
#include "production/gauge_time.h"

#include "town/editing/ui_info.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses gaugeTimeClass{classOf<GaugeTime>};

namespace
{
constexpr int barWidth = 288;
}

void GaugeTime::StartTimeSet(std::shared_ptr<FieldUnit> select, int totalTime)
{
    _fieldUnit = std::move(select);
    _GaugeBar = object().get<Sprite>();
    const auto labels = object().getBelow<Label>(true);
    _GaugeTimeLabel = labels.empty() ? nullptr : labels.front();
    restart(countDown, CountDown(totalTime));
}

Sequence GaugeTime::CountDown(double totalTime)
{
    do
    {
        const Duration left = std::max(_fieldUnit->timeSpan(), Duration());
        _GaugeTimeLabel->text = IntSecondToTimeStringForLab(int(left.wholeSeconds()));
        // The bar shrinks with the share that is left: 150 of 600 seconds give 72 of 288. A total
        // of 0 would divide by zero, so the bar is then empty.
        _GaugeBar->width = totalTime > 0 ? int(left.totalSeconds() / totalTime * barWidth) : 0;
        co_await nextFrame();
    } while (_fieldUnit->timeSpan() >= Duration());
    _GaugeTimeLabel->text = Text(253);
    if (const auto screen = object().getAbove<UIinfo>())
        screen->UIExit();
}

} // namespace quillhaven
