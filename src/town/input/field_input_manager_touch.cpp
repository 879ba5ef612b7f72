// What a finger does in the town: it drags the ground, lets go of it with a swing, taps things or holds them, and two
// fingers zoom.
#include "adventures/night_action_char_script.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "events/hv_event_object_script.h"
#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "town/inhabitants/citizen_controller.h"
#include "town/input/action_cam.h"
#include "town/input/field_input_manager.h"
#include "town/input/field_touch_object.h"
#include "town/input/ui_touch_state.h"
#include "town/input/unit_model_script.h"
#include "town/input/unit_parts.h"
#include "town/map/field_map_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr float dragPixels = 20, pinchPixels = 15; // below them, the finger only trembles
constexpr float wheelStep = 16.f / 15;             // by so much a notch changes the distance

Ray RayUnder(vec2 pixel)
{
    return mainCamera()->screenRay(pixel);
}

// A finger rarely comes to rest before it lets go, and its last frame may bring no movement: what counts is how it has
// moved for a moment.
vec3 Smoothed(vec3 speed, vec3 now)
{
    constexpr float moment = 0.05f; // seconds
    return glm::mix(now, speed, std::exp(-float(Time::frame) / moment));
}

// Another one's town is only looked at, and so is one that is being photographed or edited.
bool CanTouchThings()
{
    const auto state = StateManager::Instance();
    return IsOwnTown() && !state->activeOutBreakState && !state->activeScreenShotState && !state->activeFieldEditState;
}

bool IsClear(Cell cell)
{
    return FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column, cell.row) == FOG_CLEAR;
}

void TapFog(Cell cell)
{
    FieldMapManager::Instance()->fieldFogData.SetCurrentTileFog(cell.column, cell.row);
}

bool IsField(const FieldUnit& unit)
{
    const FIELD_UNIT_TYPE type = unit._unit_DB().unit_type;
    return type == FIELD_FACTORY_V0 || type == FIELD_FACTORY_V10;
}

} // namespace

// --- Press

void FieldInputManager::Touch_MouseButtonDown()
{
    const auto& touches = input().touches();
    if (touches.empty())
        return CleanTouchState(); // two fingers may have gone at once
    for (const Touch& touch : touches)
        if (touch.phase == Touch::Phase::Began)
            StateManager::Instance()->activeMainUI |= UITouchState();
    if (touches.size() > 1)
        return AddFinger();
    if (touches[0].phase != Touch::Phase::Began)
        return;
    glide = vec3(0);
    touch_delay_on = false;
    if (!TakesPress())
        return;

    PutAwayHud();
    Clean_SelectObject();
    HoldGround(touches[0].at);
    if (StateManager::Instance()->activeFieldEditState && PressWhileEditing(touches[0].at))
        return;
    if (!CanTouchThings())
        return;
    for (const Hit& hit : hitsAlong(RayUnder(touches[0].at)))
        if (Press(hit))
            return;
    CloseProductDrag();
    ClearEventHud();
}

bool FieldInputManager::TakesPress() const
{
    const auto state = StateManager::Instance();
    const auto quests = QuestManager::Instance();
    const auto shown = quests->MainQuest();
    return !state->activeForceMoveLockDrag && !state->activeMainUI && !state->activeInputHoldState &&
           !(shown && shown->IsBalloonShown()) && !quests->QusetCompleteChk(false);
}

void FieldInputManager::HoldGround(vec2 at)
{
    obj_move_flag = true;
    touch_move_flag = false;
    start_mouse_pos = at;
    target_pos = GetCurWorldCenter();
    if (const auto ground = groundHit(RayUnder(at)))
    {
        start_touch_pos = *ground;
        currentTileCoord = cellUnder(*ground);
    }
}

void FieldInputManager::Touch_Start_Position()
{
    if (input().touches().empty())
        return;
    StateManager::Instance()->activeMainUI = false;
    HoldGround(input().touches().front().at);
    touch_move_flag = true; // it has already come far enough
}

// What the first one was about to do, it does no longer.
void FieldInputManager::AddFinger()
{
    glide = vec3(0);
    touch_move_flag = false;
    touch_delay_on = true;
    if (TutorialManager::Instance()->TutorialState())
        return;
    CloseProductDrag();
    Clean_SelectObject();
}

bool FieldInputManager::Press(const Hit& hit)
{
    const std::string_view name = hit.object->name;
    const auto touched = hit.owner ? hit.owner->get<FieldUnitObject>() : nullptr;
    const auto unit = touched ? PartOf<FieldUnitObject>(touched->fieldUnit) : nullptr; // of a site: its building
    if (name.starts_with("C_") && name.size() > 10)
        return PressCharacter(*hit.object);
    if (unit && unit->is_TouchLock)
        return false;
    if (name.starts_with("unit") && unit)
        return PressUnit(unit);
    if (name.starts_with("work") && unit)
        return PressSite(unit);
    if (name.starts_with("touch") && hit.owner)
        return PressTouchPlay(*hit.owner);
    return name.starts_with("event") && hit.owner && PressEventObject(*hit.owner);
}

bool FieldInputManager::PressCharacter(const Object& character)
{
    if (TutorialManager::Instance()->TutorialState())
        return true;
    CloseProductDrag();
    const auto citizen = character.get<CitizenController>();
    const auto visitor = character.get<VipController>();
    const auto actor = character.get<NightActionCharScript>();
    if (citizen)
        citizen->TouchOnCitizen();
    else if (visitor)
        visitor->TouchOnCitizen();
    else if (actor)
        actor->CharTouch();
    return selectObj.isPassTouchUp = citizen || visitor || actor;
}

bool FieldInputManager::PressUnit(const Ref<FieldUnitObject>& touched)
{
    const FieldUnit& unit = *touched->fieldUnit;
    if (!TutorialManager::Instance()->TutorialPassByValue(toText(unit.unit_index)))
        return true;
    const auto screens = UiManager::Instance();
    if (screens->GetUIProductDragState())
    {
        const auto products = screens->GetUIProductDragScrt();
        if (!IsField(unit))
            products->ProductDragHideSet(touched->fieldUnit);
        else if (products->ProductCollectSetPos(touched->fieldUnit))
            return true;
    }
    if (unit._unit_DB().unit_type == FIELD_BOARD && UserDataManager::Instance()->isShipping_DragonStore)
        return true; // its creature is away
    if (!IsClear({unit.pos_x, unit.pos_z}))
        return false;
    const auto model = PartOf<unit_model_script>(touched->fieldUnit);
    if (model && model->IsDownAniState())
        return true; // it has just been put down

    Hold(touched);
    Light(*touched, FieldUnitObject::Selected);
    if (model)
    {
        model->PlayTouch();
        model->Call_CheckAniState(touched->fieldUnit, unit_model_script::Resume);
    }
    return true;
}

bool FieldInputManager::PressSite(const Ref<FieldUnitObject>& touched)
{
    constexpr int atOnce = 4; // seconds: what is built so fast needs no touch
    FieldUnit& unit = *touched->fieldUnit;
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue(toText(unit.unit_index)))
        return true;
    CloseProductDrag();
    if (!IsClear({unit.pos_x, unit.pos_z}))
        return false;
    if (unit.pro_state == BUILDING_STATE_COMPLET_TOUCH)
    {
        unit.CompleteBuilding(false);
        tutorial->TutorialNextStep("BuildOk");
    }
    else if (unit.build_time_tot >= atOnce)
    {
        Hold(touched);
        Light(*touched, FieldUnitObject::Selected);
        touched->ANI_TOUCH_ForStage();
        touched->Call_CheckAniState_ForStage(unit_model_script::Resume);
    }
    return true;
}

// It answers the touch, and lets what is behind it be touched, too.
bool FieldInputManager::PressTouchPlay(const Object& owner)
{
    if (const auto touched = owner.get<FieldTouchObject>(); touched && !TutorialManager::Instance()->TutorialState())
    {
        CloseProductDrag();
        touched->TouchOnPlay();
    }
    return false;
}

bool FieldInputManager::PressEventObject(Object& owner)
{
    const auto touched = owner.get<HVEventObjectScript>();
    if (!touched)
        return false;
    CloseProductDrag();
    if (TutorialManager::Instance()->TutorialPassByValue(toText(touched->eventObjIndex)))
        Select(owner, SELECT_OBJ_TYPE::EVENT_OBJECT, e_EditMode::EventObj);
    return true;
}

// --- Drag

void FieldInputManager::Touch_MouseButtonDrag()
{
    const auto state = StateManager::Instance();
    const auto& touches = input().touches();
    if (!obj_move_flag || touch_delay_on || touches.size() != 1 || touches[0].phase == Touch::Phase::Began ||
        state->activeForceMoveLockDrag || state->activeMainUI)
        return;
    if (touchRingUI_SC && touchRingUI_SC->workState == UIProgressSprite::Complete)
        PickUp();
    if (state->activeForceMoveLockDragTuto)
        return;
    if (touch_move_flag || BeginsDrag(touches[0].at))
        dragsHeld ? DragHeld(touches[0].at) : DragGround(touches[0].at);
}

// What was pressed is then neither tapped nor held. The trembling is left out, or the ground would jump after it.
bool FieldInputManager::BeginsDrag(vec2 at)
{
    const vec2 way = at - start_mouse_pos;
    if (glm::length(way) <= dragPixels)
        return false;
    if (const auto ground = groundHit(RayUnder(start_mouse_pos + glm::normalize(way) * dragPixels)))
        start_touch_pos = *ground;
    Clean_SelectObject();
    selectObjNew = nullptr;
    return touch_move_flag = true;
}

void FieldInputManager::DragGround(vec2 at)
{
    const auto ground = groundHit(RayUnder(at));
    if (!ground || Time::frame == 0)
        return;
    const vec3 from = GetCurWorldCenter();
    const vec3 wanted = from - (*ground - start_touch_pos);
    target_pos = OnMap(NearestOnMap(wanted));
    Follow();
    // Who pushes against the edge makes no swing.
    const vec3 speed = (GetCurWorldCenter() - from) / float(Time::frame);
    glide = target_pos == wanted ? Smoothed(glide, speed) : vec3(0);
}

// The thing was held for long enough.
void FieldInputManager::PickUp()
{
    const auto held = selectObj.fieldUnitObject ? selectObj.fieldUnitObject->fieldUnit : nullptr;
    if (!TutorialManager::Instance()->TutorialState())
        ClearEventHud();
    if (!held || !CanBeMoved(*held))
        return Clean_SelectObject();
    constexpr int site = 24;
    SelectUnit_TouchSound(held->pro_state == BUILDING_STATE_START ? site : held->unit_index);
    ActiveReposition();
    TutorialManager::Instance()->TutorialNextStep("ActiveReposition");
}

// --- Release

void FieldInputManager::Touch_MouseButtonUp()
{
    const auto& touches = input().touches();
    if (touches.size() != 1 || touches[0].phase != Touch::Phase::Ended)
        return;
    const auto state = StateManager::Instance();
    const bool isTap = obj_move_flag && !touch_move_flag && !touch_delay_on && !state->activeMainUI &&
                       !state->activeForceMoveLockDrag && !selectObj.isPassTouchUp;
    if (isTap && state->activeFieldEditState)
        TapWhileEditing();
    else if (isTap && CanTouchThings())
        Tap();
    CleanTouchState();
}

void FieldInputManager::CleanTouchState()
{
    obj_move_flag = touch_move_flag = dragsHeld = selectObj.isPassTouchUp = false;
    StateManager::Instance()->activeMainUI = false;
    if (selectObj.editMode == e_EditMode::Touching || selectObj.editMode == e_EditMode::EventObj)
        Clean_SelectObject();
}

void FieldInputManager::Tap()
{
    ClearEventHud();
    if (selectObj.editMode == e_EditMode::None)
        TapFog(currentTileCoord);
    else if (selectObj.fieldUnitObject)
        TapUnit();
    else if (selectObj.selectObject) // else it has gone under the finger
        TapEventObject();
}

void FieldInputManager::TapUnit()
{
    const auto touched = selectObj.fieldUnitObject;
    const auto tutorial = TutorialManager::Instance();
    selectObj.editMode = e_EditMode::None;
    HideTouchRing();
    if (tutorial->TutorialState() && tutorial->TutorialPassByValue("ActiveReposition"))
        return Clean_SelectObject(); // the player learns to hold it
    const FieldUnit& unit = *touched->fieldUnit;
    if (!IsField(unit) || unit.pro_state != PRODUCT_STATE_NONE) // one that waits for seeds stays lit
        Light(*touched, FieldUnitObject::Normal);
    if (unit.build_stage == 0)
        SelectUnit_TouchSound(unit.unit_index);
    OpenUnit(touched->fieldUnit);
}

void FieldInputManager::TapEventObject()
{
    const auto touched = selectObj.selectObject->get<HVEventObjectScript>();
    const Cell cell = cellUnder(selectObj.selectObject->worldPosition());
    const int fog = FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column, cell.row);
    if (fog != FOG_CLEAR && (fog != FOG_HIDDEN || !Fog_In_eventobject(touched->eventObjType)))
        return TapFog(currentTileCoord);
    touched->EventObjectTouch(fog, true);
    TutorialManager::Instance()->TutorialNextStep(toText(touched->eventObjIndex));
}

// --- Two fingers, and the wheel

void FieldInputManager::Pinch()
{
    const auto state = StateManager::Instance();
    const auto& touches = input().touches();
    if (touches.size() != 2 || state->activeMainUI || state->activeForceMoveLockDragTuto)
    {
        m_OldTouchDistance = 0;
        pinches = false;
        return;
    }
    const float now = std::max(1.f, glm::distance(touches[0].at, touches[1].at));
    if (m_OldTouchDistance == 0)
        m_OldTouchDistance = now;
    const float change = now - m_OldTouchDistance;
    if (!pinches && std::abs(change) <= pinchPixels)
        return;
    if (!std::exchange(pinches, true))
    {
        m_OldTouchDistance += std::copysign(pinchPixels, change); // so that the view doesn't jump
        Clean_SelectObject();
    }
    Zoom(std::exchange(m_OldTouchDistance, now) / now);
}

void FieldInputManager::Touch_MouseScrollWheel()
{
    const float notches = input().wheel();
    if (notches == 0 || touchEvents().topmostAt(input().pointer()))
        return;
    CloseProductDrag();
    Zoom(std::pow(wheelStep, notches));
}

} // namespace quillhaven
