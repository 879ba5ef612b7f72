/*
 * Fills a gauge's slider and its "now/max" text, and shows the time label only while now is below
 * max. The slider and the number may be missing in a layout, but timeLabel is needed.
 */
#include "ui/widgets/hv_gage_script.h"

#include "engine/text.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses gageClass{classOf<HVGageScript>};

void HVGageScript::describe(Class<HVGageScript> c)
{
    c.fields<&HVGageScript::gageLabel, &HVGageScript::timeLabel, &HVGageScript::gageSlider>();
}

void HVGageScript::GageLabelUpdate(int now, int max)
{
    GageTimeLabelActive(now < max);
    if (gageSlider)
        gageSlider->setValue(max > 0 ? float(now) / float(max) : 0);
    if (gageLabel)
        gageLabel->text = toText(now) + "/" + toText(max);
}

void HVGageScript::GageTimeUpdate(int seconds)
{
    timeLabel->text = IntSecondToTimeString(seconds);
}

void HVGageScript::GageTimeLabelActive(bool on)
{
    timeLabel->object().setActive(on);
}

} // namespace quillhaven
