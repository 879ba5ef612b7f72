#include "tutorial/tutorial_click_finger_script.h"

#include "buildings/ui_building_time.h"
#include "core/lessons.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "quests/quest_manager.h"
#include "tutorial/finger_types.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

// How the hand lies when it rests, and when it taps.
struct Pose
{
    bool mirrored;
    Pivot pivot;
    vec3 wrist;
    float rest, tap; // degrees
};

constexpr Pose fromLeft{true, Pivot::BottomLeft, {-180, -90, 0}, 5, -20},
    fromRight{false, Pivot::BottomRight, {180, -90, 0}, -5, 20},
    fromUpperLeft{true, Pivot::BottomLeft, {-125, 170, 0}, -75, -100},
    fromUpperRight{false, Pivot::BottomRight, {125, 170, 0}, 75, 100};

const Pose& PoseOf(int direction)
{
    switch (direction)
    {
    case 1:
        return fromLeft;
    case 3:
        return fromUpperLeft;
    case 4:
        return fromUpperRight;
    default:
        return fromRight;
    }
}

// The rings of light on the town's buildings would lie on it.
bool HangsOverTown()
{
    const auto stories = GetFieldHudGroup(e_FieldBalloonGroup::EventHUD);
    const auto chat = ScreenOf<UIChat>(SocketIOManager::Instance()->uiChat);
    return (stories && stories->childCount() > 0) || (chat && chat->openState) || UIBuildingTime::IsShown();
}

// A guide would show the hand through its frames, as other screens would one on the town or the HUD, and on a quest's
// card it would point at nothing. A lesson that leads shows the way whatever else is open, but for guides.
bool IsReadOver(const Panel& hand, bool isRing)
{
    constexpr int firstScreen = 1100;
    const auto guide = FindOpenPanel(e_UiPanel_TutoExplain);
    if (const bool isExplained = guide && guide->get<Panel>()->depth > hand.depth; isExplained || IsLed())
        return isExplained;
    const bool isInScreen = hand.depth > firstScreen,
               isTownRead = UiManager::Instance()->ActivePanelCount() > 0 || (isRing && HangsOverTown());
    return (!isInScreen && isTownRead) || QuestManager::Instance()->IsActiveQuestBallon();
}

int FingerType()
{
    return TutorialManager::Instance()->tutorialData.finger_type;
}

} // namespace

const LayoutClasses tutorialClickFingerClass{classOf<TutorialClickFingerScript>};

void TutorialClickFingerScript::describe(Class<TutorialClickFingerScript> c)
{
    using T = TutorialClickFingerScript;
    c.field<&T::body>("Body").fields<&T::fingerSprite, &T::effSprite>();
}

void TutorialClickFingerScript::StartTutorialClickFinger(int direction_type, bool isRingOnly)
{
    const int type = FingerType();
    Start(direction_type, isRingOnly || type == FingerRing || type == FingerRingInQueue || type == FingerRingOnTile);
}

void TutorialClickFingerScript::StartTutorialClickFingerDepth(int _depth, int direction_type)
{
    object().get<Panel>()->depth = _depth;
    Start(direction_type, FingerType() == FingerRing);
}

void TutorialClickFingerScript::StopTutorialClickFinger()
{
    tapping.stop();
    effSprite->setActive(false);
}

void TutorialClickFingerScript::on_late_update()
{
    body->setActive(!IsReadOver(*object().get<Panel>(), !fingerSprite->activeSelf()));
}

void TutorialClickFingerScript::Start(int direction_type, bool isRingOnly)
{
    StopTutorialClickFinger();
    fingerSprite->setActive(!isRingOnly);
    if (isRingOnly)
        ShowRing(true);
    else if (object().active())
        tapping = start(ClickFingerAni(direction_type));
}

void TutorialClickFingerScript::ShowRing(bool again)
{
    effSprite->setActive(true);
    for (const auto& tween : effSprite->getBelow<Tween>())
    {
        tween->repeat = again ? Tween::Repeat::Loop : Tween::Repeat::Once;
        tween->replay();
    }
}

void TutorialClickFingerScript::Turn(double time, float from, float to)
{
    RotationTween::begin(*fingerSprite, time, {0, 0, to}).from = {0, 0, from};
}

Sequence TutorialClickFingerScript::ClickFingerAni(int direction_type)
{
    constexpr double held = 2;
    const Pose& pose = PoseOf(direction_type);
    const auto hand = fingerSprite->get<Sprite>();
    hand->mirrored = pose.mirrored;
    hand->setPivot(pose.pivot);
    fingerSprite->setPosition(pose.wrist);
    fingerSprite->setAngles({0, 0, pose.rest});
    co_await seconds(1);
    for (;;)
    {
        Turn(0.2, pose.rest, pose.tap);
        co_await seconds(0.2);
        ShowRing(false);
        co_await nextFrame();
        if (IsLed() && FingerType() == FingerTapsAndHolds)
            co_await seconds(held);
        Turn(0.3, pose.tap, pose.rest);
        co_await seconds(0.5);
        effSprite->setActive(false);
        co_await seconds(1);
    }
}

} // namespace quillhaven
