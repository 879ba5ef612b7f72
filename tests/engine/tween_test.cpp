/*
 * Checks the tweens, components that lead a value of an object from one end to the other as frames
 * pass. The tests start them through begin, through their fields or from a layout, step the
 * runtime by frames of fixed length and compare what the object shows. They also cover turning
 * round, pausing, replacing a running tween and finish lists that change the tween or destroy its
 * object.
 */
#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/ui/above.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"

namespace
{

using namespace engine;

// Holds a runtime without scenes and one object to move. game stands before icon because members
// are built in that order, and the world has to be there when the icon is made.
class TweenTest : public testing::Test
{
protected:
    Runtime game{{.scenes = {}, .contentFolder = "tests/engine/content"}};
    Object& icon = world().create("icon");

    // The icon's x after each of so many frames of 0.25 s.
    std::vector<float> ways(int frames)
    {
        std::vector<float> all;
        for (int i = 0; i < frames; ++i)
        {
            // A quarter is exact in binary, so straight ways give exact numbers and most tests can
            // compare them with EXPECT_EQ.
            game.frame(0.25);
            all.push_back(icon.position().x);
        }
        return all;
    }
};

using Ways = std::vector<float>;

TEST_F(TweenTest, LeadsFromOneValueToTheOther)
{
    // A tween takes 1 s unless told otherwise, so each frame covers a quarter of the 100. Loop
    // shows 0 and not 100 at the full second, while PingPong reaches 100 and turns. With the
    // curve, 0.25 s lies halfway to the key 1.2, which gives 60, and 0.75 s halfway between 1.2
    // and 1, which gives 110.
    const struct
    {
        const char* name;
        Tween::Repeat repeat;
        double delay;
        Keys<float> curve;
        Ways ways;
    } cases[] = {
        {"once", Tween::Repeat::Once, 0, {}, {25, 50, 75, 100, 100, 100}},
        {"after a delay", Tween::Repeat::Once, 0.5, {}, {0, 0, 25, 50, 75, 100}},
        {"again and again", Tween::Repeat::Loop, 0, {}, {25, 50, 75, 0, 25, 50}},
        {"to and fro", Tween::Repeat::PingPong, 0, {}, {25, 50, 75, 100, 75, 50}},
        {"too far and back", Tween::Repeat::Once, 0, {{0, 0}, {0.5, 1.2f}, {1, 1}}, {60, 120, 110, 100, 100, 100}},
    };
    auto& tween = icon.add<PositionTween>();
    for (const auto& one : cases)
    {
        tween.to = {100, 0, 0};
        tween.repeat = one.repeat;
        tween.delay = one.delay;
        tween.curve = one.curve;
        // The same tween serves all cases, so the state of the last one has to go. The first case
        // has left it disabled; these two calls must also set it going again.
        tween.resetToBeginning();
        tween.playForward();
        const Ways seen = ways(6);
        for (size_t i = 0; i < seen.size(); ++i)
            EXPECT_NEAR(seen[i], one.ways[i], 0.001) << one.name << ", frame " << i;
        // A tween that runs once switches itself off at its end; the repeating ones stay on.
        EXPECT_EQ(tween.enabled(), one.repeat != Tween::Repeat::Once) << one.name;
    }
}

TEST_F(TweenTest, TurnsRoundWhereItStands)
{
    auto& tween = PositionTween::begin(icon, 1, {100, 0, 0});
    EXPECT_EQ(ways(3), (Ways{25, 50, 75}));
    // It goes back from 75, where it is, and not from the far end.
    tween.playReversed();
    EXPECT_EQ(ways(4), (Ways{50, 25, 0, 0}));
    EXPECT_FALSE(tween.enabled());
    tween.resetToBeginning(); // of the way back
    // The way back begins at the target, so the reset moves the icon to 100 without a frame.
    EXPECT_EQ(icon.position().x, 100);
}

TEST_F(TweenTest, StandsStillWhileDisabledOrHidden)
{
    int ends = 0;
    auto& tween = PositionTween::begin(icon, 1, {100, 0, 0});
    tween.onFinish = {[&] { ++ends; }};
    ways(1);
    tween.setEnabled(false);
    // Five frames are longer than the whole tween. The pause must not count as time gone by: the
    // next frame gives 50, not the end.
    EXPECT_EQ(ways(5), (Ways{25, 25, 25, 25, 25}));
    tween.setEnabled(true);
    EXPECT_EQ(ways(1), (Ways{50}));
    icon.setActive(false);
    EXPECT_EQ(ways(5), (Ways{50, 50, 50, 50, 50}));
    EXPECT_EQ(ends, 0);
    icon.setActive(true);
    EXPECT_EQ(ways(2), (Ways{75, 100}));
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, AtTheEndTheListRunsAndMayChangeEverything)
{
    std::string told;
    auto& tween = PositionTween::begin(icon, 0.25, {100, 0, 0});
    // The first entry replaces the list while that list is running. The old second entry must
    // still run, and the new list has to wait for the end of the way back. The tween is already
    // off when the list starts, so playReversed can switch it on again.
    tween.onFinish = {[&] {
                          told += tween.enabled() ? "still on," : "off,";
                          tween.onFinish = {[&] { told += "back,", icon.destroy(); }, [&] { told += "gone"; }};
                          tween.playReversed();
                      },
                      [&] { told += "there,"; }};
    // The reference icon is not to be used once the object is destroyed; the handle can still be
    // asked and turns false.
    const Ref<Object> handle = icon;
    game.frame(0.25);
    EXPECT_EQ(told, "off,there,");
    // On the way back the first entry destroys the icon and with it the tween, yet the second
    // entry still has to run.
    game.frame(0.25);
    EXPECT_EQ(told, "off,there,back,gone");
    EXPECT_FALSE(handle);
    EXPECT_TRUE(takeReports().empty());
}

TEST_F(TweenTest, ANewBeginningTakesTheOldOnesPlace)
{
    bool told = false;
    PositionTween::begin(icon, 1, {100, 0, 0}).onFinish = {[&] { told = true; }};
    ways(2);
    // The new way starts at 50, where the old one had come to, so half of it gives 25. The old
    // finish list goes without being called.
    PositionTween::begin(icon, 0.5, {0, 0, 0});
    EXPECT_EQ(ways(3), (Ways{25, 0, 0}));
    EXPECT_FALSE(told);
    PositionTween::begin(icon, 0, {7, 0, 0}); // at once
    EXPECT_EQ(icon.position().x, 7);

    Object& hand = world().create("hand");
    hand.setPosition({10, 0, 0});
    icon.setParent(hand);
    // The last argument measures the way in the world: from 7, where the icon stood before it got
    // a parent, to 27. After half the time that is 17; the parent's 10 is not added on top.
    PositionTween::begin(icon, 0.5, {27, 0, 0}, true);
    ways(1);
    EXPECT_EQ(icon.worldPosition().x, 17);
}

TEST_F(TweenTest, AlphaFadesThePanelElseTheWidgetElseAllBelow)
{
    const auto addGlass = [](Ref<Object> parent) -> Sprite& {
        Sprite& glass = world().create("glass", parent).add<Sprite>();
        glass.color.a = 0.5f;
        return glass;
    };
    const Sprite& outer = addGlass(icon);
    AlphaTween::begin(icon, 0, 0.5f);
    const Sprite& inner = addGlass(outer.object()); // what comes later fades along
    // The icon has neither panel nor widget, so its 0.5 is multiplied into all below: 0.5 * 0.5
    // for outer, and once more 0.5 for inner.
    EXPECT_EQ(shownAlpha(outer.object()), 0.25f);
    EXPECT_EQ(shownAlpha(inner.object()), 0.125f);
    AlphaTween::begin(icon, 0, 1);
    EXPECT_EQ(shownAlpha(inner.object()), 0.25f);

    auto& own = icon.add<Sprite>();
    // Now the icon has a widget of its own, and the tween writes to its colour.
    AlphaTween::begin(icon, 0, 0.5f);
    EXPECT_EQ(own.color.a, 0.5f);
    auto& panel = icon.add<Panel>();
    // A panel comes before the widget: its alpha changes and the widget's colour stays as it was.
    AlphaTween::begin(icon, 0, 0.25f);
    EXPECT_EQ(own.color.a, 0.5f);
    EXPECT_EQ(panel.alpha, 0.25f);
}

TEST_F(TweenTest, OneFromALayoutShowsAtOnceWhereItBegins)
{
    const auto made = instantiate(Layout::parse(R"({
        "name": "Star", "scale": [3, 3, 3], "Sprite": {"color": "ffffff80"},
        "PositionTween": {"from": [5, 0, 0], "to": [9, 0, 0]}, "ScaleTween": {}, "AlphaTween": {}
    })"),
                                  "star", {});
    const float alpha = made->get<Sprite>()->color.a;
    // No frame has run yet, but the object already stands at from. One frame then adds a quarter
    // of the way from 5 to 9.
    EXPECT_EQ(made->position().x, 5);
    ways(1);
    EXPECT_EQ(made->position().x, 6);
    EXPECT_EQ(made->scale().x, 3) << "nobody said yet where it leads";
    // A tween without from and to leaves its value alone, here the alpha that the layout wrote.
    EXPECT_EQ(made->get<Sprite>()->color.a, alpha);
}

TEST_F(TweenTest, LayoutsMakeEveryKind)
{
    // Each tween takes 0.5 s, so the single frame below brings every enabled one exactly to its
    // middle.
    const auto made = instantiate(Layout::parse(R"({
        "name": "Bar", "Sprite": {},
        "PositionTween": {"from": [0, 0, 0], "to": [4, 0, 0], "duration": 0.5, "world": true},
        "RotationTween": {"from": [0, 0, 10], "to": [0, 0, 30], "duration": 0.5, "repeat": "PingPong"},
        "ScaleTween": {"from": [1, 1, 1], "to": [2, 2, 2], "duration": 0.5, "curve": [[0, 0], [1, 1]]},
        "ColorTween": {"from": "ff0000", "to": "0000ff", "duration": 0.5},
        "HeightTween": {"from": 20, "to": 211, "duration": 0.5},
        "FillTween": {"from": 0, "to": 1, "duration": 0.5},
        "AlphaTween": {"enabled": false, "from": 0, "to": 1, "duration": 0.5}
    })"),
                                  "bar", {});
    ways(1);
    const auto sprite = made->get<Sprite>();
    EXPECT_EQ(made->position().x, 2);
    EXPECT_EQ(made->angles().z, 20);
    EXPECT_EQ(made->scale().x, 1.5f);
    EXPECT_EQ(sprite->color, (Color{0.5f, 0, 0.5f, 1}));
    // The middle of 20 and 211 is 115.5; the height is a whole number and the half is cut off.
    EXPECT_EQ(sprite->height, 115);
    EXPECT_EQ(sprite->fillAmount, 0.5f);
    EXPECT_FALSE(made->get<AlphaTween>()->enabled()); // it waits until it is wanted
    EXPECT_TRUE(takeReports().empty());
}

} // namespace
