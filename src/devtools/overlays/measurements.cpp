/*
 * Writes the frame rate, the haze and slider positions into labels. Measurement counts the
 * interval down in on_update and calls the derived class's Write when it has run out and a label
 * was found; on_shown starts the countdown and looks for the label. Behavior_FPS also gathers a
 * value in each frame and so extends on_update.
 */
#include "devtools/overlays/measurements.h"

#include "devtools/consoles/console.h"
#include "devtools/developer_page.h"
#include "engine/text.h"
#include "engine/world.h"
#include "town/ground/weather_effect.h"

namespace quillhaven
{

namespace
{

constexpr Color green{0, 1, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1}, red{1, 0, 0, 1}, blue{0, 0, 1, 1};

} // namespace

const DeveloperTools measurementTool{{"Frame rate and haze", [] { SwitchTool("Measurements"); }}};
const LayoutClasses measurementClasses{classOf<Behavior_FPS>, classOf<Behavior_FOG>, classOf<Behavior_Zoom>,
                                       classOf<slide_show_info>};

void Measurement::on_shown()
{
    timeleft = updateInterval;
    // Taken afresh, so that time spent hidden doesn't count towards the interval.
    lastFrame = Time::clock;
    if (const auto labels = object().getBelow<Label>(); !labels.empty())
        label = labels.front();
}

void Measurement::on_update()
{
    timeleft -= Time::clock - std::exchange(lastFrame, Time::clock);
    if (timeleft > 0 || !label)
        return;
    // Starts over from the full interval; what ran past it isn't carried on.
    timeleft = updateInterval;
    Write();
}

// --- Frames a second

void Behavior_FPS::describe(Class<Behavior_FPS> c)
{
    c.field<&Behavior_FPS::updateInterval>();
}

void Behavior_FPS::on_update()
{
    // Time::frame is in the game's own time, and the scale turns the rate into one of real time:
    // at scale 2, a frame of 0.04 gives 50.
    accum += Time::frame > 0 ? Time::scale / Time::frame : 0; // none while the game stands still
    ++frames;
    // Comes last because it may call Write, which divides by frames: at least this frame must be
    // counted.
    Measurement::on_update();
}

void Behavior_FPS::Write()
{
    const double rate = std::exchange(accum, 0) / std::exchange(frames, 0);
    label->text = formatText("{0:F2} FPS", rate);
    label->color = rate >= 30 ? green : rate >= 10 ? yellow : red;
}

// --- Haze

void Behavior_FOG::describe(Class<Behavior_FOG> c)
{
    c.field<&Behavior_FOG::updateInterval>();
}

void Behavior_FOG::Write()
{
    const auto weather = world().first<WeatherEffect>();
    label->text = formatText("{0} FOG", weather && weather->mist->playing() ? weather->mist->rate : 0.f);
    label->color = blue;
}

// --- Sliders

void SliderCaption::WriteValue(const char* caption)
{
    label->text = formatText(caption, object().get<Slider>()->value());
    label->color = green;
}

void Behavior_Zoom::describe(Class<Behavior_Zoom> c)
{
    c.field<&Behavior_Zoom::updateInterval>();
}

void slide_show_info::describe(Class<slide_show_info> c)
{
    c.fields<&slide_show_info::updateInterval, &slide_show_info::slide_type>();
}

void slide_show_info::Write()
{
    constexpr const char* captions[] = {"",
                                        "카메라 거리 - {0} ",
                                        "카메라 높이 - {0} ",
                                        "카메라 회전 - {0} ",
                                        "시점 이동(좌우) - {0} ",
                                        "시점 높이(상하) - {0} ",
                                        "시점 올려 보기(팬) - {0} ",
                                        "카메라 좌우이동(팬) - {0} "};
    // 1 to 7 pick a caption; any other number falls back instead of reading outside the array.
    const bool isKnown = slide_type > 0 && size_t(slide_type) < std::size(captions);
    WriteValue(isKnown ? captions[slide_type] : "");
}

} // namespace quillhaven
