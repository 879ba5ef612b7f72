#include "dungeon/screens/dg_board_stage_shotcut_script.h"

#include "core/lessons.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/hv_dg_stage_info_prefab.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses dgBoardStageShotcutClass{classOf<DgBoardStageShotcutScript>};

void DgBoardStageShotcutScript::describe(Class<DgBoardStageShotcutScript> c)
{
    using T = DgBoardStageShotcutScript;
    c.fields<&T::stageGroup, &T::stageNextMark, &T::stageBackSprite, &T::stageLabelBackSprite, &T::stageInfoSprite,
             &T::stageInfoLabel, &T::stageAccMark, &T::stageNewMark, &T::stageEndMark, &T::stageSuccessMark,
             &T::stageDelayLabel>();
    c.click("shotcutBtn", &T::ShotcutBtnClick);
}

void DgBoardStageShotcutScript::StartStageShotcut(int board, int slot, bool isLast)
{
    boardIndex = board;
    slotIndex = slot;
    stageNextMark->setActive(!isLast);
    StageShotcutSet(e_StagePlay::None);
}

void DgBoardStageShotcutScript::StageShotcutSet(e_StagePlay play)
{
    constexpr int locked = 394, iconSize = 84; // the texts of the kinds of stages follow
    const auto& user = DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, slotIndex);
    const s_DungeonStageData& stage = dungeonStageAllDataTable.find(user.stageIndex);
    const bool isOpen = user.stageIndex != 0;
    stageBackSprite->spriteName = isOpen ? "dun_icon_stage" : "dun_icon_unable";
    stageLabelBackSprite->spriteName = isOpen ? "d_icon_name" : "d_icon_name2";
    stageInfoSprite->spriteName = isOpen ? ConceptIcon(boardIndex, stage) : "dun_lock";
    FitInto(*stageInfoSprite, iconSize, iconSize);
    stageInfoLabel->text = Text(isOpen ? locked + stage.stageConceptType : locked);
    ShotcutTypeUpdate(play);
}

void DgBoardStageShotcutScript::ShotcutTypeUpdate(e_StagePlay play)
{
    stageDelayLabel->object().setActive(play == e_StagePlay::Delay);
    stageNewMark->setActive(play == e_StagePlay::Ready);
    stageSuccessMark->setActive(play == e_StagePlay::Succeeded);
    stageEndMark->setActive(play == e_StagePlay::Failed);
    stageAccMark->setActive(play == e_StagePlay::Accident);
}

void DgBoardStageShotcutScript::on_update()
{
    if (stageDelayLabel->object().activeSelf())
        stageDelayLabel->text =
            IntSecondToTimeString(DungeonManager::Instance()
                                      ->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, slotIndex)
                                      .stageDelayTime());
}

void DgBoardStageShotcutScript::SelectShotcut(bool isSelected)
{
    stageGroup->setScale(vec3(isSelected ? 1.2f : 1));
}

void DgBoardStageShotcutScript::ShotcutBtnClick()
{
    doGuided("AdventureShotcutBtnClick"_lesson + toText(slotIndex + 1), [this] {
        PlayClick();
        object().getAbove<UIPanelDungeonBordMainScript>()->BoardStageShotcutClick(slotIndex);
    });
}

} // namespace quillhaven
