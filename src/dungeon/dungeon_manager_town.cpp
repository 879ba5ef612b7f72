// The way from the town to the boards: places that lead there, the balloons over them, and what the HUD tells.
#include <algorithm>

#include "core/state_manager.h"
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/party_choice.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/screens/dg_balloon_script.h"
#include "dungeon/screens/ui_panel_dg_start_boss_ani_script.h"
#include "dungeon/stage/hv_field_combat_script.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "town/editing/field_input_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

e_UiPanel ScreenOf(e_BoardKind kind)
{
    switch (kind)
    {
    case e_BoardKind::Three:
        return e_UiPanel_DungeonBoardTypeThree;
    case e_BoardKind::Magic:
        return e_UiPanel_DungeonBoardTypeMagic;
    case e_BoardKind::Four:
        return e_UiPanel_DungeonBoardTypeFour;
    default:
        return e_UiPanel_DungeonBoard;
    }
}

bool HasScreen(e_BoardKind kind)
{
    return kind != e_BoardKind::Zone && kind != e_BoardKind::None;
}

bool IsTownOpen()
{
    const auto state = StateManager::Instance();
    return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
}

// The story shows the boss before the first board of three stages.
bool IsBossToldOf()
{
    constexpr int storyLevel = 11, storyStep = 160100;
    const auto tutorial = TutorialManager::Instance();
    return tutorial->TutorialState() && UserDataManager::Instance()->UserLevel() == storyLevel &&
           tutorial->tutorialData.index == storyStep;
}

} // namespace

// Who shows a board

Ref<HVFieldCombatScript> DungeonManager::ZoneOf(const s_DungeonBoardData& board) const
{
    const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(board.eventObjectIndex);
    return KindOf(board) == e_BoardKind::Zone && place ? place->get<HVFieldCombatScript>() : nullptr;
}

BoardView* DungeonManager::ViewOf(int board) const
{
    const s_DungeonBoardData& row = dungeonBoardAllDataTable.find(board);
    const e_BoardKind kind = KindOf(row);
    if (!HasScreen(kind))
    {
        const auto zone = ZoneOf(row);
        return zone && zone->stageNowPlayType != e_StagePlay::None ? zone.get() : nullptr;
    }
    const auto panel = FindOpenScreen<BoardPanel>(ScreenOf(kind));
    return panel && panel->nowBoardIndex == board ? panel.get() : nullptr;
}

// The way there

void DungeonManager::EventDungeonObjectTouch(int eventObj)
{
    const s_DungeonBoardData& board = GetDungeonBoardDataByEventObjIndex(eventObj);
    const e_BoardKind kind = KindOf(board);
    if (board.dungeonIndex == 0 || kind == e_BoardKind::None)
        return;
    const auto places = HVEventObjectsManager::Instance();
    if (s_MapEventObj place = places->MapEventObjDataByEventObjID(eventObj); place.event_play == 0)
    {
        place.event_play = 1;
        places->MapEventObjUpdateByMapEventObjData(place, {}, true, true);
        FieldDungeonObjAddBalloon();
    }
    else if (const auto zone = ZoneOf(board); zone && zone->stageNowPlayType != e_StagePlay::None)
        return zone->OnClickFieldCombatZone();
    if (!HasScreen(kind))
        DBSend_GetUserDungeonBoardData(board.dungeonIndex, true, false, true);
    else if (const auto panel = OpenScreen<BoardPanel>(ScreenOf(kind)))
        panel->DungeonBoardPanelStartServer(board.dungeonIndex);
}

void DungeonManager::DungeonBoardUIStart(int index)
{
    const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(index);
    if (board.boardIcon.empty() || eventObjAllData.find(board.eventObjectIndex).model_name.empty())
        return;
    if (const auto zone = ZoneOf(board))
        zone->StartHV_DGStagePrefab(index);
    else
        start(ShowBoard(index));
    ShortcutCheck();
}

// A board that is open already stays beneath whatever stands before it. Another one would lie over a message that tells
// why it is shown anew: that is read first.
Sequence DungeonManager::ShowBoard(int index)
{
    const e_BoardKind kind = KindOf(dungeonBoardAllDataTable.find(index));
    const auto findOpen = [kind] { return FindOpenScreen<BoardPanel>(ScreenOf(kind)); };
    co_await until([=] { return findOpen() || !IsOpen(e_UiPanel_HVPopupNew); });
    if (!IsOwnTown() || !IsTownOpen())
        co_return;
    const auto open = findOpen();
    if (kind == e_BoardKind::Three && !BossAniPlay && IsBossToldOf())
        OpenScreen<UIPanelDGStartBossAniScript>()->StartUIPanelDGStartBoss(index, false, true);
    else if (HasScreen(kind))
        (open ? open : OpenScreen<BoardPanel>(ScreenOf(kind)))->DungeonBoardPanelStart(index);
}

void DungeonManager::FieldCombatSetting(int eventObj)
{
    start(WaitForTown(eventObj));
}

Sequence DungeonManager::WaitForTown(int eventObj)
{
    co_await seconds(0.1);
    co_await until(IsTownOpen);
    EventDungeonObjectTouch(eventObj);
}

void DungeonManager::DungeonBoardUIClose(int board)
{
    if (const auto panel = FindOpenScreen<BoardPanel>(ScreenOf(KindOf(dungeonBoardAllDataTable.find(board)))))
        panel->SystemCloseCall();
}

void DungeonManager::DungeonBoardUICloseByType(int eventType)
{
    const auto close = [](std::initializer_list<e_BoardKind> kinds) {
        for (const e_BoardKind kind : kinds)
            if (const auto panel = FindOpenScreen<BoardPanel>(ScreenOf(kind)))
                panel->AndroidBackBtnClick();
    };
    if (eventType == 4)
        close({e_BoardKind::Four});
    else if (eventType == 3)
        close({e_BoardKind::Three, e_BoardKind::Magic});
    else
        close({e_BoardKind::Main});
}

void DungeonManager::ClearDungeonUI()
{
    stageMoveAni = false;
    for (const e_BoardKind kind : {e_BoardKind::Main, e_BoardKind::Three, e_BoardKind::Four, e_BoardKind::Magic})
        if (const auto panel = UiManager::Instance()->GetUiPanelArr(ScreenOf(kind)))
        {
            if (const auto board = panel->get<BoardPanel>(); board && panel->active())
                board->SystemCloseCall();
            panel->destroy();
        }
}

// Balloons

void DungeonManager::FieldDungeonObjAddBalloon()
{
    if (IsFriendTown())
        return;
    std::erase_if(fieldBalloonList, [](const Ref<Object>& balloon) { return !balloon; });
    for (const s_UserDungeonBoardData& known : userDungeonData)
    {
        const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(known.boardIndex);
        const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(board.eventObjectIndex);
        const auto isIts = [&](const Ref<Object>& balloon) {
            return balloon->get<DGBalloonScript>()->boardIndex == known.boardIndex;
        };
        if (!place || !HasScreen(KindOf(board)) || std::ranges::any_of(fieldBalloonList, isIts))
            continue;
        const auto balloon = AddFieldHud(e_FieldBalloonGroup::DungeonHUD, "Prefabs/Q_UI_Prefabs/UI_DG/DGBalloon");
        balloon->get<DGBalloonScript>()->FieldHudStartDGBalloon(known.boardIndex, board.eventObjectIndex, place);
        fieldBalloonList.push_back(balloon);
    }
}

// What waits

e_DgNotice DungeonManager::NoticeOf(int board) const
{
    using enum e_DgNotice;
    const auto hasAccident = [board](const auto& timer) { return timer->boardIndex == board && timer->accidentPlay; };
    if (std::ranges::any_of(stageTimeDataScriptList, hasAccident))
        return Accident;
    const bool isClimbed = KindOf(dungeonBoardAllDataTable.find(board)) == e_BoardKind::Four;
    e_DgNotice notice = None;
    for (const s_UserDungeonStageData& stage : GetUserDungeonBoardData(board).userDungeonStageData)
        switch (stage.stageIndex ? PlayOf(stage) : e_StagePlay::None)
        {
        case e_StagePlay::Succeeded:
            return Reward;
        case e_StagePlay::Playing:
            notice = isClimbed ? Running : notice;
            break;
        case e_StagePlay::Ready:
        case e_StagePlay::Failed:
            notice = notice == Running ? Running : IsTrailOver(board) ? None : Enter;
            break;
        default:
            break;
        }
    return notice;
}

void DungeonManager::TellNotices()
{
    FieldDungeonObjAddBalloon(); // boards that came while the town was loaded have none yet
    shortcutData.clear();
    for (const s_UserDungeonBoardData& known : userDungeonData)
    {
        const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(known.boardIndex);
        const auto& stages = known.userDungeonStageData;
        if (board.isOfSeason() && stages.empty())
            continue;
        const e_DgNotice notice = NoticeOf(known.boardIndex);
        shortcutData.push_back({known.boardIndex, notice});
        const bool isAtWork = std::ranges::any_of(stages, [](const s_UserDungeonStageData& stage) {
            const e_StagePlay play = PlayOf(stage);
            return play == e_StagePlay::Playing || play == e_StagePlay::Succeeded || play == e_StagePlay::Failed;
        });
        const bool shines = notice == e_DgNotice::Accident || (KindOf(board) != e_BoardKind::Four && isAtWork);
        if (const auto place =
                HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(board.eventObjectIndex))
            place->get<HVEventObjectScript>()->EventObjEffActive(shines);
    }
    if (IsOpen(e_UiPanel_Main))
        UiManager::Instance()->GetUiMainScript()->UpdateDGShortcut();
    for (const auto& balloon : fieldBalloonList)
        if (balloon)
            balloon->get<DGBalloonScript>()->FieldHudChack();
}

} // namespace quillhaven
