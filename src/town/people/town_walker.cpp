#include "town/people/town_walker.h"

#include <cmath>

#include "engine/animation/animator.h"
#include "engine/camera.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/world.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_manager.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

namespace
{

bool IsOpenToAll(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_STORAGE:
    case FIELD_FACTORY_V1:
    case FIELD_FACTORY_V2:
    case FIELD_INN:
    case FIELD_TRAINING:
    case FIELD_ACHIEVE:
    case FIELD_FACTORY_V3:
    case FIELD_PUBLIC:
    case FIELD_FACTORY_V0:
    case FIELD_LAB:
    case FIELD_ZOO_HOUSE:
    case FIELD_FACTORY_V10:
        return true;
    default:
        return false;
    }
}

float TurnTowards(float yaw, vec3 way)
{
    constexpr float speed = 540; // degrees a second
    const float left = std::remainder(glm::degrees(std::atan2(way.x, way.z)) - yaw, 360.f);
    const float step = speed * float(Time::frame);
    return yaw + std::clamp(left, -step, step);
}

} // namespace

void TownWalker::CitizenAiSetting()
{
    restart(co_AI, Live());
}

Sequence TownWalker::Live()
{
    constexpr double awakes = 0.5;
    co_await seconds(awakes);
    co_await Do_AI();
}

void TownWalker::on_destroy()
{
    CharAniController::on_destroy();
    DeleteSpeechBubble();
}

bool TownWalker::Find_Target_FiedUnit()
{
    const FieldUnitPtr unit = anyOf(FieldUnitManager::Instance()->_fieldUnitList);
    return unit && IsOpenToAll(unit->unit_type) && Visits(*unit) &&
           SetOutFor(FieldMapManager::Instance()->GetObjectDoorPosition(*unit));
}

bool TownWalker::Find_Target_Road()
{
    const FieldUnitPtr road = anyOf(FieldUnitManager::Instance()->_fieldRoadList);
    return road && SetOutFor(cellCentre({road->pos_x, road->pos_z}));
}

bool TownWalker::SetOutFor(vec3 goal)
{
    const auto others = CitizenManager::Instance();
    if (others->HaveAGoal(goal))
        return false;
    std::vector<vec3> way = m_findpath.FindPathList(object().position(), goal);
    if (way.empty())
        return false;
    movePositionList = std::move(way);
    others->SubGoalPos(GoalOwner());
    others->AddGoalPos({GoalOwner(), goal});
    return true;
}

Sequence TownWalker::Walk()
{
    while (OnTheWay())
    {
        co_await WalkTo(movePositionList.back());
        if (OnTheWay())
            movePositionList.pop_back();
    }
}

Sequence TownWalker::WalkTo(vec3 place)
{
    bool hasWaited = false;
    while (object().position() != place)
    {
        const bool isLookedFor = IsLookedFor();
        if (isLookedFor && !hasWaited)
            co_await StandStill();
        hasWaited = isLookedFor;
        const vec3 way = place - object().position();
        const float step = move_speed * float(Time::frame), left = glm::length(way);
        object().setAngles({0, TurnTowards(object().angles().y, way), 0});
        object().setPosition(step < left ? object().position() + way * (step / left) : place);
        co_await nextFrame();
    }
}

bool TownWalker::IsLookedFor() const
{
    constexpr float nearby = 0.8f; // cells
    const auto camera = mainCamera();
    if (!camera)
        return false;
    const vec3 middle = object().worldPosition() + vec3(0, nearby / 2, 0);
    const vec3 aside = middle + glm::normalize(vec3(1, 0, 1)) * nearby;
    const vec2 seen = camera->worldToScreen(middle);
    return glm::distance(seen, input().pointer()) < glm::distance(seen, camera->worldToScreen(aside));
}

// Not for ever: the pointer may only have been left there.
Sequence TownWalker::StandStill()
{
    const auto animator = object().get<Animator>();
    const std::string walk = animator ? animator->current() : "";
    const float speed = animator ? animator->speed : 1;
    const auto isLeftAlone = [this, end = Time::clock + 3] { return !IsLookedFor() || Time::clock >= end; };
    PlayClip(object(), "Idle01");
    co_await until(isLeftAlone);
    if (animator)
        animator->play(walk, speed);
}

void TownWalker::Speak(const std::string& text, double time)
{
    DeleteSpeechBubble();
    speechBubble = Say(object(), text, time);
}

void TownWalker::DeleteSpeechBubble()
{
    if (speechBubble)
        speechBubble->SpeechBubbleDelete();
}

void TownWalker::SetVisibleBubble(bool shown)
{
    if (speechBubble)
        speechBubble->object().setActive(shown);
    SetVisibleEmoticon(shown);
}

} // namespace quillhaven
