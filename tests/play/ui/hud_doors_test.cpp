// Every button of the town's HUD leads somewhere, at every level, and none lies on another. PICTURES=/tmp ./test
// HudDoors keeps pictures there.
#include "buildings/shop/ui_building.h"
#include "engine/ui/above.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/widget.h"
#include "production/ui_product_drag.h"
#include "tests/play/in_town.h"
#include "ui/plain_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class HudDoors : public InTown
{
protected:
    static constexpr int threeDayTree = 635;

    void enterAt(int level)
    {
        changeAccount([level](Account& account) {
            account.level = level;
            account.town.units[9000] = {.guid = 9000, .kind = threeDayTree, .x = 13, .z = 45}; // or it is taught first
        });
        enter();
        listen();
        closeAll();
    }

    static std::vector<Ref<Button>> buttons()
    {
        std::vector<Ref<Button>> shown;
        for (const auto& button : UiManager::Instance()->GetUiMain()->getBelow<Button>())
            if (button->counts() && button->enabled() && shownAlpha(button->object()) > 0.9f)
                shown.push_back(button);
        return shown;
    }

    static bool isPlain() { return !UiManager::Instance()->GetUiRoot2D()->getBelow<PlainScreen>().empty(); }

    void press(const Ref<Button>& button)
    {
        const std::string name = button->object().name;
        SCOPED_TRACE(name);
        player->tap(button->object());
        player->wait(1.5);
        EXPECT_FALSE(isPlain()) << name << " opens nothing but its name";
        listen();
        closeAll();
        player->wait(0.5);
    }
};

TEST_F(HudDoors, LeadSomewhere)
{
    for (const int level : {1, 5, 10, 20})
    {
        SCOPED_TRACE("level " + std::to_string(level));
        enterAt(level);
        const auto shown = buttons();
        EXPECT_GE(shown.size(), 3u);
        for (const auto& button : shown)
            if (button && button->counts())
                press(button);
    }
}

// A hidden button that can still be touched would keep what lies below it, as a hammer over a site, from the player.
TEST_F(HudDoors, TakeNoTouchWhereNothingShows)
{
    const auto shows = [](const Ref<Widget>& widget) { return shownAlpha(widget->object()) > 0; };
    for (const int level : {3, 12})
    {
        enterAt(level);
        for (const auto& area : UiManager::Instance()->GetUiMain()->getBelow<TouchArea>())
            if (shownAlpha(area->object()) > 0 && !area->object().get<Panel>())
                EXPECT_TRUE(std::ranges::any_of(area->object().getBelow<Widget>(), shows))
                    << area->object().name << " at level " << level;
    }
}

// Whoever comes back finds those again that a new level has brought.
TEST_F(HudDoors, StandThereFromTheStart)
{
    for (const int level : {3, 4, 5})
    {
        SCOPED_TRACE("level " + std::to_string(level));
        enterAt(level);
        for (const char* door : {"Mail", "News", "Offer"})
            EXPECT_TRUE(player->sees(door)) << door;
    }
}

// Whoever reaches for one right after the start doesn't touch its neighbour, however long they read what greets them.
TEST_F(HudDoors, StayWhereTheyAppear)
{
    changeAccount([](Account& account) { account.level = 20; });
    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    std::map<std::string, vec3> places;
    for (int moment = 1; moment <= 300; ++moment)
    {
        player->wait(0.1);
        if (moment % 50 == 0 && UiManager::Instance()->ActivePanelCount() > 0)
            player->pressBack();
        for (const auto& button : buttons())
        {
            const vec3 place = button->object().worldPosition();
            EXPECT_EQ(places.try_emplace(button->object().name, place).first->second, place) << button->object().name;
        }
    }
    EXPECT_TRUE(places.contains("gLevelPassBtn"));
}

// Nothing greets newcomers that they would have to wait for.
TEST_F(HudDoors, AppearAtOnceAtFirst)
{
    changeAccount([](Account& account) { account.level = 3; });
    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    player->wait(2);
    EXPECT_TRUE(std::ranges::any_of(
        buttons(), [](const Ref<Button>& button) { return button->object().name == "starterPackageObj"; }));
}

// Offers take their turn in a quiet town. Whoever sows at once has none.
TEST_F(HudDoors, AppearAlsoWhileThePlayerSows)
{
    constexpr int field = 39;
    changeAccount([](Account& account) { account.level = 20; });
    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    UiManager::Instance()->GetUIProductDragScrt()->StartProductDrag(town()->FieldUnitByIndex(field), false);
    player->wait(5);
    show("sowing");
    ASSERT_TRUE(UiManager::Instance()->GetUIProductDragState());
    EXPECT_TRUE(std::ranges::any_of(
        buttons(), [](const Ref<Button>& button) { return button->object().name == "gLevelPassBtn"; }));
}

TEST_F(HudDoors, StayHiddenBehindWhatOpensAtOnce)
{
    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    OpenScreen<UIBuilding>()->StartUIBuilding();
    player->wait(2);
    const auto hud = UiManager::Instance()->GetUiMain()->get<Panel>();
    EXPECT_EQ(hud->alpha, 0);
    player->pressBack();
    player->wait(1);
    EXPECT_EQ(hud->alpha, 1);
}

TEST_F(HudDoors, LeaveWhatMillAndSawmillHaveMadeInSightWhereTheTownOpens)
{
    constexpr int sawmill = 8, mill = 12, flour = 201;
    enterAt(12);
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == sawmill || unit.kind == mill)
                unit.products[1] = {unit.kind == mill ? flour : wood, toText(utcNow()), 0, 1, 4};
    });
    enter();
    closeGreetings();
    for (const int kind : {sawmill, mill})
    {
        SCOPED_TRACE(kind);
        const auto balloon = town()->FieldUnitByIndex(kind)->ProductItemBalloon;
        ASSERT_TRUE(balloon);
        const auto touched = touchEvents().topmostAt(pixelOf(*balloon));
        EXPECT_FALSE(touched && touched->getAbove<UIMain>()) << touched->name;
    }
}

// In wide windows and in tall ones.
TEST_F(HudDoors, LieBesideOneAnother)
{
    constexpr float shadow = 7; // of a card
    const auto areaOf = [](const Ref<Widget>& widget) {
        const Rect card = widget->localRect();
        const auto& place = widget->object();
        return Rect{vec2(place.toWorld({card.low + shadow, 0})), vec2(place.toWorld({card.high - shadow, 0}))};
    };
    for (const int level : {1, 8, 20})
    {
        enterAt(level);
        for (const auto& [width, height] : {std::pair(1280, 800), {1920, 1080}, {800, 1200}})
        {
            const std::string name = "hud-" + std::to_string(level) + "-" + std::to_string(width);
            SCOPED_TRACE(name);
            player->resize(width, height);
            player->wait(1.5);
            show(name);
            std::vector<Ref<Widget>> cards{
                UiManager::Instance()->GetUiMain()->child("Exp/levelBackSprite")->get<Widget>()};
            for (const auto& button : buttons())
                if (const auto card = button->object().get<Widget>())
                    cards.push_back(card);
            for (size_t i = 0; i < cards.size(); ++i)
                for (size_t j = 0; j < i; ++j)
                {
                    const vec2 shared = areaOf(cards[i]).cutTo(areaOf(cards[j])).size();
                    EXPECT_FALSE(shared.x > 0 && shared.y > 0)
                        << cards[i]->object().name << " on " << cards[j]->object().name;
                }
        }
    }
}

} // namespace
