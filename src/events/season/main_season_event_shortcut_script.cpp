#include "events/season/main_season_event_shortcut_script.h"

#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_tables.h"
#include "dungeon/screens/dg_shotcut_prefab_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_taps.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void GoToEventBuilding(FIELD_UNIT_TYPE type)
{
    const auto building = FieldUnitManager::Instance()->GetUnitOfType(type);
    if (!building)
        return;
    FieldCamMoveToTarget(building->cur_Prefab);
    AnswerTap(building);
}

const LayoutClasses mainSeasonShortcutClass{classOf<MainSeasonEventShortcutScript>};

void MainSeasonEventShortcutScript::describe(Class<MainSeasonEventShortcutScript> c)
{
    using T = MainSeasonEventShortcutScript;
    c.base<ShortcutPanel>().field<&T::rewardGroup>();
    c.click("shortcutBtn", &T::ShortcutBtnClick);
}

void MainSeasonEventShortcutScript::on_create()
{
    for (const auto& icon : shortcutList)
        icon->PrefabClickCallBack = [this](int place) { IconClick(place); };
}

void MainSeasonEventShortcutScript::ShortcutListCheck(bool waits)
{
    hasReward = waits;
    rewardGroup->setActive(hasReward);
    Refresh();
}

// The event's own building, and where its goods come from: heroes bring them in a season, tickets are made for games.
void MainSeasonEventShortcutScript::FillIcons()
{
    const auto events = SeasonEventManager::Instance();
    const auto& [main, source] = std::tie(shortcutList[0], shortcutList[1]);
    main->StartDgShotcutPrefabSeasonEventMain();
    main->ShowNotiType(hasReward ? e_DgNotice::Reward : e_DgNotice::None);
    if (events->IsActiveSeasonEvent())
        source->StartDgShotcutPrefab(dungeonBoardAllDataTable.find(events->CurrentSeasonEventData.dungeon));
    else
        source->StartDgShotcutPrefabMiniGameMakeTicket();
    source->ShowNotiType(e_DgNotice::None);
}

void MainSeasonEventShortcutScript::IconClick(int place)
{
    StateManager::Instance()->activeMainUI = true;
    HideShotcutIcon();
    const bool isSeason = SeasonEventManager::Instance()->IsActiveSeasonEvent();
    if (place == DgShotcutPrefabScript::SeasonEvent)
        return GoToEventBuilding(isSeason ? FIELD_EVENT_MALL : FIELD_EVENT_MANAGE);
    if (place == DgShotcutPrefabScript::Tickets)
        return GoToEventBuilding(FIELD_EVENT_TICKET);
    const int entrance = dungeonBoardAllDataTable.find(place).eventObjectIndex;
    FieldCamMoveToTarget(HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(entrance));
    DungeonManager::Instance()->EventDungeonObjectTouch(entrance);
}

void MainSeasonEventShortcutScript::ShortcutBtnClick()
{
    if (StateManager::Instance()->IsTownCovered() || UiManager::Instance()->GetUIProductDragState())
        return;
    FieldInputManager::Instance()->CleanTouchState();
    Toggle();
}

} // namespace quillhaven
