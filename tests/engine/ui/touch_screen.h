// An empty UI on a screen on which one unit is one pixel, and a finger for it.
#pragma once

#include "tests/engine/ui/screen.h"

class TouchScreen : public Screen
{
protected:
    TouchScreen() : Screen(1920, 1080) {}
    ~TouchScreen() override { EXPECT_EQ(engine::takeReports(), std::vector<std::string>{}); }

    // What can be touched, in UI units: y up, from the centre.
    engine::Ref<engine::Object> addArea(const std::string& name, engine::vec2 at, const std::string& more = "")
    {
        const auto area = add(R"({"name": ")" + name + R"(", "TouchArea": {"size": [100, 100]})" + more + "}");
        area->setPosition({at, 0});
        return area;
    }

    static engine::vec2 pixel(engine::vec2 at) { return {960 + at.x, 540 - at.y}; }

    void press(engine::vec2 at, engine::TouchId id = engine::leftButton)
    {
        game.input.press(id, pixel(at));
        player.wait(0.01);
    }
    void move(engine::vec2 at, engine::TouchId id = engine::leftButton)
    {
        game.input.move(id, pixel(at));
        player.wait(0.01);
    }
    void release(engine::vec2 at, engine::TouchId id = engine::leftButton)
    {
        game.input.release(id, pixel(at));
        player.wait(0.01);
    }
    void tap(engine::vec2 at)
    {
        press(at);
        release(at);
    }
};
