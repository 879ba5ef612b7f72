// A stage of a board in small, below the large ones: how it stands, and the way there.
#pragma once

#include "dungeon/dungeon_records.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class DgBoardStageShotcutScript : public Component
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/StageShotcutPrefab";

    void StartStageShotcut(int board, int slot, bool isLast);
    void StageShotcutSet(e_StagePlay);
    void SelectShotcut(bool); // the player looks at the stage

    void on_update() override;

    static void describe(Class<DgBoardStageShotcutScript>);

private:
    void ShotcutTypeUpdate(e_StagePlay);
    void ShotcutBtnClick();

    int boardIndex = 0, slotIndex = -1;
    Ref<Object> stageGroup, stageNextMark, stageAccMark, stageNewMark, stageEndMark, stageSuccessMark;
    Ref<Sprite> stageBackSprite, stageLabelBackSprite, stageInfoSprite;
    Ref<Label> stageInfoLabel, stageDelayLabel;
};

} // namespace quillhaven
