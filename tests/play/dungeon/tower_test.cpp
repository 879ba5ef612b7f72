// The crooked tower, which is climbed floor by floor.
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stage/stage_reward_box_ani_script.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class CrookedTower : public InTown
{
protected:
    static constexpr int board = 2;

    CrookedTower() : InTown([](Account& account) { account.level = 12; }) { open(); }

    void open()
    {
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
        player->waitUntil([] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the tower");
        player->wait(2);
    }

    void win(size_t floor) // a party is back from there
    {
        changeAccount([=](Account& account) {
            Board& tower = account.part<Expeditions>().boards[board];
            tower.floor = int(floor);
            tower.places.at(floor).outcome = StagePlace::Succeeded;
            tower.places.at(floor).end = toText(utcNow() - 1min);
        });
        enter();
        open();
        asked("");
    }

    void openChest()
    {
        player->tap("StageRewardBoxAni/TapArea");
        player->waitUntil([] { return IsOpen(e_UiPanel_DGReward); }, 10, "the rewards");
    }

    static int floor() { return FindOpenBoard()->object().getBelow<BoardStage>().back()->slotIndex; }
};

// Each floor is settled by one request.
TEST_F(CrookedTower, LeadsUpAndBackToItsFoot)
{
    constexpr int top = 4;
    for (const int won : {0, top})
    {
        win(size_t(won));
        openChest();
        player->wait(5);
        player->pressBack();
        player->wait(4);
        EXPECT_EQ(asked("rewardstage"), 1);
        EXPECT_EQ(floor(), won == top ? 0 : won + 1);
    }
}

// They saw the rewards, and then the game was killed.
TEST_F(CrookedTower, GoesOnFromWhereItWasLeft)
{
    win(0);
    openChest();
    for (int games = 0; games < 2; ++games)
    {
        enter();
        open();
        player->wait(3);
        EXPECT_EQ(floor(), 1);
    }
    EXPECT_EQ(asked("rewardstage"), 1);
}

} // namespace
