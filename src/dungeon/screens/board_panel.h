// A board of expeditions, on a screen of its own: its stages, what the player has of gold, cash and stamina, and the
// way out.
#pragma once

#include "dungeon/board_view.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class BoardPanel : public HVUIPanelInterface, public BoardView
{
public:
    int nowBoardIndex = 0; // the board that is shown; 0: none yet

    virtual void DungeonBoardPanelStartServer(int /*board*/) {} // asks the server for it
    virtual void DungeonBoardPanelStart(int /*board*/) {}       // shows what it has told

    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    void StartStageMoveUpdate(int /*slot*/) override {}
    void BoardStageUpdate(int /*slot*/) override {}
    void StartBossStageUpdate(int /*slot*/) override {}
    void AccidentUpdate(int /*slot*/, int /*accident*/) override {}
    void ServerAccidentCallBack(int /*slot*/, const s_RewardItemData&) override {}
    void CloseCashPopup() override {}
};

} // namespace quillhaven
