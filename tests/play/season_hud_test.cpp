// The way from the HUD to the season. PICTURES=/tmp ./test SeasonHud keeps pictures there.
#include "events/season/season_event_manager.h"
#include "tests/play/in_town.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

using SeasonHud = InTown;

TEST_F(SeasonHud, LeadsToTheFestivalAndItsPlaces)
{
    changeAccount([](Account& account) { account.level = 10; });
    enter();
    closeAll();
    beginSeason(5);
    const auto events = SeasonEventManager::Instance();
    events->CurrentEventEnd = utcNow() + 50h;
    events->CurrentEventStep = 2;
    events->acquiredRewardList = {1};
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->UIPanelSeasonEventShortcutUpdate();
    hud->object().child("Event")->setActive(true);
    player->wait(1.5); // the HUD has come back
    EXPECT_TRUE(hud->object().child("Event/rewardGroup")->active()) << "the first step's reward waits";

    const auto icons = hud->object().child("Event/shotcutGroup");
    tap("Event/shortcutBtn");
    EXPECT_TRUE(icons->active());
    show("season-hud");
    tap("Event/shortcutBtn");
    EXPECT_FALSE(icons->active());

    tap("Event");
    player->waitToSee("Take it!");
    show("season-screen");
    closeAll();
}

} // namespace
