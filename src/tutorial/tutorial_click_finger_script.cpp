#include "tutorial/tutorial_click_finger_script.h"

#include "core/lessons.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "quests/quest_manager.h"
#include "tutorial/finger_types.h"
#include "tutorial/tutorial_manager.h"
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

// A guide would show it through its frames, and on a quest's card it would point at nothing.
bool IsReadOver(const Panel& hand)
{
    const auto guide = FindOpenPanel(e_UiPanel_TutoExplain);
    return (guide && guide->get<Panel>()->depth > hand.depth) ||
           (!IsLed() && QuestManager::Instance()->IsActiveQuestBallon());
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
    body->setActive(!IsReadOver(*object().get<Panel>()));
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
