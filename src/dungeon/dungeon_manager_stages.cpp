// A stage from its start to its end. Heroes are sent, accidents happen on the way, and when all is settled the slot
// holds the next stage.
#include <algorithm>

#include "core/state_manager.h"
#include "dungeon/board_view.h"
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/ui_panel_dg_start_boss_ani_script.h"
#include "dungeon/screens/ui_panel_dungeon_start_script.h"
#include "heroes/user_heroes.h"
#include "ui/open_screen.h"

namespace quillhaven
{

void DungeonManager::DungeonStartUIStart(int board, int slot, int requirement)
{
    if (const auto screen = OpenScreen<UIPanelDungeonStartScript>())
        screen->StartDungeonStartPanel(board, slot, requirement);
}

void DungeonManager::DungeonStagePlayStart(int board, int slot)
{
    if (BoardView* view = ViewOf(board))
        view->StartStageMoveUpdate(slot);
    ShortcutCheck();
}

// On the way

void DungeonManager::ServerUserDungeonDataCallBack()
{
    for (const s_UserDungeonBoardData& board : userDungeonData)
        for (const s_UserDungeonStageData& stage : board.userDungeonStageData)
            if ((stage.stageEndTime_DateTime.isSet() || stage.stageDelayTime_DateTime.isSet()) &&
                !GetStageTimeDataList(board.boardIndex, stage.slotIndex))
                stageTimeDataScriptList.push_back(
                    std::make_shared<DGStageTimeScript>(board.boardIndex, stage.slotIndex));
    ShortcutCheck();
}

DGStageTimeScript* DungeonManager::GetStageTimeDataList(int board, int slot) const
{
    const auto found = std::ranges::find_if(stageTimeDataScriptList, [=](const auto& timer) {
        return timer->boardIndex == board && timer->slotIndex == slot;
    });
    return found == stageTimeDataScriptList.end() ? nullptr : found->get();
}

void DungeonManager::on_update()
{
    const auto state = StateManager::Instance();
    if (!IsOwnTown() || state->activeChangeScene || state->activeLoading ||
        state->game_Load_Stage != GAME_LOAD_STAGE::LOAD_DATA_END || state->GetLevel_2_State() != L2_PLAY_FIELD_GAME)
        return;
    for (const auto& timer : std::vector(stageTimeDataScriptList)) // one that is over leaves the list
        timer->DGStagePlayTimeUpdate();
    if (std::exchange(areNoticesStale, false))
        TellNotices();
}

void DungeonManager::AccidentPlayStartCallBack(int board, int slot, int accident)
{
    if (BoardView* view = ViewOf(board))
        view->AccidentUpdate(slot, accident);
    ShortcutCheck();
}

void DungeonManager::AccidentTimeOverCallBack(int board, int slot)
{
    AccidentPlayStartCallBack(board, slot, -1);
}

void DungeonManager::ServerAccidentCallBack(int board, int slot, const s_RewardItemData& reward)
{
    if (BoardView* view = ViewOf(board))
        view->ServerAccidentCallBack(slot, reward);
}

void DungeonManager::PlayDungeonEndCallBack(int board, int slot)
{
    std::erase_if(stageTimeDataScriptList,
                  [=](const auto& timer) { return timer->boardIndex == board && timer->slotIndex == slot; });
    s_UserDungeonStageData stage = GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    stage.stageEndTime_DateTime = stage.stageDelayTime_DateTime = {};
    AddUserDungeonStageData(board, stage);
    if (BoardView* view = ViewOf(board))
    {
        view->BoardStageUpdate(slot);
        view->CloseCashPopup(slot);
    }
    ShortcutCheck();
}

// How it ends

void DungeonManager::DungeonEndUIStart(int board, int slot, bool givesUp)
{
    const auto& stage = GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    if (stage.stageType == s_UserDungeonStageData::Succeeded)
        return;
    UnUseDungeonHeroListByUserIndex(stage.heroIndexList);
    RenewHeroListAll();
    DBSend_GetRewardStageData(board, slot, true, givesUp, true);
    ShortcutCheck();
}

void DungeonManager::DungeonStagePlayEnd(int board, int slot, bool tellsRequirement)
{
    BoardView* view = ViewOf(board);
    if (GetDungeonBossAniValue(board))
    {
        if (view)
            view->StartBossStageUpdate(slot);
        return EnterBoss(board);
    }
    if (view)
        view->BoardStageUpdate(slot);
    const auto& next = GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    const e_BoardKind kind = KindOf(dungeonBoardAllDataTable.find(board));
    if (view && tellsRequirement && next.requireIndex != 0 && kind != e_BoardKind::Four && kind != e_BoardKind::Zone)
        if (const auto banner = OpenScreen<UIPanelDGStartBossAniScript>())
            banner->StartUIPanelDGStartRequire(dungeonStageAllDataTable.find(next.stageIndex).stageTitle);
}

void DungeonManager::EnterBoss(int board)
{
    if (const auto boss = OpenScreen<UIPanelDGStartBossAniScript>())
        boss->StartUIPanelDGStartBoss(board, true, false);
}

bool DungeonManager::GetDungeonBossAniValue(int board) const
{
    const auto due = bossAniCheckValue.find(board);
    return due != bossAniCheckValue.end() && due->second;
}

void DungeonManager::DungeonStagePlayEndGageEff(int board, int slot, e_BoardGauge gauge)
{
    if (BoardView* view = ViewOf(board))
        view->GageEffMove(slot, gauge);
}

void DungeonManager::DungeonBoardGageUpdate(int board)
{
    if (BoardView* view = ViewOf(board))
        view->UiGageCheck();
}

} // namespace quillhaven
