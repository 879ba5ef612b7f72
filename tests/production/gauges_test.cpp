/*
 * Tests two gauges: a building's countdown with its label and bar, and a sprite that fills or
 * empties over a set time. The countdown is measured against g_ServerTime, so the test moves the
 * building's CompletTime instead of waiting for hours to pass. The sprite is checked after real
 * waits, part of the way and past the end.
 */
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "production/gauge_time.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/editing/ui_info.h"
#include "town/units/field_unit.h"
#include "ui/widgets/progress_fill_sprite.h"

namespace
{

using namespace quillhaven;

class Gauges : public Screens
{
};

TEST_F(Gauges, ABuildingsClockRunsDownAndLeavesTheScreen)
{
    // The text the label must show once the time is up.
    setTexts({{253, "Done!"}});
    const auto screen = open(e_UiPanel_UpgradeInfo);
    screen->add<UIinfo>();
    const auto bar =
        instantiate(Layout::parse(R"({"Sprite": {}, "GaugeTime": {}, "children": [{"Label": {}}]})"), "test", screen);
    const auto label = bar->child(size_t(0))->get<Label>();
    const auto unit = std::make_shared<FieldUnit>();
    // The width is the share of time left, out of 288: 61 of 122 seconds give 144. A total of 0
    // gives width 0, not a division by zero. Hours run on past a day, so 26 hours stay 26:00:00.
    const struct
    {
        Duration left;
        int total;
        const char* text;
        int width;
    } cases[] = {
        {26h, 93600, "26:00:00", 288},
        {61s, 122, "00:01:01", 144},
        {5s, 0, "00:00:05", 0},
        {0s, 10, "00:00:00", 0},
    };
    for (const auto& [left, total, text, width] : cases)
    {
        unit->CompletTime = GameTimeManager::Instance()->g_ServerTime + left;
        bar->get<GaugeTime>()->StartTimeSet(unit, total);
        EXPECT_EQ(label->text, text);
        EXPECT_EQ(bar->get<Sprite>()->width, width);
    }
    // The gauge shares the unit, so a changed time counts without another StartTimeSet(). With a
    // minute left the screen must stay.
    unit->CompletTime += 1min;
    player.wait(0.1);
    EXPECT_TRUE(isOpen(e_UiPanel_UpgradeInfo));
    // Once the end has passed, the gauge closes the screen it sits on.
    unit->CompletTime = GameTimeManager::Instance()->g_ServerTime - 1s;
    player.wait(0.1);
    EXPECT_EQ(label->text, "Done!");
    EXPECT_FALSE(isOpen(e_UiPanel_UpgradeInfo));
}

TEST_F(Gauges, ASpriteFillsOrEmptiesOnce)
{
    const auto object = add(R"({"Sprite": {}, "ProgressFillSprite": {"curUISprite": ".", "endSecond": 2}})");
    const auto sprite = object->get<Sprite>();
    const auto progress = object->get<ProgressFillSprite>();
    progress->PlayForward();
    player.wait(0.5);
    // A quarter of the 2 seconds is over, and the sprite empties unless told otherwise: 1 - 0.5 /
    // 2 = 0.75.
    EXPECT_NEAR(sprite->fillAmount, 0.75, 0.02);
    progress->ResetToBeginning();
    player.wait(0.5);
    // Still full after half a second, so going back to the beginning also stops the run.
    EXPECT_EQ(sprite->fillAmount, 1);
    for (const bool fills : {false, true})
    {
        progress->Dir = fills;
        // The second round starts after the first has switched the component off, so PlayForward()
        // must also wake it.
        progress->PlayForward();
        player.wait(2.1);
        EXPECT_EQ(sprite->fillAmount, fills ? 1 : 0);
        EXPECT_FALSE(progress->IsPlay);
        EXPECT_FALSE(progress->enabled());
    }
}

} // namespace
