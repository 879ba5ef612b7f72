#include "dungeon/stage/board_stages.h"

namespace quillhaven
{

void BoardStage::StartHV_DGStagePrefab(int board, int slot)
{
    boardIndex = board;
    slotIndex = slot;
}

void BoardStage::describe(Class<BoardStage> c)
{
    c.base<StageObject>().field("infoPrefab", &BoardStage::infoPrefab);
}

void HVDGStagePrefabNew::describe(Class<HVDGStagePrefabNew> c)
{
    c.base<BoardStage>();
}

void HVDGStageThreePrefabNew::describe(Class<HVDGStageThreePrefabNew> c)
{
    c.base<BoardStage>();
}

void HVDGStageMagicPrefabNew::describe(Class<HVDGStageMagicPrefabNew> c)
{
    c.base<HVDGStageThreePrefabNew>();
}

void HVDGStageFourPrefabNew::describe(Class<HVDGStageFourPrefabNew> c)
{
    c.base<BoardStage>();
}

} // namespace quillhaven
