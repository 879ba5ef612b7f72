/*
 * Writes the time that is left into its labels and, below ten seconds, turns them red and lets
 * them swell and fade once a second. UpdateTimeLabel sets the texts and then starts the beat,
 * which reads those same texts to know when to go on and when to finish. A later time that is not
 * ending, or StopTimeLabel, breaks the beat off, and the labels return to full size and opacity.
 */
#include "adventures/night_action/time_label_script.h"

#include "engine/text.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

const LayoutClasses timeLabelClass{classOf<TimeLabelScript>};

void TimeLabelScript::describe(Class<TimeLabelScript> c)
{
    using T = TimeLabelScript;
    c.fields<&T::secondLabel, &T::centerLabel, &T::millisecondLabel>();
}

void TimeLabelScript::UpdateTimeLabel(const std::string& second, const std::string& milliscond, bool isMinutes)
{
    constexpr Color white, red{1, 73 / 255.f, 31 / 255.f, 1};
    const int left = parseNumber<int>(second).value_or(0);
    const bool isEnding = left < 10 && !isMinutes;
    if (!isEnding && beating.lasts())
        StopTimeLabel();
    for (const auto& label : {secondLabel, centerLabel, millisecondLabel})
    {
        const float alpha = label->color.a; // it may be fading
        label->color = isEnding ? red : white;
        label->color.a = alpha;
    }
    secondLabel->text = second.size() == 1 ? "0" + second : second;
    millisecondLabel->text = milliscond;
    // The texts must be set by now, as the beat finishes at once on "00": 9 reads "09" and starts
    // it, 0 does not. A beat that still runs is left alone, or each update would begin it again.
    if (isEnding && left > 0 && !beating.lasts())
        restart(beating, StartCountLabel());
}

// A beat a second, until the last one is over.
Sequence TimeLabelScript::StartCountLabel()
{
    while (secondLabel->text != "00")
    {
        // The tweens of the beat before left both labels at twice their size and with alpha 0.
        for (const auto& label : {secondLabel, millisecondLabel})
        {
            label->color.a = 1;
            label->object().setScale(vec3(1));
        }
        while (millisecondLabel->text == "00")
            co_await nextFrame();
        for (const auto& label : {secondLabel, millisecondLabel})
        {
            ScaleTween::begin(label->object(), 1, vec3(2));
            AlphaTween::begin(label->object(), 1, 0);
        }
        co_await seconds(1);
    }
    Rest();
}

void TimeLabelScript::StopTimeLabel()
{
    // Stopped before Rest, so that no further beat can begin over the tweens that bring the labels
    // back.
    beating.stop();
    Rest();
    centerLabel->object().setScale(vec3(1));
}

void TimeLabelScript::Rest()
{
    for (const auto& label : {secondLabel, millisecondLabel})
    {
        AlphaTween::begin(label->object(), 0.1, 1);
        ScaleTween::begin(label->object(), 1, vec3(1));
    }
}

} // namespace quillhaven
