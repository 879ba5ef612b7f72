/*
 * Checks the tools shown over the running game: the frame rate, the captions of the sliders and
 * the panel that filters typed text. Each is built from a short layout under an object of its own.
 * They do their work as frames pass, so the tests run frames or wait before they read a label.
 */
#include "devtools/overlays/measurements.h"
#include "devtools/overlays/test_labels.h"
#include "engine/layout.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace quillhaven;

struct Overlays : TouchScreen
{
    Ref<Object> make(const std::string& layout)
    {
        return instantiate(parseLayout(layout, "overlay"), world().create("Overlays"));
    }
};

TEST_F(Overlays, TellHowFastTheGameRuns)
{
    const auto rate = make(R"({"Label": {}, "Behavior_FPS": {}})")->get<Label>();
    const struct
    {
        int frames; // a second
        double speed;
        const char* text;
        Color color;
    } cases[] = {
        {60, 1, "60.00 FPS", {0, 1, 0}},
        {20, 1, "20.00 FPS", {1, 0.92156863f, 0.015686275f}},
        {5, 1, "5.00 FPS", {1, 0, 0}},
        {60, 0, "0.00 FPS", {1, 0, 0}},
    };
    for (const auto& now : cases)
    {
        // With the speed at 0 the rate shown is 0, although 60 frames a second still run.
        Time::scale = now.speed;
        // Two seconds of frames at the new rate, so that frames from the case before no longer
        // count in what is shown.
        for (int i = 0; i < 2 * now.frames; ++i)
            player.game.frame(1. / now.frames);
        EXPECT_EQ(rate->text, now.text);
        EXPECT_EQ(rate->color, now.color) << now.text;
    }
    // The scale is shared by the whole program and the last case left it at 0, which would stop
    // time for later tests.
    Time::scale = 1;
}

TEST_F(Overlays, NameWhatASliderMoves)
{
    const std::pair<int, const char*> captions[] = {
        {1, "카메라 거리 - 0.5 "}, {7, "카메라 좌우이동(팬) - 0.5 "}, {8, ""}};
    for (const auto& [type, caption] : captions)
    {
        // The label starts with "?", so the empty caption of type 8 shows that it was rewritten
        // and not just left alone.
        const auto slider = make(R"({"Slider": {"value": 0.5}, "slide_show_info": {"slide_type": )" +
                                 std::to_string(type) + R"(}, "children": [{"Label": {"text": "?"}}]})");
        player.wait(1.1);
        EXPECT_EQ(slider->child(size_t(0))->get<Label>()->text, caption);
    }
}

TEST_F(Overlays, KeepOnlyLettersAndDigits)
{
    const auto panel = make(R"({"TextTestPanel": {}, "children": [{"name": "input", "InputField": {}}]})");
    const auto input = panel->child("input")->get<InputField>();
    // Gives the panel its first frames before the value is set.
    player.wait(0.1);
    input->setValue("마을 No.1, ㅎㅎ!\n");
    EXPECT_EQ(input->value(), "마을No1ㅎㅎ");
}

} // namespace
