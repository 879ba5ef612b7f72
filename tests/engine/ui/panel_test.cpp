/*
 * Checks in which order panels and their widgets are drawn, how alpha passes down, how regions
 * clip and how the design frame fits the window. Panels are mostly built from layout text, and a
 * test then reads the colour of a point to see what lies on top. The render queues of automatic
 * panels are read after a picture has been drawn.
 */
#include "engine/ui/panel.h"

#include "engine/ui/sprite.h"
#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

class PanelTest : public Screen
{
protected:
    Ref<Panel> panel(const std::string& fields)
    {
        return add(R"({"name": "Panel", "Panel": {)" + fields + "}}")->get<Panel>();
    }
};

TEST_F(PanelTest, WidgetsAreDrawnInOrder)
{
    // A is red and made first, B is blue and covers it unless something ranks A higher. A widget's
    // depth counts inside its panel: depth 5 in B loses to panel A with depth 1. The sorting layer
    // outranks the panel's depth, and so does a fixed queue of 4000.
    const struct
    {
        const char *why, *panelA, *widgetA, *panelB, *widgetB, *top;
    } cases[] = {
        {"later in the tree", "", "", "", "", "B"},
        {"no deeper widget mixes with another panel", "", "\"depth\": 1,", "", "", "B"},
        {"deeper panel", "\"depth\": 1", "", "", "\"depth\": 5,", "A"},
        {"upper sorting layer", "\"sortingLayer\": \"UI\"", "", "\"depth\": 1", "", "A"},
        {"fixed queue on top", "\"queueMode\": \"StartAt\", \"startingRenderQueue\": 4000", "", "\"depth\": 9", "",
         "A"},
        {"written to an automatic panel", "\"startingRenderQueue\": 4000", "", "\"depth\": 1", "", "B"},
    };
    for (const auto& [why, panelA, widgetA, panelB, widgetB, top] : cases)
    {
        const auto make = [&](const std::string& panel, const std::string& widget, const char* color) {
            return add(R"({"name": "Panel", "Panel": {)" + panel + R"(}, "children": [
                {"name": "Widget", "Sprite": {)" +
                       widget + R"("spriteName": "white", "color": ")" + color + "\"}}]}");
        };
        const auto a = make(panelA, widgetA, "ff0000"), b = make(panelB, widgetB, "0000ff");
        EXPECT_EQ(colorAt(0, 0), top == std::string("A") ? "ff0000" : "0000ff") << why;
        // Both go before the next case, or its colour could come from an old widget.
        a->destroy();
        b->destroy();
    }
    // Shows too that the layouts above were read without a complaint.
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(PanelTest, DepthThenNearnessDecideAmongEquals)
{
    // The upper one is made first, so by the order in the tree it would lie below; depth or
    // nearness has to lift it. A smaller z is nearer. In the last case the nearer panel wins over
    // a deeper widget, as that belongs to another panel.
    const char* cases[][2] = {
        {R"("Sprite": {"depth": 1})", R"("Sprite": {})"},
        {R"("position": [0, 0, -9], "Sprite": {})", R"("Sprite": {})"},
        {R"("position": [0, 0, -9], "Panel": {}, "Sprite": {})", R"("Panel": {}, "Sprite": {"depth": 1})"},
    };
    for (const auto& [upper, lower] : cases)
    {
        const auto make = [&](const std::string& fields, Color color) {
            const auto made = add("{" + fields + "}");
            made->get<Sprite>()->spriteName = "white";
            made->get<Sprite>()->color = color;
            return made;
        };
        const auto first = make(upper, {1, 0, 0}), later = make(lower, {0, 0, 1});
        EXPECT_EQ(colorAt(0, 0), "ff0000") << upper;
        first->destroy();
        later->destroy();
    }
}

TEST_F(PanelTest, AutomaticQueuesFollowTheDepthsShown)
{
    const auto low = panel("\"depth\": -3"), twin = panel("\"depth\": -3"), hidden = panel("\"depth\": 4");
    const auto high = panel("\"depth\": 70, \"startingRenderQueue\": 9000");
    const auto fixed = panel("\"depth\": 70, \"queueMode\": \"Explicit\", \"startingRenderQueue\": 9000");
    // A hidden panel takes no part: its depth of 4 must not claim a queue between -3 and 70.
    hidden->object().setActive(false);
    game.picture();
    EXPECT_EQ(low->startingRenderQueue, 3000);
    EXPECT_EQ(twin->startingRenderQueue, 3000);
    // The queues follow the order of the depths and not their size: the lowest gets 3000, equal
    // ones share it, and 70 as the next gets 3020. The 9000 written to this automatic panel is
    // replaced; the explicit one keeps its own.
    EXPECT_EQ(high->startingRenderQueue, 3020);
    EXPECT_EQ(fixed->startingRenderQueue, 9000);
}

TEST_F(PanelTest, WhatLiesBelowFadesAlong)
{
    const auto outer = add(R"({"name": "Outer", "Panel": {"alpha": 0.5}, "children": [
        {"name": "Group", "Sprite": {"color": "ffffff80"}, "children": [
            {"name": "Widget", "Sprite": {"spriteName": "white"}}]}]})");
    // Half of the panel times 128/255 of the group leaves about a quarter of white on black: 0.251
    // * 255 is 64, or 40 in hex.
    EXPECT_EQ(colorAt(0, 0), "404040");
    outer->get<Panel>()->alpha = 0;
    EXPECT_EQ(colorAt(0, 0), "000000");
}

TEST_F(PanelTest, CutsOffWhatLiesOutsideItsRegion)
{
    // The outer region reaches from -200 to 200, the inner one from 100 to 300. The widget is
    // larger than both and shows where they overlap, from 100 to 200.
    const auto outer = add(R"({"name": "Outer", "Panel": {"clips": true, "clipSize": [400, 400]}, "children": [
        {"name": "Inner", "position": [200, 0, 0], "Panel": {"clips": true, "clipSize": [200, 200]}, "children": [
            {"name": "Widget", "Sprite": {"spriteName": "white", "width": 900, "height": 900}}]}]})");
    EXPECT_EQ(colorAt(150, 0), "ffffff");
    EXPECT_EQ(colorAt(50, 0), "000000") << "outside the inner region";
    EXPECT_EQ(colorAt(250, 0), "000000") << "outside the outer region";

    int moves = 0;
    const auto panel = outer->get<Panel>();
    panel->onClipMove = [&](Panel&) { ++moves; };
    // Moves the outer region to -100 to 300 without moving what it holds, so 250 comes into view
    // and the right corner lies at 300.
    panel->setClipOffset({100, 0});
    EXPECT_EQ(moves, 1);
    EXPECT_EQ(colorAt(250, 0), "ffffff");
    EXPECT_FLOAT_EQ(root->toLocal(panel->worldCorners()[2]).x, 300);
}

TEST_F(PanelTest, AFaultyDrawableLeavesTheOthers)
{
    struct Faulty : Drawable
    {
        // Fails on purpose by using an empty handle. The failure has to end as one report and must
        // not stop the drawing of the widget added after it.
        void draw(Brush&) override { Ref<Object>()->setActive(false); }
    };
    root->add<Faulty>();
    add(R"({"name": "Widget", "Sprite": {"spriteName": "white"}})");
    EXPECT_EQ(colorAt(0, 0), "ffffff");
    EXPECT_EQ(takeReports().size(), 1u);
}

TEST(UIRootTest, ShowsTheDesignFrameInEveryWindow)
{
    // The frame is 1920 by 1080 units. At 2048 by 1536 the width decides: 1440 units are visible
    // in height, 180 of them above the frame, which at 2048/1920 pixels a unit is 192. At 2340 by
    // 1080 the height decides, and (2340 - 1920) / 2 leaves 210 at the side.
    const struct
    {
        int width, height;
        vec2 visible, corner; // the frame's top left, in pixels
    } cases[] = {
        {1920, 1080, {1920, 1080}, {0, 0}},
        {2048, 1536, {1920, 1440}, {0, 192}},
        {2340, 1080, {2340, 1080}, {210, 0}},
    };
    for (const auto& [width, height, visible, corner] : cases)
    {
        // The window's size is given when a runtime is made, so each case needs its own.
        Runtime game{{.width = width, .height = height}};
        Object& object = world().create("UI Root");
        const UIRoot& root = object.add<UIRoot>();
        Camera& camera = world().create("Camera").add<Camera>();
        camera.orthographic = true;
        EXPECT_LT(glm::distance(root.visibleSize(), visible), 0.01f) << width;
        // The camera is orthographic, so even a point at z -8000 must land on the same pixel.
        const vec2 pixel = camera.worldToScreen(object.toWorld({-960, 540, -8000}));
        EXPECT_LT(glm::distance(pixel, corner), 0.01f) << width;
        EXPECT_LT(glm::distance(object.toLocal(camera.screenToWorld(corner)), vec3(-960, 540, 0)), 0.01f) << width;
    }
}

} // namespace
