// Editing the town: the player picks a thing up, and it follows the finger from cell to cell, above squares that tell
// where it could stand.
#include "core/state_manager.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/work/buff_lab.h"
#include "rewards/text_hud.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/field_unit_grid.h"
#include "town/editing/ui_field_edit.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_frame_script.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/slots.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Whose hit box or building site that is.
Ref<FieldUnitObject> UnitOf(const Hit& hit)
{
    // The way through fieldUnit leads from whichever object was hit to the unit's one
    // FieldUnitObject, so the result can be compared with selectObj.fieldUnitObject.
    const auto touched = hit.owner ? hit.owner->get<FieldUnitObject>() : nullptr;
    return touched ? PartOf<FieldUnitObject>(touched->fieldUnit) : nullptr;
}

vec3 MiddleOf(const FieldUnit& unit)
{
    const CellArea area = FieldAreaData::Footprint(unit);
    // Rows run towards negative z, hence the minus. For 4 columns and 2 rows the middle lies 2 to
    // the right of the corner and 1 down in z.
    return cellCorner({area.column, area.row}) + vec3(area.columns, 0, -area.rows) * 0.5f;
}

// Over ground that it doesn't need, a thing of the water floats a little higher.
float HeightAt(const FieldUnit& unit)
{
    const bool isPlain = FieldMapManager::Instance()->Get_Map_ATT_WEIGHT(unit.pos_x, unit.pos_z) == TileAttData::plain;
    return isPlain && unit._unit_DB().ground != 1 ? 1 : 0;
}

} // namespace

// --- Into the hand

FieldUnitPtr FieldInputManager::HeldUnit() const
{
    using enum e_EditMode;
    // Other modes, such as trying a castle, give null here even if something is selected. Much of
    // this class takes null to mean empty hands.
    const e_EditMode mode = selectObj.editMode;
    const bool isHeld = mode == Reposition || mode == Buy || mode == Reward;
    return isHeld && selectObj.fieldUnitObject ? selectObj.fieldUnitObject->fieldUnit : nullptr;
}

bool FieldInputManager::CanBeMoved(const FieldUnit& unit)
{
    const FieldUnitData_DB& row = unit._unit_DB();
    // Settled means finished or earlier in the order of states, or a site whose building has just
    // begun. Roads and walls don't get that second allowance.
    const bool isSettled = unit.pro_state <= PRODUCT_STATE_COMPLET ||
                           (unit.pro_state == BUILDING_STATE_START && !IsRoadOrWall(row.unit_type));
    return row.moving == 1 && row.unit_type != FIELD_CASTLE && row.unit_type != FIELD_POTAL && isSettled &&
           unit.Net_Check != e_NET_CHECK::WAIT_DATA && unit.guid != "0"; // or the town has put it up by itself
}

// The caller puts the object into selectObj first, while the mode is still empty. With a unit
// already in hand this does nothing, so the old one must be closed before.
void FieldInputManager::ActiveReposition()
{
    const FieldUnitPtr unit = selectObj.fieldUnitObject ? selectObj.fieldUnitObject->fieldUnit : nullptr;
    if (!unit || HeldUnit())
        return;
    if (unit->cur_CitizenPrefab && GetUserBuffLabWorkListByUnitGuid(unit->guid).work_state == LAB_RESTS)
        unit->cur_CitizenPrefab->destroy(); // whoever rests before a lab doesn't fly
    FieldUnitManager::Instance()->RepositionFieldUnit_Start(unit);
    TakeInHand(unit, e_EditMode::Reposition);
    if (obj_move_flag)
        GrabHeld(); // the finger that picked it up goes on
}

// Takes a unit into the hand in the given mode. Whatever was held is cancelled first, since
// selectObj has room for one; a moved unit goes back, a new one is deleted.
void FieldInputManager::SelectUnitObject(const FieldUnitPtr& unit, e_EditMode mode)
{
    if (HeldUnit())
        Close_EditUI_CANCEL(0, false);
    PartOf<FieldUnitObject>(unit)->SetHeld(true);
    TakeInHand(unit, mode);
    BringIntoView(*unit);
}

void FieldInputManager::TakeInHand(const FieldUnitPtr& unit, e_EditMode mode)
{
    const auto state = StateManager::Instance();
    FieldUnitManager::Instance()->FieldUnitBalloonRemove();
    // HeldUnit needs both the mode given here and the object set next. LiftHeld and
    // ShowWhereItFits rely on them, so they come further down.
    Select(*unit->cur_Prefab, SELECT_OBJ_TYPE::UNIT_OBJECT, mode);
    selectObj.fieldUnitObject = PartOf<FieldUnitObject>(unit);
    // Cell and angle are kept for a cancel, for telling whether anything changed, and for adding
    // neighbours while a road lies where it was.
    selectObj.oriCell = {unit->pos_x, unit->pos_z};
    selectObj.oriRotate = unit->rotate_y;
    selectObjNew = nullptr;
    HideTouchRing();
    state->activeFieldEditState = true;
    if (IsRoadOrWall(unit->unit_type))
        ShowRoadLayout(true);
    LiftHeld(true);
    UIFieldEdit::Instance()->ActiveFieldEdit(*unit, mode);
    ShowWhereItFits();
}

// Roads and walls stay flat on the ground.
void FieldInputManager::LiftHeld(bool lifted)
{
    FieldUnitObject& held = *selectObj.fieldUnitObject;
    const FieldUnitPtr unit = held.fieldUnit;
    // Done before the early returns, so that roads, walls and sites lose their colour too when put
    // down.
    if (!lifted)
        Light(held, FieldUnitObject::Normal);
    if (IsRoadOrWall(unit->unit_type))
        return;
    // A building site has lifting animations of its own and doesn't use those of the finished
    // model.
    if (IsSite(*unit))
    {
        lifted ? held.ANI_UP_ForStage() : held.ANI_DOWN_ForStage();
        if (!lifted)
            held.Call_CheckAniState_ForStage(unit_model_script::Resume);
        return;
    }
    const auto model = PartOf<unit_model_script>(unit);
    if (!model)
        return;
    if (lifted)
        return model->PlayUp();
    // MoveHeldTo may have tilted the frame; it is set straight before the model comes down.
    if (const auto frame = PartOf<unit_frame_script>(unit))
        frame->ResetModelRotate();
    model->PlayDown();
    model->Call_CheckAniState(unit, unit_model_script::Resume);
}

// The camera rests while all of its ground can be seen between the bars, and its roof.
void FieldInputManager::BringIntoView(const FieldUnit& unit)
{
    // A point counts as seen from 0.02 to 0.98 across the screen and from 0.18 to 0.82 up it,
    // which leaves room for the bars.
    constexpr vec2 margin{0.02f, 0.18f}; // shares of the screen
    const auto camera = mainCamera();
    const CellArea area = FieldAreaData::Footprint(unit);
    const int right = area.column + area.columns, near = area.row + area.rows;
    std::vector<vec3> ends{cellCorner({area.column, area.row}), cellCorner({right, area.row}),
                           cellCorner({area.column, near}), cellCorner({right, near})};
    // Half the height above a hit box's centre is its top. It is worked out in the box's own space
    // and then turned into a world position.
    for (const auto& box : unit.cur_Prefab->getBelow<HitBox>())
        ends.push_back(box->object().toWorld(box->centre + vec3(0, box->size.y / 2, 0)));
    const auto isSeen = [&](vec3 end) {
        const vec2 seen(camera->worldToViewport(end));
        return glm::all(glm::greaterThan(seen, margin)) && glm::all(glm::lessThan(seen, vec2(1) - margin));
    };
    // The camera is checked first because isSeen uses it. A single point outside the limits is
    // enough to send the camera to the middle of the unit.
    if (!camera || std::ranges::all_of(ends, isSeen))
        return;
    target_pos = MiddleOf(unit);
    obj_move_flag = false;
    camMode = e_CameraMode::MOVE_TO_BUILD_TARGET;
}

// --- The finger

void FieldInputManager::PressWhileEditing(vec2 at)
{
    const FieldUnitPtr held = HeldUnit();
    const auto hits = hitsAlong(mainCamera()->screenRay(at));
    const auto isHeld = [&](const Hit& hit) { return UnitOf(hit) == selectObj.fieldUnitObject; };
    // Pressing the squares under the held unit counts as pressing the unit, which helps with flat
    // or small things that are hard to hit.
    if (held && (FieldBuildGrid::Instance()->Covers(currentTileCoord) || std::ranges::any_of(hits, isHeld)))
        return GrabHeld();
    // Roads and walls neither give way to other things nor take their place.
    const bool givesWay = !held || (selectObj.editMode == e_EditMode::Reposition && !IsRoadOrWall(held->unit_type));
    for (const Hit& hit : hits)
        if (const auto touched = UnitOf(hit); touched && givesWay)
        {
            // The first hit that belongs to a unit decides, even if that unit can't be moved; what
            // lies behind it is not tried. With a building in hand, roads and walls aren't taken
            // up.
            const bool isFree = CanBeMoved(*touched->fieldUnit) && !touched->is_TouchLock;
            // Just a candidate for now: the change takes place in TapWhileEditing.
            if (isFree && !(held && IsRoadOrWall(touched->fieldUnit->unit_type)))
                selectObjNew = touched;
            return;
        }
}

void FieldInputManager::TapWhileEditing()
{
    const FieldUnitPtr held = HeldUnit();
    // The exchange also clears the candidate, so a later tap can't pick it up again.
    if (const auto next = std::exchange(selectObjNew, nullptr))
    {
        if (held)
        {
            // The old unit stays where it is if it fits there and goes back otherwise. This is
            // read before CloseEdit, which hides the squares.
            FieldBuildGrid::Instance()->is_crash_area ? SelectObj_EditUI_CANCEL() : SelectObj_EditUI_OK();
            CloseEdit(true);
        }
        // Set after CloseEdit, which would wipe it. The emptied hand is also what lets
        // ActiveReposition go on.
        selectObj.fieldUnitObject = next;
        SelectUnit_TouchSound(next->fieldUnit->unit_index);
        // Without this, ActiveReposition would grab the unit as if the finger were dragging it.
        obj_move_flag = false;
        ActiveReposition();
    }
    else if (held && !dragsHeld) // it comes to the finger
    {
        const CellArea area = FieldAreaData::Footprint(*held);
        // Puts the middle under the finger, rounding down: a thing 3 columns wide tapped at column
        // 10 goes to column 9, one 4 wide to column 8.
        MoveHeldTo({currentTileCoord.column - area.columns / 2, currentTileCoord.row - area.rows / 2});
    }
}

void FieldInputManager::GrabHeld()
{
    const FieldUnitPtr held = HeldUnit();
    dragsHeld = true;
    // Keeps the unit from jumping to the finger. Held at column 12 and gripped at 14, the grip is
    // -2, so a finger at column 20 brings it to 18.
    grip = {held->pos_x - currentTileCoord.column, held->pos_z - currentTileCoord.row};
}

void FieldInputManager::DragHeld(vec2 at)
{
    const auto ground = groundHit(mainCamera()->screenRay(at));
    // A finger that points past the ground leaves the unit on its last cell.
    if (!ground)
        return;
    const Cell below = cellUnder(*ground);
    MoveHeldTo({below.column + grip.column, below.row + grip.row});
}

void FieldInputManager::Touch_UIButtonDown()
{
    const FieldUnitPtr held = HeldUnit();
    // Dragging by the button moves a point on the screen that starts at the unit's cell, not at
    // the finger, which rests on the button.
    if (held && !StateManager::Instance()->activeForceMoveLockDrag)
        drag_move_ui = mainCamera()->worldToScreen(cellCentre({held->pos_x, held->pos_z}));
}

void FieldInputManager::Touch_UIButtonDrag(vec2 way)
{
    if (!HeldUnit() || StateManager::Instance()->activeForceMoveLockDrag)
        return;
    // The point adds up in screen units, so small movements that don't reach the next cell aren't
    // lost.
    drag_move_ui += way;
    if (const auto ground = groundHit(mainCamera()->screenRay(drag_move_ui)))
        MoveHeldTo(cellUnder(*ground));
}

// --- From cell to cell

// One cell beyond the map it stops, and shows that it can't stand there.
void FieldInputManager::MoveHeldTo(Cell cell)
{
    const auto map = FieldMapManager::Instance();
    const FieldUnitPtr held = HeldUnit();
    // The upper limit is the size itself: on a map 50 wide, column 50 can still be reached, one
    // past the last.
    cell = {std::clamp(cell.column, 0, map->Get_MapWidth()), std::clamp(cell.row, 0, map->Get_MapHeight())};
    const int columns = cell.column - held->pos_x, rows = cell.row - held->pos_z;
    // Within one cell nothing needs to be worked out again, however often the finger reports.
    if (columns == 0 && rows == 0)
        return;
    held->pos_x = cell.column;
    held->pos_z = cell.row;
    held->cur_Prefab->setPosition(cellCorner(cell) + vec3(0, HeightAt(*held), 0));
    selectObj.fieldUnitObject->MovePositionForStage();
    // The group gets the step and not the target. As the step is taken after the clamp, the pieces
    // keep their places relative to the held one at the edge, too.
    FieldUnitManager::Instance()->MoveSelectObjectGroup(columns, rows);
    // Only the direction counts: a jump of 5 columns tilts the frame no more than a step of 1.
    if (const auto frame = PartOf<unit_frame_script>(held); frame && !IsRoadOrWall(held->unit_type))
        frame->Tilt(std::clamp(columns, -1, 1), std::clamp(rows, -1, 1));
    UIFieldEdit::Instance()->EnableRoadAddBtn(false); // those beside it lie elsewhere now
    ShowWhereItFits();
}

// Needs a held unit. It has to run after whatever changes the cell, the angle or the group, since
// Close_EditUI_OK and TapWhileEditing go by the is_crash_area that it refreshes.
void FieldInputManager::ShowWhereItFits()
{
    const FieldUnitPtr held = HeldUnit();
    const FieldUnitData_DB& kind = held->_unit_DB();
    std::vector<Cell> group;
    // The held piece is left out because MakeGrid gets it separately, with its size and angle.
    for (const FieldUnitPtr& piece : FieldUnitManager::Instance()->_replace_SelectList)
        if (piece != held)
            group.push_back({piece->pos_x, piece->pos_z});
    const auto squares = FieldBuildGrid::Instance();
    squares->SetGroup(std::move(group));
    squares->MakeGrid(cellCorner({held->pos_x, held->pos_z}), kind.build_size_x, kind.build_size_z, held->rotate_y,
                      kind.ground);
    Light(*selectObj.fieldUnitObject, squares->is_crash_area ? FieldUnitObject::Blocked : FieldUnitObject::Selected);
}

// --- The buttons

void FieldInputManager::Roatate_SelectObject(bool ClockWise)
{
    const FieldUnitPtr held = HeldUnit();
    if (!held || input().touches().size() > 1 || StateManager::Instance()->activeCastleEditState ||
        IsSwept(held->unit_type))
        return;
    const auto units = FieldUnitManager::Instance();
    if (IsRoadOrWall(held->unit_type))
    {
        // Roads and walls turn as a whole group, and the button for adding goes, as the neighbours
        // no longer lie beside them.
        units->RoatateSelectObjectGroup();
        UIFieldEdit::Instance()->EnableRoadAddBtn(false);
    }
    else
    {
        // Between 0 and 270 both directions lead to the other angle: from 0, 270 or -270 becomes
        // 270; from 270, 540 or 0 becomes 0.
        const int angle = held->rotate_y + (ClockWise ? 270 : -270);
        held->rotate_y = angle >= 360 ? 0 : angle < 0 ? 270 : angle;
        ShowHeldTurned();
        // The model may be a new one that still stands on the ground, so it is lifted again.
        LiftHeld(true);
    }
    ShowWhereItFits();
}

// It may have another model now.
void FieldInputManager::ShowHeldTurned()
{
    const FieldUnitPtr held = HeldUnit();
    // The place is kept over the change, including the height that MoveHeldTo gave it.
    const vec3 place = held->cur_Prefab->position();
    FieldUnitManager::Instance()->ShowTurned(held);
    held->cur_Prefab->setPosition(place);
    // Both entries are renewed, or selectObj would go on pointing at the model from before the
    // turn.
    selectObj.selectObject = held->cur_Prefab;
    selectObj.fieldUnitObject = PartOf<FieldUnitObject>(held);
    selectObj.fieldUnitObject->SetHeld(true);
    UIFieldEdit::Instance()->FollowUnit(*held);
}

void FieldInputManager::Add_Replace_SelectObject()
{
    constexpr size_t most = 121;
    constexpr int tooMany = 810;
    const FieldUnitPtr held = HeldUnit();
    // Neighbours are looked for beside the place where the road lay, so this works just until it
    // is moved.
    const bool liesWhereItWas = held && selectObj.oriCell == Cell{held->pos_x, held->pos_z};
    if (!liesWhereItWas || selectObj.editMode != e_EditMode::Reposition || !IsRoadOrWall(held->unit_type))
        return;
    const auto units = FieldUnitManager::Instance();
    // The size is checked before anything is added; a full group gets a message and stays as it
    // is.
    if (units->_replace_SelectList.size() > most)
        return UiTextHudPosition(MiddleOf(*held), Text(tooMany), {.fontSize = 50, .depth = 100});
    units->SelectAside(held);
    // A lone piece of road or wall gets no button for turning.
    UIFieldEdit::Instance()->ActiveRotateBtn(units->_replace_SelectList.size() > 1);
    ShowWhereItFits();
}

// --- What else is seen

// Squares show where there was what can be moved.
void FieldInputManager::ShowRoadLayout(bool shown)
{
    // Nothing happens if the layout is already as asked, so callers such as TakeInHand can ask for
    // every road without hiding things twice.
    if (std::exchange(edit_area_flag, shown) == shown)
        return;
    FieldUnitManager::Instance()->HideAllFieldUnitGroup(shown);
    HVEventObjectsManager::Instance()->HideAllEventObjGroup(shown);
    if (!shown)
        FieldUnitGrid::Instance()->RemoveUnitGrid();
}

void FieldInputManager::ChangeLayout(bool roadsOnly)
{
    if (!StateManager::Instance()->activeFieldEditState || input().touches().size() > 1)
        return;
    // What is being moved goes back before the layout changes, and keep_edit lets edit mode go on
    // with the new one.
    Close_EditUI_CANCEL(0, true);
    ShowRoadLayout(roadsOnly);
    UIFieldEdit::Instance()->ShowEditModeInfo(roadsOnly);
}

} // namespace quillhaven
