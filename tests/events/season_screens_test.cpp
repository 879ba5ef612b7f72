// The screens of the calendar's events, as they look without a town.
#include <cstdlib>

#include "engine/picture_maker.h"
#include "engine/ui/label.h"
#include "events/season/event_popups.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "events/season/ui_panel_event_notice.h"
#include "events/season/ui_panel_season_event.h"
#include "events/season/ui_panel_season_event_help.h"
#include "minigames/mini_game_event_tables.h"
#include "tests/ui/screens.h"
#include "town/people/figures.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int blossoms = 1;

class SeasonScreens : public Screens
{
protected:
    SeasonScreens()
    {
        pictureMaker = drawFigure;
        UserDataManager::Instance()->UserLevel() = 10;
        events->CurrentEventIndex = blossoms;
        events->CurrentSeasonEventData = seasonEventData.find(blossoms);
        events->CurrentEventEnd = utcNow() + 50h;
        events->CurrentEventStep = 3;
        events->acquiredRewardList = {2};
    }

    void show(const std::string& name)
    {
        player.wait(1);
        if (const char* folder = std::getenv("PICTURES"))
            player.game.picture()->savePng(folder + ("/" + name + ".png"));
    }

    static bool isShown(const std::string& path)
    {
        const auto object = world().find(path);
        return object && object->active();
    }

    Ref<SeasonEventManager> events = SeasonEventManager::Instance();
};

TEST_F(SeasonScreens, TheFestivalGrowsWithItsSteps)
{
    const auto screen = OpenScreen<UIPanelSeasonEvent>();
    screen->StartSeasonEvent();
    show("season");
    const auto isTicked = [&](size_t step) {
        return screen->object().getBelow<SeasonEventStep>()[step]->object().child("checkBox/checkMark")->active();
    };
    EXPECT_TRUE(isTicked(0));
    EXPECT_FALSE(isTicked(1)) << "its reward still waits";
    EXPECT_TRUE(player.sees("Collect"));

    events->acquiredRewardList.clear();
    events->CurrentEventStep = 4;
    events->CurrentSeasonRankPoint = 7;
    player.wait(0.2);
    EXPECT_TRUE(isTicked(2));
    EXPECT_FALSE(player.sees("Collect"));
    EXPECT_TRUE(player.sees("Rank points: 7"));
    show("season-won");

    screen->StartTestSeasonEvent(blossoms, 9);
    EXPECT_TRUE(isTicked(1) && !isTicked(2)) << "there are three steps: the last one is under way";
}

TEST_F(SeasonScreens, HelpHasThreePagesAndGoesOnOnce)
{
    int closed = 0;
    const auto help = OpenScreen<UIPanelSeasonEventHelp>();
    help->StartSeasonEventHelp(eventUIData.find(blossoms), 0);
    help->CloseCallback = [&] { ++closed; };
    EXPECT_FALSE(isShown("prevBtn"));
    for (const char* page : {"help-1", "help-2"})
    {
        show(page);
        player.tap("nextBtn");
    }
    EXPECT_FALSE(isShown("nextBtn"));
    show("help-3");
    player.tap("prevBtn");
    EXPECT_TRUE(isShown("nextBtn"));
    player.tap("closeBtn");
    player.wait(0.5);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(isOpen(e_UiPanel_SeasonEventHelp));
}

TEST_F(SeasonScreens, ATapOpensAnEventOfTheCalendar)
{
    SeasonEventManager::Instance()->EventScheduleList.assign(eventScheduleList.begin(), eventScheduleList.end());
    const auto calendar = OpenScreen<UIPanelEventNotice>();
    calendar->StartUIPanelEventNotice();
    const auto rows = calendar->object().getBelow<EventNoticeRow>();
    const auto row = [&](size_t number) -> Object& { return rows[number]->object(); };
    EXPECT_TRUE(row(0).child("detail")->active());
    show("calendar");
    const float closedAt = row(2).position().y;
    player.tap(*row(1).child("foldTexture"));
    show("calendar-second");
    EXPECT_TRUE(row(1).child("detail")->active());
    EXPECT_FALSE(row(0).child("detail")->active()) << "one at a time";
    EXPECT_EQ(row(2).position().y, closedAt);
    player.tap(*row(1).child("foldTexture"));
    EXPECT_GT(row(2).position().y, closedAt);
}

TEST_F(SeasonScreens, EventsAreGreetedAndSeenOff)
{
    events->CurrentSeasonEventData.start = *toInstant({2027, 3, 1}); // the first one of the spring
    OpenScreen<UIPanelPopupEventStart>()->StartPopupEventStart();
    player.wait(4);
    show("start");
    EXPECT_TRUE(player.sees(eventUIData.find(blossoms).startDesc));
    screens->HideAllActiveUiObject();

    events->CurrentEventIndex = 0;
    for (int game = 1; game <= 4; ++game)
    {
        events->CurrentMiniGameIndex = game;
        events->CurrentMiniGameData = miniGameEventData.find(game);
        OpenScreen<UIPanelPopupEventStart>()->StartPopupEventStart();
        player.wait(3);
        show("start-game-" + std::to_string(game));
        screens->HideAllActiveUiObject();
    }
    OpenScreen<UIPanelPopupEventAttend>()->StartPopupEventAttend();
    show("attend");
    screens->HideAllActiveUiObject();

    OpenScreen<UIPanelEventPopupScriptBack>()->StartEventEnd(EventType::Season, blossoms, 1);
    show("end");
    EXPECT_TRUE(player.sees(eventUIData.find(blossoms).title));
}

} // namespace
