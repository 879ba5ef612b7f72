// The way from the HUD to the season. PICTURES=/tmp ./test SeasonHud keeps pictures there.
#include "events/season/season_event_manager.h"
#include "tests/play/event_days.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

using SeasonHud = EventDays;

TEST_F(SeasonHud, LeadsToTheFestivalAndItsPlaces)
{
    changeAccount([](Account& account) { account.level = 10; });
    enterDuring(EventType::Season, 1);
    closeGreetings();
    const auto events = SeasonEventManager::Instance();
    events->CurrentEventStep = 2;
    events->acquiredRewardList = {1};
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->UIPanelSeasonEventShortcutUpdate();
    player->wait(1.5); // the HUD has come back
    EXPECT_TRUE(hud->object().child("Event/rewardGroup")->active()) << "the first step's reward waits";

    const auto icons = hud->object().child("Event/shotcutGroup");
    tap("Event/shortcutBtn");
    EXPECT_TRUE(icons->active());
    show("season-hud");
    tap("Event/shortcutBtn");
    EXPECT_FALSE(icons->active());

    tap("Event");
    player->waitToSee("Collect");
    show("season-screen");
    closeAll();
}

} // namespace
