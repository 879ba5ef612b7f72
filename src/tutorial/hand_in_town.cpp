#include "tutorial/hand_in_town.h"

#include "engine/field/hit_box.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/touch_events.h"
#include "town/editing/ui_touch_state.h"
#include "town/units/field_unit.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/unit_gaps.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// Higher while a balloon hangs before the place: a tap there would be for the house in front.
Sequence PointBesideBalloons(Ref<UIFollowTargetGapPosition> hand)
{
    constexpr vec3 higher{0, 0.75, 0};
    const vec3 usual = hand->targetGapPos;
    for (const auto camera = mainCamera(); camera && hand->target; co_await nextFrame())
    {
        const vec2 place = camera->worldToScreen(hand->target->worldPosition() + usual);
        const auto covering = touchEvents().topmostAt(place);
        hand->targetGapPos = covering && FloatsOverTown(*covering) ? usual + higher : usual;
    }
}

void Point(const Ref<Object>& thing, vec3 gap)
{
    constexpr int overTown = 1000, fromRight = 2;
    constexpr double seen = 5;
    static Ref<Object> hand; // one at a time
    if (hand)
        hand->destroy();
    hand = instantiate(HVFingerManager::Instance()->GetClickFingerObj(), UiManager::Instance()->GetUiRoot2D());
    if (!hand)
        return;
    hand->get<TutorialClickFingerScript>()->StartTutorialClickFingerDepth(overTown, fromRight);
    auto& follow = hand->add<UIFollowTargetGapPosition>();
    follow.target = thing;
    follow.targetGapPos = gap;
    follow.start(PointBesideBalloons(follow));
    hand->destroyAfter(seen);
}

} // namespace

void ShowHandAt(const FieldUnit& unit)
{
    Point(unit.cur_Prefab, GapOver(unit.unit_index));
}

void ShowHandAt(const Ref<Object>& thing)
{
    if (const auto boxes = thing->getBelow<HitBox>(); !boxes.empty())
        Point(thing, boxes.front()->object().worldPosition() + boxes.front()->centre - thing->worldPosition());
}

} // namespace quillhaven
