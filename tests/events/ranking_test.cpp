// The ranking of an event, as players see it.
#include "events/ranks/event_rank_screens.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/ui_panel_step_reward.h"
#include "server/events/ranking.h"
#include "server/neighbours.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

const Folder serverTables("content/tables");

struct SecondDayOfTheTower
{
    SecondDayOfTheTower() { setUtcNow(event.start + 30h); }

    const RunningEvent event = eventAt(serverTables, nextStart(serverTables, EventType::MiniGame, 1, utcNow()));
};

struct RankingOfTheTower : SecondDayOfTheTower, InTown
{
    std::string best() const
    {
        return std::ranges::max(
                   neighbours(serverTables), {},
                   [this](const Neighbour& who) { return pointsOfNeighbour(serverTables, who, event, utcNow()); })
            .name.eng;
    }
};

TEST_F(RankingOfTheTower, TellsWhoIsAheadAndWhatThatBrings)
{
    closeAll();
    OpenScreen<UIPanelEventRank>()->StartEventRank(EventType::MiniGame, event.index);
    player->waitToSee(UserDataManager::Instance()->NickName());
    player->wait(0.5);
    show("rivals");
    tap("tabs/Guild");
    EXPECT_TRUE(player->sees("Join a guild"));
    player->wait(2);
    tap("rewardBtn");
    EXPECT_TRUE(player->sees("From place 11"));
    show("prizes");
    tap("UIPanelPopupEventRankReward/body/exitBtn");

    tap("tabs/Everyone");
    player->waitToSee(best());
    show("everyone");
    tap("rewardBtn");
    EXPECT_TRUE(player->sees("The world's towers"));
    show("world");
    closeAll();

    OpenScreen<UIPanelPopupEventRank>()->StartPopupEventRank(EventType::MiniGame, event.index, 2);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Place 2 among your rivals!"));
    show("prize");
    FindScreen<UIPanelPopupEventRank>()->SystemCloseCall();
    player->wait(0.5);

    SeasonEventManager::Instance()->CurrentMiniGameData = miniGameEventData.find(event.index);
    OpenScreen<UIPanelStepReward>()->StartMiniGameStepReward();
    player->wait(0.5);
    EXPECT_TRUE(player->sees("60 points"));
    show("steps");
    closeAll();
}

} // namespace
