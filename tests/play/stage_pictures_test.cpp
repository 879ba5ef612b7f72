// scratch: pictures of stages in each of their states
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "heroes/user_heroes.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;
using Stage = s_UserDungeonStageData;

// Leads the first stage of four boards through ready, walk, play, accident, chest, failed and
// delay, and saves a picture of each state under /tmp/stages. The states aren't played out: they
// are written into DungeonManager, and the panel is then told to redraw slot 0. The changes to the
// local copy of the stage add up from picture to picture, so the steps must keep their order.
class StagePictures : public InTown
{
protected:
    void picture(const std::string& name) { player->game.picture()->savePng("/tmp/stages/" + name + ".png"); }
};

TEST_F(StagePictures, OfAll)
{
    std::filesystem::create_directories("/tmp/stages");
    const auto dungeons = DungeonManager::Instance();
    std::vector<int> party;
    for (const auto& hero : AllAttackHeroList())
        if (party.size() < 4)
            party.push_back(hero.index);
    // BOARD narrows the run to one board by its number: BOARD=11 leaves just the last screen of
    // the list. Without it, all four are drawn.
    const std::string only = getenv("BOARD") ? getenv("BOARD") : "";
    for (const auto& [screen, board] : {std::pair{e_UiPanel_DungeonBoard, 3},
                                        {e_UiPanel_DungeonBoardTypeThree, 1},
                                        {e_UiPanel_DungeonBoardTypeFour, 2},
                                        {e_UiPanel_DungeonBoardTypeMagic, 11}})
    {
        if (!only.empty() && only != std::to_string(board))
            continue;
        const auto panel = OpenScreen<BoardPanel>(screen);
        panel->DungeonBoardPanelStartServer(board);
        player->wait(2);
        const auto name = "b" + std::to_string(board) + "_";
        picture(name + "1ready");
        Stage stage = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, 0);
        // Kept untouched for the delay picture and for putting the board back at the end.
        const Stage first = stage;
        const auto show = [&](const Stage& next, const char* state) {
            dungeons->AddUserDungeonStageData(board, next);
            dungeons->ServerUserDungeonDataCallBack();
            panel->BoardStageUpdate(0);
            player->wait(1.3);
            picture(name + state);
        };
        stage.heroIndexList = party;
        const auto now = GameTimeManager::Instance()->g_ServerTime;
        // Keeps the stage under way through the next pictures: a play time of 600 would leave 320
        // seconds, far more than the waits use up.
        stage.stageEndTime_DateTime = now + std::chrono::seconds(stage.stagePlayTime / 2 + 20);
        stage.stageType = Stage::Succeeded;
        dungeons->AddUserDungeonStageData(board, stage);
        panel->StageBalloonDisable(0);
        panel->StartStageMoveUpdate(0);
        player->wait(0.5);
        picture(name + "2walk");
        dungeons->ServerUserDungeonDataCallBack();
        player->wait(2);
        picture(name + "3play");
        const auto timer = dungeons->GetStageTimeDataList(board, 0);
        timer->accidentIndex = 0;
        timer->accidentPlay = true;
        panel->AccidentUpdate(0, 0);
        player->wait(0.6);
        picture(name + "4accident");
        timer->AccidentActionEnd();
        panel->AccidentUpdate(0, -1);
        // Changes the local copy alone; the manager gets the cleared time with the failed stage,
        // through show().
        stage.stageEndTime_DateTime = {};
        dungeons->PlayDungeonEndCallBack(board, 0);
        player->wait(1.3);
        picture(name + "5chest");
        stage.stageType = Stage::Failed;
        show(stage, "6failed");
        stage = first;
        stage.stageDelayTime_DateTime = now + std::chrono::seconds(600);
        show(stage, "7delay");
        dungeons->AddUserDungeonStageData(board, first);
        player->pressBack();
        player->wait(1);
    }
}

} // namespace
