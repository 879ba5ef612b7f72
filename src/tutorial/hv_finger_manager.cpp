#include "tutorial/hv_finger_manager.h"

#include "core/lessons.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "tutorial/finger_types.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr const char *dragFinger = "Prefabs/UI_Tutorial/TutorialFinger",
                     *clickFinger = "Prefabs/UI_Tutorial/TutorialClickFinger",
                     *arrowFinger = "Prefabs/UI_Tutorial/TutorialArrowFinger";

const s_Tutorial& CurrentRow()
{
    return TutorialManager::Instance()->tutorialData;
}

// --- The ways of the hand

DragWay StraightWay(vec3 from, vec3 to)
{
    return {.pause = 0.5, .from = from, .legs = {{.to = to, .time = 1, .wait = 1, .fade = 1}}};
}

// The panel stands where its building does, and its products where they have found room.
constexpr vec3 onField{0, 60, 0};

vec3 StartOnProducts(const Object& panel)
{
    const auto products = panel.child("productDrag");
    return products->position() + products->child(0)->position();
}

vec3 PlaceIn(const Object& panel, const Object& part, float z = 0)
{
    return {vec2(panel.toLocal(part.worldPosition())), z};
}

DragWay FastSwipe()
{
    constexpr vec3 end{-280, -200, 0};
    return {
        .from = {-250, 200, 0},
        .legs = {{{-220, 90, 0}, 0.19, 0.19}, {{-220, -50, 0}, 0.17, 0.17}, {end, 0.15, 0.15}, {end, 0.1, 0.5, 0.1}}};
}

// From the product to where it is made, and on to what comes next.
DragWay LongWay(const Object& panel)
{
    constexpr vec3 inOven{-520, -110, -700}, fromOven{20, -110, -700};
    const s_Tutorial& row = CurrentRow();
    const bool isBarn = row.finger_type == FingerSweepBarns && row.kind == s_Tutorial::Sow;
    const vec3 nextField = isBarn ? vec3(-540, -250, 0) : vec3(-340, -150, 0);
    switch (row.finger_type)
    {
    case FingerSwipe:
        return FastSwipe();
    case FingerFromOven:
        return {.pause = 0.25, .from = inOven, .legs = {{fromOven, 0.5, 0.4}, {fromOven, 0.3, 0.5, 0.3}}};
    case FingerInOven:
        return {.pause = 0.25,
                .from = PlaceIn(panel, *panel.child("Store/baseItem"), -700),
                .legs = {{inOven, 0.5, 0.5}, {fromOven, 0.5, 0.4}, {fromOven, 0.3, 0.5, 0.3}}};
    default:
        return {.pause = 0.25,
                .from = StartOnProducts(panel),
                .legs = {{onField, 0.5, 0.5}, {nextField, 0.5, 0.4}, {nextField, 0.3, 0.5, 0.3}}};
    }
}

void Tap(const Ref<Object>& finger, bool isRingOnly = false)
{
    if (finger)
        finger->get<TutorialClickFingerScript>()->StartTutorialClickFinger(CurrentRow().finger_direction, isRingOnly);
}

} // namespace

Ref<Object> HVFingerManager::Add(const Ref<Object>& parent, const char* layout)
{
    DeleteAllFinger();
    const auto finger = parent ? addChild(parent, layout) : nullptr;
    if (finger)
        fingerList.push_back(finger);
    return finger;
}

void HVFingerManager::DeleteAllFinger()
{
    for (const auto& finger : std::exchange(fingerList, {}))
        if (finger)
            finger->destroy();
}

LayoutPtr HVFingerManager::GetClickFingerObj() const
{
    return findLayout(clickFinger);
}

bool HVFingerManager::FingerAniEnable()
{
    return UserDataManager::Instance()->UserLevel() < 5;
}

// --- Drags

void HVFingerManager::Drag(const Ref<Object>& _baseObj, const DragWay& way)
{
    if (const auto finger = Add(_baseObj, dragFinger))
        finger->get<TutorialFingerScript>()->Start(_baseObj, way);
}

void HVFingerManager::FingerAniMotionTypeProductionOne(const Ref<Object>& _baseObj)
{
    Drag(_baseObj, StraightWay(StartOnProducts(*_baseObj), onField));
}

void HVFingerManager::FingerAniMotionTypeMultiProductionOne(const Ref<Object>& _baseObj)
{
    Drag(_baseObj, LongWay(*_baseObj));
}

void HVFingerManager::FingerAniMotionTypeProductionThree(const Ref<Object>& _baseObj, const Object& from,
                                                         const Object& to)
{
    DragWay way = StraightWay(PlaceIn(*_baseObj, from), PlaceIn(*_baseObj, to));
    way.isForAll = true;
    Drag(_baseObj, way);
}

void HVFingerManager::FingerAniMotionTypeAnimalUpgrade(const Ref<Object>& _baseObj)
{
    Drag(_baseObj, StraightWay({-716, 284, 0}, {-355, -26, 0}));
}

void HVFingerManager::FingerAniFieldDrag(const Ref<Object>& _baseObj)
{
    DragWay way = StraightWay({-200, 200, 0}, vec3(0));
    way.isForAll = true;
    FingerAniEnable() ? Drag(_baseObj, way) : DeleteAllFinger();
}

void HVFingerManager::FingerAniMotionTypeProductionOneEnd(const Ref<Object>& _baseObj)
{
    constexpr vec3 from{-430, 100, 0}, to{-230, 100, 0};
    const DragWay way{.pause = 0.5, .from = from, .legs = {{to, 0.5, 0.5}, {from, 0.5, 0.5, 0.5}}, .isForAll = true};
    FingerAniEnable() ? Drag(_baseObj, way) : DeleteAllFinger();
}

void HVFingerManager::FingerAniMotionTypeProductionTwo(const Ref<Object>& _baseObj)
{
    DragWay way = StraightWay({-280, 100, 0}, vec3(0));
    way.isForAll = true;
    FingerAniEnable() ? Drag(_baseObj, way) : DeleteAllFinger();
}

// --- Taps

void HVFingerManager::FingerAniMotionClick(const Ref<Object>& _baseObj)
{
    FingerAniEnable() ? Finger3DayAniMotionClick(_baseObj) : DeleteAllFinger();
}

void HVFingerManager::Finger3DayAniMotionClick(const Ref<Object>& _baseObj)
{
    constexpr int onList = 14;
    const auto finger = Add(_baseObj, clickFinger);
    const s_Tutorial& row = CurrentRow();
    const bool isOnTop =
        row.finger_type == FingerRingInQueue || (row.finger_type == FingerRing && row.finger_position_type == onList);
    if (finger && isOnTop)
        finger->get<Panel>()->depth = fingerDepth;
    Tap(finger);
}

Ref<Object> HVFingerManager::TutorialFingerAniMotionClick()
{
    const auto finger = Add(UiManager::Instance()->GetUiRoot2D(), clickFinger);
    Tap(finger);
    return finger;
}

Ref<Object> HVFingerManager::TutorialStartUnitFingerAniMotionClick()
{
    const auto finger = AddFieldHud(e_FieldBalloonGroup::TutoStartHUD, clickFinger);
    Tap(finger, true);
    return finger;
}

Ref<Object> HVFingerManager::TutorialFingerAniMotionArrow(int direction)
{
    const auto finger = Add(UiManager::Instance()->GetUiRoot2D(), arrowFinger);
    if (!finger)
        return {};
    finger->child(0)->get<Sprite>()->mirrored = direction == 4;
    finger->setAngles({0, 0, direction == 2 ? 180 : direction == 3 ? 270 : direction == 4 ? 90 : 0});
    return finger;
}

// --- Each frame

void HVFingerManager::on_update()
{
    std::erase_if(fingerList, [](const Ref<Object>& finger) {
        const auto drag = finger ? finger->get<TutorialFingerScript>() : nullptr;
        const bool isLost = drag && !(drag->baseObj && drag->baseObj->active());
        if (isLost)
            finger->destroy();
        return isLost || !finger;
    });
    for (const auto& finger : fingerList)
        finger->get<Panel>()->alpha = ActiveFinger();
}

// Beside the tutorial, fingers must not cover what explains something.
bool HVFingerManager::ActiveFinger()
{
    return IsLed() || !(IsOpen(e_UiPanel_UpgradeInfo) || IsOpen(e_UiPanel_Popup));
}

void PointAt(const Object& target)
{
    const auto finger = HVFingerManager::Instance()->TutorialFingerAniMotionClick();
    if (!finger)
        return;
    finger->get<Panel>()->depth = fingerDepth;
    finger->setWorldPosition(target.worldPosition());
}

} // namespace quillhaven
