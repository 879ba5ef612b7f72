// What is measured while the game runs, written into a label once an interval.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class Measurement : public Component
{
public:
    float updateInterval = 1; // seconds

    void on_shown() override;
    void on_update() override;

protected:
    virtual void Write() = 0;

    Ref<Label> label; // on the object, or else below it

private:
    double timeleft = 0, lastFrame = 0;
};

class Behavior_FPS : public Measurement
{
public:
    Behavior_FPS() { updateInterval = 0.5f; }

    void on_update() override;

    static void describe(Class<Behavior_FPS>);

private:
    void Write() override;

    double accum = 0; // the rate of each frame, added up
    int frames = 0;
};

class Behavior_FOG : public Measurement // how much haze drifts through the town
{
public:
    static void describe(Class<Behavior_FOG>);

private:
    void Write() override;
};

// How far the slider on the object was moved.
class SliderCaption : public Measurement
{
protected:
    void WriteValue(const char* caption);
};

class Behavior_Zoom : public SliderCaption
{
public:
    static void describe(Class<Behavior_Zoom>);

private:
    void Write() override { WriteValue("화면 확대 축소 - {0} "); }
};

class slide_show_info : public SliderCaption
{
public:
    int slide_type = 1; // what it moves

    static void describe(Class<slide_show_info>);

private:
    void Write() override;
};

} // namespace quillhaven
