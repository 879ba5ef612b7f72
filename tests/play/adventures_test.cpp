// Expeditions as a player has them. ADVENTURES=/tmp ./test Adventures keeps pictures there.
#include <cstdlib>
#include <set>

#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stage/board_stages.h"
#include "heroes/user_heroes.h"
#include "server/expeditions.h"
#include "server/heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;
using enum e_StagePlay;

// Plays expeditions with an account of level 50. A stage goes through the methods in a fixed
// order: open() shows its board, sendHeroes() leaves it Playing, and openChest() waits for
// Succeeded. In between, the caller has to move the clock on by the stage's own time.
class Adventures : public InTown
{
protected:
    static constexpr int zone = 4; // where heroes fight in the town itself

    // The id is read while the first game is still there. That game is dropped before the account
    // changes, and enter() has to follow, for every method below needs a player.
    Adventures()
    {
        const int64_t me = UserDataManager::Instance()->UserGuid();
        player.reset();
        server.change(me, [](Account& account) { account.level = 50; });
        enter();
    }

    void show(const std::string& name)
    {
        if (const char* folder = std::getenv("ADVENTURES"))
            player->game.picture()->savePng(folder + ("/" + name + ".png"));
    }

    void touch(const Object& object) { sweep(*player, {pixelOf(object)}); }

    void open(int board)
    {
        DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
        // The board is looked for before its index is read, since there may be none while the
        // screen is still opening.
        player->waitUntil([=] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(1);
    }

    static std::vector<Ref<BoardStage>> stages() { return FindOpenBoard()->object().getBelow<BoardStage>(); }

    // Polls the stage through a reference, so the caller must hold its Ref until this returns.
    void waitUntil(const BoardStage& stage, e_StagePlay play)
    {
        player->waitUntil([&] { return stage.stageNowPlayType == play; }, 15, "a stage to go on");
        player->wait(0.5);
    }

    void sendHeroes(const BoardStage& stage)
    {
        touch(*stage.object().find("readyBtn"));
        player->wait(0.5);
        tap("Choose for me");
        player->wait(2);
        tap("intoBtn");
        waitUntil(stage, Playing);
    }

    void openChest(const BoardStage& stage)
    {
        waitUntil(stage, Succeeded);
        player->wait(1);
        touch(*stage.object().find("TapArea"));
        player->wait(3);
        tap("OK");
        player->wait(3);
    }
};

TEST_F(Adventures, LeadThroughEveryStageOfEveryBoard)
{
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
    {
        if (board.dungeonIndex == zone)
            continue;
        std::set<int> unplayed;
        for (const s_DungeonStageData& stage : dungeonStageAllDataTable)
            if (stage.boardIndex == board.dungeonIndex)
                unplayed.insert(stage.stageIndex);
        open(board.dungeonIndex);
        // Goes round the places of the board until each stage has been played once: with three
        // places, turns 0, 1, 2, 3 take places 0, 1, 2, 0. A stage that comes up again costs a
        // turn, and erasing it twice does no harm.
        for (size_t turn = 0; !unplayed.empty(); ++turn)
        {
            // Ends the test after turns 0 to 39 if some stage never comes up.
            ASSERT_LT(turn, 40);
            const auto stage = stages()[turn % stages().size()];
            // Read before the heroes leave, so that the erase below names the stage just played,
            // even if its place offers another one afterwards.
            const int index = stage->UserStageData().stageIndex;
            SCOPED_TRACE(index);
            sendHeroes(*stage);
            setUtcNow(utcNow() + std::chrono::seconds(stage->StageData().stageTime));
            openChest(*stage);
            unplayed.erase(index);
            std::cout << board.dungeonIndex << ' ' << index << '\n';
            setUtcNow(utcNow() + 15h); // heroes rest, and get their strength back
        }
        closeAll();
    }
}

} // namespace
