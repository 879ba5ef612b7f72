/*
 * Runs one round between the board and the screen: it sets the missions, counts the time down and
 * passes points, clovers and used items on. SetUI must come first, then StartUI, MissionMake and
 * StartGame, because they build on one another. A round ends by time or by a full board, and both
 * ways lead through EndGame.
 */
#include "minigames/blockpuzzle/binary_mini_game.h"

#include <algorithm>
#include <numeric>

#include "engine/random.h"
#include "engine/world.h"
#include "minigames/blockpuzzle/binary_controller.h"
#include "minigames/blockpuzzle/ui_panel_binary_mini_game.h"
#include "minigames/step_rows.h"

namespace quillhaven
{

const LayoutClasses binaryMiniGameClass{classOf<BinaryMiniGame>};

void BinaryMiniGame::describe(Class<BinaryMiniGame> c)
{
    c.fields<&BinaryMiniGame::gController>();
}

void BinaryMiniGame::SetUI(UIPanelBinaryMiniGame& screen)
{
    gBinaryUI = &screen;
}

void BinaryMiniGame::StartUI()
{
    MiniGameBase::StartUI();
    gMissionDic.clear();
    gController->Init(*this);
}

void BinaryMiniGame::MissionMake()
{
    const s_BinaryGameData& game = gBinaryGameData.first();
    const int step = std::max(CurrentPlayStep(), 1);
    const s_BinaryMissionData row = RowOfStep(game.missionDataList, &s_BinaryMissionData::minStep, step);

    std::vector<int> kinds(game.blockNameList.size());
    std::iota(kinds.begin(), kinds.end(), 0);
    // StartUI emptied gMissionDic, so its size counts the missions drawn. Too few kinds end the
    // loop early.
    while (int(gMissionDic.size()) < row.missionCount && !kinds.empty())
    {
        const int kind = anyOf(kinds);
        std::erase(kinds, kind);
        gMissionDic[kind] = randomInt(row.minCount, row.maxCount + 1);
    }
    // The missions must stand by now, since the dealer favours their kinds.
    gController->GridSpawn();
    gBinaryUI->ShowMissions(gMissionDic, row.score);
}

std::vector<int> BinaryMiniGame::GetMissionKeyList() const
{
    std::vector<int> kinds;
    // Missions that are done stay in with 0 left, so their kinds are still favoured.
    for (const auto& [kind, left] : gMissionDic)
        kinds.push_back(kind);
    return kinds;
}

void BinaryMiniGame::StartGame()
{
    restart(time, CoTime());
}

Sequence BinaryMiniGame::CoTime()
{
    for (double left = gBinaryUI->gGameTime; left > 0; left -= Time::frame)
    {
        gBinaryUI->UpdateTime(float(left));
        co_await nextFrame();
    }
    // The last frame showed a little more than 0.
    gBinaryUI->UpdateTime(0);
    gBinaryUI->SetGameOverType(UIPanelBinaryMiniGame::TIME_OVER);
    EndGame();
}

void BinaryMiniGame::GameScore(int points)
{
    gBinaryUI->UpdateScore(points);
}

void BinaryMiniGame::MissionBlockCheck(int kind)
{
    const auto mission = gMissionDic.find(kind);
    // Stopping at 0 keeps the count from going negative, so a mission once done stays done.
    if (mission == gMissionDic.end() || mission->second == 0)
        return;
    gBinaryUI->UpdateMission(kind, --mission->second);
}

void BinaryMiniGame::AddClover(vec3 worldPlace)
{
    gBinaryUI->AddClover(worldPlace);
}

void BinaryMiniGame::UsedItem(eMiniItem item)
{
    gBinaryUI->ItemUseComplete(item);
}

void BinaryMiniGame::TutorialStep()
{
    if (IsTutorial)
        gBinaryUI->TutorialText(false);
}

void BinaryMiniGame::BlockFullGameOver()
{
    // Otherwise the countdown could end the round a second time.
    time.stop();
    gBinaryUI->SetGameOverType(UIPanelBinaryMiniGame::BLOCK_FULL);
    EndGame();
}

void BinaryMiniGame::EndGame()
{
    // A held piece goes back and an armed item is dropped before the screen settles the result.
    gController->GameOver();
    gBinaryUI->GameOver();
}

void BinaryMiniGame::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    gController->stopSequences();
    for (const auto& grid : gController->GetRemainGridList())
    {
        // GameOver may start the way back to the slot, so the sequences are stopped after it.
        // Blocks cut short while vanishing stay in use until Init collects them.
        grid->GameOver();
        grid->stopSequences();
    }
}

} // namespace quillhaven
