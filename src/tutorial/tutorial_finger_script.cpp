#include "tutorial/tutorial_finger_script.h"

#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

void Move(const Sprite& hand, const DragWay::Leg& leg)
{
    PositionTween::begin(hand.object(), leg.time, leg.to);
    if (leg.fade > 0)
        AlphaTween::begin(hand.object(), leg.fade, 0);
}

} // namespace

const LayoutClasses tutorialFingerClass{classOf<TutorialFingerScript>};

void TutorialFingerScript::describe(Class<TutorialFingerScript> c)
{
    c.field<&TutorialFingerScript::fingerSprite>();
}

// Over the panel into which it points.
void TutorialFingerScript::on_start()
{
    constexpr int above = 100;
    const auto below = object().parent() ? panelOf(*object().parent()) : nullptr;
    const auto own = object().get<Panel>();
    if (below && own)
        own->depth = below->depth + above;
}

void TutorialFingerScript::Start(const Ref<Object>& _baseObj, const DragWay& way)
{
    baseObj = _baseObj;
    fingerSprite->color.a = 0;
    start(Move(way));
}

Sequence TutorialFingerScript::Move(DragWay way)
{
    while (way.isForAll || TutorialManager::Instance()->tutorialState)
    {
        co_await seconds(way.pause);
        fingerSprite->object().setPosition(way.from);
        fingerSprite->color.a = 1;
        for (const DragWay::Leg& leg : way.legs)
        {
            quillhaven::Move(*fingerSprite, leg);
            co_await seconds(leg.wait);
        }
    }
}

} // namespace quillhaven
