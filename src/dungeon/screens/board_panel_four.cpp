#include <algorithm>

#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/board_stages.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

constexpr int floors = 5, topFloor = floors - 1;

} // namespace

UIPanelDungeonBoardTypeFour::UIPanelDungeonBoardTypeFour()
    : BoardPanel({.stage = HVDGStageFourPrefabNew::prefab, .greeting = 77, .guide = 121, .guideToEnded = 143})
{}

const GameScreen<UIPanelDungeonBoardTypeFour> dungeonBoardTypeFourScreen{
    e_UiPanel_DungeonBoardTypeFour, "UIPanelDungeonBoardTypeFour", {.depth = 1100}};

void UIPanelDungeonBoardTypeFour::describe(Class<UIPanelDungeonBoardTypeFour> c)
{
    using T = UIPanelDungeonBoardTypeFour;
    c.base<BoardPanel>();
    c.fields<&T::stageGroup, &T::stageMoveEff>();
    c.field<&T::floorSprite>(floors);
}

int UIPanelDungeonBoardTypeFour::SlotInFront() const
{
    return stagePrefabList.empty() ? -1 : stagePrefabList.back()->slotIndex;
}

void UIPanelDungeonBoardTypeFour::ShowStages(bool isOther)
{
    constexpr int strongerHeroes = 12, floorBoard = 4;
    const auto dungeons = DungeonManager::Instance();
    const int floor = std::min(dungeons->GetUserDungeonBoardData(nowBoardIndex).floorCheck, topFloor);
    if (isOther || floor != SlotInFront())
    {
        MakeFloor(floor);
        EndStageMove();
    }
    StageGroupAllUpdate();
    if (std::exchange(dungeons->userGuidePanel, false))
        OpenScreen<UIUserGuidePopup>()->UIUserGuidePopupStart(strongerHeroes, 0, floorBoard);
}

Ref<BoardStage> UIPanelDungeonBoardTypeFour::MakeFloor(int floor)
{
    const auto stage = MakeStage(stageGroup, floor);
    stage->object().get<HVDGStageFourPrefabNew>()->StageSuccessRewardEnd =
        callOf(this, &UIPanelDungeonBoardTypeFour::StageDownChange);
    FloorSpriteUpdate();
    return stage;
}

void UIPanelDungeonBoardTypeFour::FloorSpriteUpdate()
{
    const int shown = SlotInFront();
    for (int floor = 0; floor < int(floorSprite.size()); ++floor)
    {
        Sprite& icon = *floorSprite[size_t(floor)];
        icon.spriteName = floor > shown ? "dun_icon_unable" : "dun_icon_stage";
        Show(icon.object().child("Light_Sprite"), floor == shown);
    }
}

// From one floor to the next

void UIPanelDungeonBoardTypeFour::StageDownChange()
{
    stagePrefabList.back()->HideInfo();
    if (SlotInFront() < topFloor)
        start(StageMove());
    else
        DBSend_GetRefreshStageList(nowBoardIndex, -1); // the climb begins anew
}

Sequence UIPanelDungeonBoardTypeFour::StageMove()
{
    constexpr double way = 1;
    const vec3 height(0, object().getAbove<UIRoot>()->visibleSize().y, 0), middle(0);
    const auto dungeons = DungeonManager::Instance();
    const auto left = stagePrefabList.back(), next = MakeFloor(SlotInFront() + 1);
    const bool isTop = next->slotIndex == topFloor;
    dungeons->stageMoveAni = true;
    HVSoundManager::Instance()->StartSound(105);
    stageMoveEff->setActive(true);
    next->object().setPosition(-height);
    next->StageUpdate();
    if (isTop)
        next->HideMonsters();
    PositionTween::begin(left->object(), way, height);
    PositionTween::begin(next->object(), way, middle);
    co_await seconds(way);
    EndStageMove();
    if (!isTop)
        co_return;
    dungeons->SetBossAniPlayValue(nowBoardIndex, true);
    dungeons->DungeonStagePlayEnd(nowBoardIndex, topFloor, true);
}

// Only the last floor that was made is left.
void UIPanelDungeonBoardTypeFour::EndStageMove()
{
    const auto shown = stagePrefabList.back();
    for (const auto& floor : std::exchange(stagePrefabList, {shown}))
        if (floor != shown)
            floor->object().destroy();
    shown->object().setPosition(vec3(0));
    stageMoveEff->setActive(false);
    DungeonManager::Instance()->stageMoveAni = false;
}

void UIPanelDungeonBoardTypeFour::on_hidden()
{
    const auto dungeons = DungeonManager::Instance();
    if (dungeons && dungeons->stageMoveAni) // none is there as the game ends
        EndStageMove();
    BoardPanel::on_hidden();
}

bool UIPanelDungeonBoardTypeFour::MayLeave() const
{
    const auto dungeons = DungeonManager::Instance();
    return BoardPanel::MayLeave() && !dungeons->stageMoveAni && !dungeons->GetDungeonBossAniValue(nowBoardIndex);
}

} // namespace quillhaven
