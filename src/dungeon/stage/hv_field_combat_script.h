// A stage in the town itself: heroes and monsters fight around its place, for all to see.
#pragma once

#include "core/game.h"
#include "dungeon/board_view.h"
#include "dungeon/dungeon_records.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVFieldCombatScript : public Component, public BoardView
{
public:
    e_StagePlay stageNowPlayType = e_StagePlay::None; // none until its board is there

    void StartHV_DGStagePrefab(int /*board*/) {}
    void OnClickFieldCombatZone() {}

    void StartStageMoveUpdate(int /*slot*/) override {}
    void BoardStageUpdate(int /*slot*/) override {}
    void StartBossStageUpdate(int /*slot*/) override {}
    void AccidentUpdate(int /*slot*/, int /*accident*/) override {}
    void ServerAccidentCallBack(int /*slot*/, const s_RewardItemData&) override {}
    void CloseCashPopup() override {}

    static void describe(Class<HVFieldCombatScript>) {}
};

} // namespace quillhaven
