// What a finger does in the town: it comes down, drags the ground or holds a thing, and goes; two fingers zoom.
#include <cmath>
#include <utility>

#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/ui/touch_events.h"
#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_touch_state.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr float dragPixels = 20, pinchPixels = 15; // below them, the finger only trembles
constexpr float wheelStep = 16.f / 15;             // by so much a notch changes the distance

// A finger rarely comes to rest before it lets go, and its last frame may bring no movement: what counts is how it has
// moved for a moment.
vec3 Smoothed(vec3 speed, vec3 now)
{
    constexpr float moment = 0.05f; // seconds
    return glm::mix(now, speed, std::exp(-float(Time::frame) / moment));
}

} // namespace

// --- It comes down

void FieldInputManager::Touch_MouseButtonDown()
{
    const auto& touches = input().touches();
    if (touches.empty())
        return CleanTouchState(); // two fingers may have gone at once, or something has taken them
    for (const Touch& touch : touches)
        if (touch.phase == Touch::Phase::Began)
            StateManager::Instance()->activeMainUI |= UITouchState();
    if (touches.size() > 1)
        AddFinger();
    else if (touches[0].phase == Touch::Phase::Began)
        AddFirstFinger(touches[0].at);
}

void FieldInputManager::AddFirstFinger(vec2 at)
{
    glide = vec3(0);
    touch_delay_on = false;
    if (!TakesPress())
        return;
    PutAwayHud();
    Clean_SelectObject();
    HoldGround(at);
    PressTown(at);
}

// What the first one was about to do, it does no longer.
void FieldInputManager::AddFinger()
{
    glide = vec3(0);
    touch_move_flag = false;
    touch_delay_on = true;
    if (IsLed())
        return;
    CloseProductDrag();
    Clean_SelectObject();
}

bool FieldInputManager::TakesPress() const
{
    const auto state = StateManager::Instance();
    const auto quests = QuestManager::Instance();
    const auto shown = quests->MainQuest();
    return !state->activeForceMoveLockDrag && !state->activeMainUI && !state->activeInputHoldState() &&
           !(shown && shown->IsBalloonShown()) && !quests->QusetCompleteChk(false);
}

void FieldInputManager::HoldGround(vec2 at)
{
    obj_move_flag = true;
    touch_move_flag = false;
    start_mouse_pos = at;
    target_pos = GetCurWorldCenter();
    if (const auto ground = GroundUnder(at))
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

// --- It holds, or drags

void FieldInputManager::Touch_MouseButtonDrag()
{
    if (selectObj.editMode == e_EditMode::Havesting && input().touches().size() == 1)
        return SweepFields(input().touches().front().at);
    if (!HoldsTown())
        return;
    if (touchRingUI_SC && touchRingUI_SC->workState == UIProgressSprite::Complete)
        PickUp();
    const vec2 at = input().touches().front().at;
    if (!StateManager::Instance()->activeForceMoveLockDragTuto && (touch_move_flag || BeginsDrag(at)))
        dragsHeld ? DragHeld(at) : DragGround(at);
}

// One finger does, and has been alone since it came.
bool FieldInputManager::HoldsTown() const
{
    const auto state = StateManager::Instance();
    return obj_move_flag && !touch_delay_on && input().touches().size() == 1 && !state->activeMainUI &&
           !state->activeForceMoveLockDrag;
}

// What was pressed is then neither tapped nor held. The trembling is left out, or the ground would jump after it.
bool FieldInputManager::BeginsDrag(vec2 at)
{
    const vec2 way = at - start_mouse_pos;
    if (glm::length(way) <= dragPixels)
        return false;
    if (const auto ground = GroundUnder(start_mouse_pos + glm::normalize(way) * dragPixels))
        start_touch_pos = *ground;
    Clean_SelectObject();
    selectObjNew = nullptr;
    return touch_move_flag = true;
}

void FieldInputManager::DragGround(vec2 at)
{
    const auto ground = GroundUnder(at);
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
    if (!IsLed())
        ClearEventHud();
    if (!held || !IsOwnTown() || !CanBeMoved(*held))
        return Clean_SelectObject();
    constexpr int site = 24;
    SelectUnit_TouchSound(held->pro_state == BUILDING_STATE_START ? site : held->unit_index);
    ActiveReposition();
    TutorialManager::Instance()->TutorialNextStep("ActiveReposition"_lesson);
}

// --- It goes

void FieldInputManager::Touch_MouseButtonUp()
{
    const auto& touches = input().touches();
    if (touches.size() != 1 || touches[0].phase != Touch::Phase::Ended)
        return;
    if (selectObj.editMode == e_EditMode::Havesting)
    {
        SweepFields(touches[0].at); // it may have come far since the last frame
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragEnd();
    }
    else if (HoldsTown() && !touch_move_flag && StateManager::Instance()->activeFieldEditState)
        TapWhileEditing();
    else if (HoldsTown() && !touch_move_flag && !selectObj.isPassTouchUp && AnswersTap())
    {
        obj_move_flag = false; // what was pressed is now selected, for the screen that may open
        Tap();
    }
    CleanTouchState();
}

// A friend's town is only looked at, but for its boards, and so is one that is being photographed.
bool FieldInputManager::AnswersTap() const
{
    const auto state = StateManager::Instance();
    return !state->activeOutBreakState && !state->activeScreenShotState && (IsOwnTown() || selectObj.fieldUnitObject);
}

void FieldInputManager::CleanTouchState()
{
    const bool isPressed = selectObj.editMode == e_EditMode::Touching || selectObj.editMode == e_EditMode::EventObj;
    if (std::exchange(obj_move_flag, false) && isPressed)
        Clean_SelectObject();
    HideTouchRing();
    touch_move_flag = dragsHeld = selectObj.isPassTouchUp = false;
    StateManager::Instance()->activeMainUI = false;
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
    Zoom(std::exchange(m_OldTouchDistance, now) / now, (touches[0].at + touches[1].at) / 2.f);
}

void FieldInputManager::Touch_MouseScrollWheel()
{
    const float notches = input().wheel();
    const auto under = notches != 0 ? touchEvents().topmostAt(input().pointer()) : nullptr;
    if (notches == 0 || (under && !FloatsOverTown(*under)))
        return;
    CloseProductDrag();
    Zoom(std::pow(wheelStep, -notches), input().pointer());
}

} // namespace quillhaven
