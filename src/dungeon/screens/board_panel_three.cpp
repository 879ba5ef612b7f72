#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_gauges.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/board_stages.h"
#include "engine/text.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

vec3 PlaceOf(const std::string& text) // "x,y"
{
    const size_t comma = std::min(text.find(','), text.size() - 1);
    return {readNumber<float>(text.substr(0, comma)), readNumber<float>(text.substr(comma + 1)), 0};
}

} // namespace

UIPanelDungeonBoardTypeThree::UIPanelDungeonBoardTypeThree()
    : BoardPanel({.stage = HVDGStageThreePrefabNew::prefab, .greeting = 446, .guide = 120, .guideToEnded = 142})
{}

UIPanelDungeonBoardTypeMagic::UIPanelDungeonBoardTypeMagic()
    : UIPanelDungeonBoardTypeThree(
          {.stage = HVDGStageMagicPrefabNew::prefab, .greeting = 446, .guide = 145, .guideToEnded = 142})
{}

const GameScreen<UIPanelDungeonBoardTypeThree> dungeonBoardTypeThreeScreen{
    e_UiPanel_DungeonBoardTypeThree, "UIPanelDungeonBoardTypeThree", {.depth = 1100}};
const GameScreen<UIPanelDungeonBoardTypeMagic> dungeonBoardTypeMagicScreen{
    e_UiPanel_DungeonBoardTypeMagic, "UIPanelDungeonBoardTypeMagic", {.depth = 1100}};

void UIPanelDungeonBoardTypeThree::describe(Class<UIPanelDungeonBoardTypeThree> c)
{
    c.base<BoardPanel>();
    c.field<&UIPanelDungeonBoardTypeThree::gauges>();
    c.field<&UIPanelDungeonBoardTypeThree::stageParent>("stageGroup", 3);
}

void UIPanelDungeonBoardTypeMagic::describe(Class<UIPanelDungeonBoardTypeMagic> c)
{
    c.base<UIPanelDungeonBoardTypeThree>();
}

void UIPanelDungeonBoardTypeThree::ShowStages(bool isOther)
{
    if (isOther)
        MakeStages();
    StageGroupAllUpdate();
}

void UIPanelDungeonBoardTypeThree::MakeStages()
{
    for (const auto& stage : std::exchange(stagePrefabList, {}))
        if (stage)
            stage->object().destroy();
    const auto& places = dungeonBoardAllDataTable.find(nowBoardIndex).stagePosition;
    for (size_t slot = 0; slot < std::min(places.size(), stageParent.size()); ++slot)
    {
        stageParent[slot]->setPosition(PlaceOf(places[slot]));
        MakeStage(stageParent[slot], int(slot));
    }
}

} // namespace quillhaven
