// Its stages stand side by side, and a small picture of each below them leads there.
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_gauges.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/screens/dg_board_stage_shotcut_script.h"
#include "dungeon/stage/board_stages.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/scroll_view.h"
#include "engine/world.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

UIPanelDungeonBordMainScript::UIPanelDungeonBordMainScript()
    : BoardPanel({.stage = HVDGStagePrefabNew::prefab, .greeting = 78, .guide = 122, .guideToEnded = 144})
{}

const GameScreen<UIPanelDungeonBordMainScript> dungeonBordMainScreen{
    e_UiPanel_DungeonBoard, "UIPanelDungeonBoard", {.depth = 1100}};

void UIPanelDungeonBordMainScript::describe(Class<UIPanelDungeonBordMainScript> c)
{
    using T = UIPanelDungeonBordMainScript;
    c.base<BoardPanel>();
    c.field<&T::gauges>();
    c.field<&T::scrollView>("Stages");
    c.fields<&T::stageGroup, &T::stageShotcutGroup, &T::stageIntoCountLabel, &T::bottomLabel, &T::leftArrowBtn,
             &T::rightArrowBtn>();
    c.click("leftArrowBtn", &T::LeftArrowClick).click("rightArrowBtn", &T::RightArrowClick);
}

void UIPanelDungeonBordMainScript::on_create()
{
    scrollView->onRest = callOf(this, &UIPanelDungeonBordMainScript::CenterOnChildFinished);
}

void UIPanelDungeonBordMainScript::ShowStages(bool isOther)
{
    if (isOther)
        MakeStages();
    bottomLabel->text = dungeonBoardAllDataTable.find(nowBoardIndex).dungeonRewardText;
    IntoCountLabelUpdate();
    centerStageObj = {};
    scrollView->move(-vec2(scrollView->object().position()));
    BoardStageShotcutClick(0);
    StageGroupAllUpdate();
}

void UIPanelDungeonBordMainScript::MakeStages()
{
    constexpr float stagesApart = 1400;
    const int count = dungeonBoardAllDataTable.find(nowBoardIndex).boardMaxStage;
    for (const auto& [board, row] : rows)
        row->setActive(false);
    Ref<Object>& row = rows[nowBoardIndex];
    if (!row)
    {
        row = world().create("Board", stageGroup);
        for (int slot = 0; slot < count; ++slot)
            MakeStage(row, slot)->object().setPosition({stagesApart * float(slot), 0, 0});
    }
    row->setActive(true);
    scrollView->rows = row;
    MakeShortcuts(count);
}

void UIPanelDungeonBordMainScript::MakeShortcuts(int count)
{
    constexpr float shortcutsApart = 215;
    stageShotcutGroup->destroyChildren();
    shortcuts.clear();
    for (int slot = 0; slot < count; ++slot)
    {
        const auto shortcut = addChild(stageShotcutGroup, DgBoardStageShotcutScript::prefab);
        shortcuts.push_back(shortcut->get<DgBoardStageShotcutScript>());
        shortcuts.back()->StartStageShotcut(nowBoardIndex, slot, slot + 1 == count);
        StageOf(slot)->PlayChanged = callOf(shortcuts.back(), &DgBoardStageShotcutScript::StageShotcutSet);
    }
    LineUp(stageShotcutGroup->children(), shortcutsApart);
}

void UIPanelDungeonBordMainScript::StartStageMoveUpdate(int slot)
{
    BoardPanel::StartStageMoveUpdate(slot);
    IntoCountLabelUpdate();
}

void UIPanelDungeonBordMainScript::IntoCountLabelUpdate()
{
    stageIntoCountLabel->text =
        Text(265) + toText(DungeonManager::Instance()->GetDungeonIntoCount(nowBoardIndex)) + Text(266);
}

// From one stage to the other

int UIPanelDungeonBordMainScript::SlotInFront() const
{
    return centerStageObj ? centerStageObj->slotIndex : 0;
}

void UIPanelDungeonBordMainScript::BoardStageShotcutClick(int slot)
{
    if (const auto stage = StageOf(slot))
        CenterOn(stage->object());
}

bool UIPanelDungeonBordMainScript::IsInView(const StageObject& stage) const
{
    return centerStageObj && centerStageObj->slotIndex == stage.slotIndex;
}

bool UIPanelDungeonBordMainScript::StageTouched(StageObject& stage)
{
    if (IsInView(stage))
        return BoardPanel::StageTouched(stage);
    CenterOn(stage.object());
    return false;
}

void UIPanelDungeonBordMainScript::CenterOn(Object& stage)
{
    scrollView->centreOn(vec2(scrollView->object().toLocal(stage.worldPosition())));
    CenterOnChildFinished(stage);
}

void UIPanelDungeonBordMainScript::CenterOnChildFinished(Object& centred)
{
    const auto stage = centred.get<BoardStage>();
    if (stage == centerStageObj)
        return;
    HideToolTip();
    centerStageObj = stage;
    const int slot = stage->slotIndex, last = int(shortcuts.size()) - 1;
    for (int i = 0; i <= last; ++i)
        shortcuts[size_t(i)]->SelectShotcut(i == slot);
    leftArrowBtn->setActive(slot > 0);
    rightArrowBtn->setActive(slot < last);
    stage->PlaySound();
}

} // namespace quillhaven
