// Watches an expedition on its way: accidents happen and pass, and at last it is over. The slot's record knows when.
#pragma once

#include "dungeon/dungeon_stages.h"

namespace quillhaven
{

class DGStageTimeScript
{
public:
    const int boardIndex, slotIndex;
    bool accidentPlay = false; // one waits for the player's help
    int accidentIndex = -1;    // of the stage's accidents: the one that waits, or comes next

    DGStageTimeScript(int board, int slot) : boardIndex(board), slotIndex(slot) {}

    void DGStagePlayTimeUpdate(); // once a frame
    void AccidentActionEnd();     // the player has helped, or nobody: the next one may come

private:
    void AccidentPlayCheck(const s_DungeonStageData&, int secondsLeft);
};

} // namespace quillhaven
