/*
 * Runs each character's day as one coroutine, held in today. Live repeats a second of standing and
 * then, while IsWorking says so, the class's own Work; SetUnitWork replaces it from outside with
 * Suffer or Obey, which lead back into Live. Hit lowers the victim's hp and tells it through
 * SetUnitWork, so fighters affect each other without sharing a loop. src_work_mode, set by Show,
 * tells what is being done and keeps a second blow from restarting the pain.
 */
#include "town/fighters/work_mode_ai.h"

#include "engine/animation/animator.h"
#include "engine/random.h"
#include "town/fighters/field_event_manager.h"
#include "town/fighters/field_npc_manager.h"
#include "town/people/steps.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

namespace
{

constexpr double moment = 1;

Cell HomeCellOf(const FieldNpc& npc)
{
    return {npc.pos_x, npc.pos_z};
}

Cell Beside(Cell cell, int from, int end)
{
    return {cell.column + randomInt(from, end), cell.row + randomInt(from, end)};
}

} // namespace

const LayoutClasses dummyAiClass{classOf<Dummy_AI>};

// --- What all have in common

void WorkModeAI::on_shown()
{
    fieldNpc = object().get<FieldNpcObject>()->fieldNpc;
    if (!fieldNpc)
        return;
    fieldNpc->sunit_range = strength.range;
    fieldNpc->sunit_scan_range = strength.sight;
    fieldNpc->moveSpeed = strength.speed;
    restart(today, Live());
}

Sequence WorkModeAI::Live()
{
    // The second of standing is also what lets a frame pass when IsWorking is false and the loop
    // has nothing else to wait for.
    for (;;)
    {
        Show(RC_STAND);
        co_await seconds(moment);
        if (IsWorking())
            co_await Work();
    }
}

void WorkModeAI::SetUnitWork(RC_WORK_MODE mode)
{
    const bool isBlow = mode == RC_DAMAGE_ACT || mode == RC_DEAD_ACT;
    // A further blow during the pain starts nothing new, but Hit has already taken its hp, which
    // Suffer reads once the pain is over.
    const bool suffers = fieldNpc->src_work_mode == RC_DAMAGE_ACT || fieldNpc->src_work_mode == RC_DEAD_ACT;
    if (isBlow && !suffers)
        restart(today, Suffer());
    else if (mode == RC_GET_MOVE_POS)
        restart(today, Obey());
    else if (mode == RC_WORKING_READY)
        Show(mode, "Produce");
}

Sequence WorkModeAI::Obey()
{
    const Cell place = fieldNpc->target_event;
    co_await GoTo(place);
    // Live has no end, so this coroutine simply becomes the new day.
    co_await Live();
}

Sequence WorkModeAI::Suffer()
{
    constexpr double pain = 0.5;
    Show(RC_DAMAGE_ACT, "Damage");
    co_await seconds(pain);
    if (fieldNpc->hp < 1)
    {
        Show(RC_DEAD_ACT, "Death");
        co_await Die();
    }
    co_await Live();
}

void WorkModeAI::Show(RC_WORK_MODE mode, const std::string& flag)
{
    fieldNpc->src_work_mode = mode;
    if (const auto animator = object().get<Animator>())
        for (const char* each : {"Walk", "Produce", "Attack", "Damage", "Death"})
            animator->setFlag(each, each == flag);
}

Cell WorkModeAI::OwnCell() const
{
    return cellUnder(object().worldPosition());
}

void WorkModeAI::LookAt(vec3 place)
{
    TurnTo(object(), place);
}

Sequence WorkModeAI::GoTo(Cell goal)
{
    Show(RC_MOVE, "Walk");
    const Cell reachable = CFindPath::CanGo(OwnCell(), goal);
    // The way is walked from its back: the next cell has to come last and the goal first. An empty
    // one means no step at all.
    for (std::vector<Cell> way = findpath.FindPath(OwnCell(), reachable); !way.empty(); way.pop_back())
    {
        const vec3 place = cellCentre(way.back());
        LookAt(place);
        while (!StepTo(object(), place, fieldNpc->moveSpeed))
            co_await nextFrame();
    }
    Show(RC_STAND);
}

Sequence WorkModeAI::Approach(vec3 target)
{
    // target is a position, so one who moves on is not followed; Warrior_AI asks anew in each
    // round.
    const Cell beside = fieldNpc->GetMoveside_LAND(OwnCell(), cellUnder(target));
    co_await GoTo(beside);
}

void WorkModeAI::Hit(const Ref<Object>& target, int damage) const
{
    const auto other = target ? target->get<FieldNpcObject>() : nullptr;
    if (!other || !other->fieldNpc)
        return;
    // Stops at 0: a hero with 100 hp, struck by a monster for 200, is left with 0, and Suffer
    // takes anything below 1 for death.
    other->fieldNpc->hp = std::max(0, other->fieldNpc->hp - damage);
    if (const auto victim = target->get<WorkModeAI>())
        victim->SetUnitWork(RC_DAMAGE_ACT);
}

// --- Heroes

Sequence HeroAI::Act(vec3 place, std::string flag, double time)
{
    LookAt(place);
    Show(RC_NPC_WORKING_1, flag);
    co_await seconds(time);
    Show(RC_STAND);
}

Sequence HeroAI::GoHome()
{
    co_await seconds(moment);
    const Cell home = HomeCellOf(*fieldNpc);
    co_await GoTo(home);
    FieldUnitManager::Instance()->EnterNpcInUnit(fieldNpc->assign_unit_guid.value_or(""));
    // Die sets need_healing, so only the beaten are healed; a hero who comes home from work keeps
    // its hp.
    if (std::exchange(fieldNpc->need_healing, false))
        fieldNpc->hp = 100;
    object().setActive(false); // until the building sends it out again
}

Sequence HeroAI::Die()
{
    constexpr double lies = 4;
    co_await seconds(lies);
    fieldNpc->need_healing = true;
    co_await GoHome();
}

Sequence Chef_AI::Work()
{
    constexpr double untilNextLook = 10, cooking = 5;
    const FieldUnitPtr storehouse = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
    if (!storehouse || !storehouse->cur_Prefab)
    {
        // Together with Live's second, this makes 11 seconds between two looks for the storehouse.
        co_await seconds(untilNextLook);
        co_return;
    }
    const vec3 place = fieldNpc->GetMaterial_Point(*storehouse);
    co_await Approach(place);
    co_await Act(place, "Produce", cooking);
    co_await GoHome();
}

Sequence Farmer_AI::Work()
{
    constexpr double harvesting = 5;
    co_await GoTo(fieldNpc->target_event);
    fieldNpc->cur_targetObj = FieldEventManager::Instance()->GetEventObject(fieldNpc->target_event_index);
    if (const auto place = fieldNpc->Havest_Point())
    {
        const vec3 crop = *place;
        co_await Act(crop, "Produce", harvesting);
    }
    co_await GoHome();
}

Sequence Warrior_AI::Work()
{
    constexpr double blow = 1;
    const auto events = FieldEventManager::Instance();
    // Fetched anew each round, so the next monster follows when one is gone; when none is left,
    // the fight ends.
    while ((fieldNpc->cur_targetObj = events->GetMonsterInEvent(fieldNpc->target_event_index)))
    {
        const vec3 monster = fieldNpc->cur_targetObj->worldPosition();
        if (fieldNpc->Attack_Point())
        {
            co_await Act(monster, "Attack", blow);
            Hit(fieldNpc->cur_targetObj, fieldNpc->ap);
        }
        else
            co_await Approach(monster);
        // Keeps a round in which nothing had to be waited for from repeating within the same
        // frame.
        co_await nextFrame();
    }
    co_await GoHome();
}

// --- Monsters

Sequence Monster1_AI::Work()
{
    constexpr double rest = 2;
    const bool wasHit = fieldNpc->hp < fieldNpc->_npc_DB.base_hp;
    // Fight takes its hero from cur_targetObj, so it may only begin once FindHero has succeeded.
    if (wasHit && fieldNpc->CheckOnArea(object().worldPosition()) && fieldNpc->FindHero())
        co_await Fight();
    else
    {
        const Cell place = SomewhereNear();
        co_await GoTo(place);
        co_await seconds(rest);
    }
}

Sequence Monster1_AI::Fight()
{
    constexpr double blow = 3;
    constexpr int damage = 200;
    const Ref<Object> hero = fieldNpc->cur_targetObj;
    if (!fieldNpc->Attack_Point())
    {
        const vec3 place = hero->worldPosition();
        co_await Approach(place);
        // Too far for a blow: this round goes into walking, and the next Work checks hp, area and
        // hero again.
        co_return;
    }
    LookAt(hero->worldPosition());
    Show(RC_NPC_WORKING_1, "Attack");
    co_await seconds(blow);
    Hit(hero, damage);
}

Cell Monster1_AI::SomewhereNear() const
{
    const Cell place =
        Beside(fieldNpc->CheckOnArea(object().worldPosition()) ? HomeCellOf(*fieldNpc) : OwnCell(), -1, 1);
    // A cell out of view is given up for its own, so the monster stays put this time.
    return fieldNpc->Is_MyView(cellCentre(place)) ? place : OwnCell();
}

Sequence Monster1_AI::Die()
{
    constexpr double lies = 3;
    co_await seconds(lies);
    fieldNpc->src_work_mode = RC_DEAD;
    FieldEventManager::Instance()->SetDeadMonster(fieldNpc->assign_unit_guid.value_or(""));
    FieldNpcManager::Instance()->DeleteNpcByGuid(fieldNpc->guid);
    // Comes last, since the lines above still read fieldNpc, which this component holds.
    object().destroy();
}

// --- Wanderers

Sequence Dummy_AI::Work()
{
    const Cell place = Beside(OwnCell(), -5, 5);
    co_await GoTo(place);
}

Sequence Dummy_AI::Die()
{
    // Ends at once, so Suffer goes on into Live and the wanderer carries on.
    co_return;
}

} // namespace quillhaven
