/*
 * Keeps the expedition button and its panel of icons on the HUD up to date, and leads the player
 * to what an icon stands for. ShortcutListCheck reads the notices of DungeonManager, sets the mark
 * on the button and refreshes the panel. The base class decides when to call FillIcons, which
 * deals the icons out from the front of shortcutList and lets PlaceIcons arrange them. A click
 * comes back through ShotcutClick, which moves the camera to the place and then asks the panel to
 * close.
 */
#include "dungeon/screens/main_dg_shotcut_script.h"

#include <algorithm>

#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/dg_shotcut_prefab_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

FieldUnitPtr AnimalDungeon()
{
    return FieldUnitManager::Instance()->GetUnitOfType(FIELD_ANIMAL_BOARD);
}

bool HasAnimalKey()
{
    return AnimalManager::Instance()->userAnimalDungeonInfo.keyAmount > 0;
}

// Once its entrance is open. Some stay shut while something else is done there.
bool CanBeEntered(const s_DungeonBoardData& board)
{
    // Boards after the fourth have no check of their entrance here. The first four depend on the
    // state of their place in the town.
    constexpr int firstBoards = 4;
    if (board.dungeonIndex > firstBoards)
        return true;
    const s_MapEventObj place = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(board.eventObjectIndex);
    const bool opensInSteps = board.dungeonIndex == 2 || board.dungeonIndex == 3;
    // With event_play 0 and event_step_play 1, boards 2 and 3 can be entered, but boards 1 and 4
    // cannot. With event_play 1 and event_step 0, all four can.
    return (place.event_play == 1 && place.event_step == 0) ||
           (opensInSteps && place.event_play == 0 && place.event_step_play == 1);
}

} // namespace

const LayoutClasses mainDgShotcutClass{classOf<MainDgShotcutScript>};

void MainDgShotcutScript::describe(Class<MainDgShotcutScript> c)
{
    using T = MainDgShotcutScript;
    c.base<ShortcutPanel>().fields<&T::helpGroup, &T::rewardGroup, &T::shortcutBG>();
    c.method<&T::AvBtnClick>();
}

void MainDgShotcutScript::on_create()
{
    for (const auto& icon : shortcutList)
        icon->PrefabClickCallBack = callOf(this, &MainDgShotcutScript::ShotcutClick);
}

// What waits, on the button and on the icons

void MainDgShotcutScript::ShortcutListCheck()
{
    // Season boards are left out here just as in FillIcons, so the button does not announce
    // something that the panel will not show.
    const auto has = [](std::initializer_list<e_DgNotice> notices) {
        return std::ranges::any_of(DungeonManager::Instance()->shortcutData, [&](const s_DgShortcutData& board) {
            return !dungeonBoardAllDataTable.find(board.boardIndex).isOfSeason() &&
                   std::ranges::count(notices, board.iconType);
        });
    };
    const bool hasReward = has({e_DgNotice::Reward});
    rewardGroup->setActive(hasReward);
    // A reward outranks the rest, so the two marks are not lit together. An animal key counts only
    // while the animal building stands in the town, since without it there is no icon to follow.
    helpGroup->setActive(!hasReward &&
                         (has({e_DgNotice::Enter, e_DgNotice::Accident}) || (HasAnimalKey() && AnimalDungeon())));
    Refresh();
}

void MainDgShotcutScript::FillIcons()
{
    // Goes through the boards in the order of their table, not of the notices, so the icons keep
    // their order when notices change. A board without a notice gets no icon. Once the list is
    // used up, the remaining boards are passed over, and the animal dungeon, which comes last,
    // appears only if an icon is left.
    const auto& notices = DungeonManager::Instance()->shortcutData;
    auto icon = shortcutList.begin();
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
    {
        const auto notice = std::ranges::find(notices, board.dungeonIndex, &s_DgShortcutData::boardIndex);
        if (icon == shortcutList.end() || notice == notices.end() || board.isOfSeason() || !CanBeEntered(board))
            continue;
        (*icon)->StartDgShotcutPrefab(board);
        (*icon++)->ShowNotiType(notice->iconType);
    }
    if (icon != shortcutList.end() && AnimalDungeon())
    {
        (*icon)->StartDgShotcutPrefabAnimalDungeon();
        (*icon++)->ShowNotiType(HasAnimalKey() ? e_DgNotice::Enter : e_DgNotice::None);
    }
    // The iterator stands behind the last icon used, so its distance from the start is the number
    // of icons to show.
    PlaceIcons(int(icon - shortcutList.begin()));
}

// In rows of three, the first one below.
void MainDgShotcutScript::PlaceIcons(int count)
{
    constexpr int apart = 182, inRow = 3, margin = 26;
    // Four icons give 3 columns and 2 lines, so a background of 3 * 182 + 26 = 572 by 2 * 182 + 26
    // = 390. Without any icon it keeps the size of one, 208 by 208.
    const int columns = std::clamp(count, 1, inRow), lines = count > inRow ? 2 : 1;
    for (int i = 0; i < int(shortcutList.size()); ++i)
    {
        Object& icon = shortcutList[size_t(i)]->object();
        icon.setActive(i < count);
        // Icon 4 has column 1 and row 1, so it stands at (182, 182).
        icon.setPosition({i % inRow * apart, i / inRow * apart, 0});
    }
    shortcutBG->width = columns * apart + margin;
    shortcutBG->height = lines * apart + margin;
}

void MainDgShotcutScript::AvBtnClick()
{
    // The tutorial is asked last, so a press that is refused for another reason does not reach it.
    if (StateManager::Instance()->IsTownCovered() || UiManager::Instance()->GetUIProductDragState() ||
        !TutorialManager::Instance()->TutorialPassByValue("AvBtnClick"_lesson))
        return;
    FieldInputManager::Instance()->CleanTouchState();
    if (!QuestManager::Instance()->QusetCompleteChk(false))
        Toggle();
}

// The way to what an icon shows

void MainDgShotcutScript::ShotcutClick(int index)
{
    // Animals is -1 and stands in place of a board, so it must be sorted out before the table is
    // searched.
    if (index == DgShotcutPrefabScript::Animals)
        GoToAnimals();
    else
        GoToBoard(dungeonBoardAllDataTable.find(index));
    HideShotcutIcon();
}

void MainDgShotcutScript::GoToAnimals()
{
    // The building is looked up anew, since it may have gone after the icon was filled. Then the
    // camera stays where it is.
    const auto building = AnimalDungeon();
    if (!building)
        return;
    FieldCamMoveToTarget(building->cur_Prefab);
    DBSend_GetUserAnimalDungeonInfo(1, true);
    TutorialManager::Instance()->TutorialUnitClickCheck(*building);
}

// A fight in the town is there to be seen: it needs no screen.
void MainDgShotcutScript::GoToBoard(const s_DungeonBoardData& board)
{
    const auto dungeons = DungeonManager::Instance();
    FieldCamMoveToTarget(HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(board.eventObjectIndex));
    if (dungeons->KindOf(board) != e_BoardKind::Zone)
        dungeons->EventDungeonObjectTouch(board.eventObjectIndex);
}

} // namespace quillhaven
