/*
 * Lets a den bring forth monsters and lets decoration wander about, each in an endless sequence
 * started when its object is shown. The den looks at its event once a second and creates a monster
 * only if none is alive and the waiting time is over. The event's monster count and next creation
 * time are kept in the event itself, not in the component.
 */
#include "town/fighters/event_object_ai.h"

#include "engine/animation/animator.h"
#include "engine/random.h"
#include "engine/world.h"
#include "town/fighters/field_npc_manager.h"
#include "town/people/steps.h"

namespace quillhaven
{

const LayoutClasses eventObjectAiClasses{classOf<EventObject_AI>, classOf<Npc_Loop>};

void EventObject_AI::on_start()
{
    fieldEvent = object().get<FieldEventObject>()->fieldEvent;
    if (!fieldEvent)
        return;
    // The wait starts anew with the scene: at game time 100 with a gen_monster_time of 30, nothing
    // new comes until after 130.
    fieldEvent->next_Create_Time = Time::game + fieldEvent->_event_DB.gen_monster_time;
    if (fieldEvent->cur_mob_cnt > 0)
        FieldNpcManager::Instance()->ReCreateMonsterByGuid(fieldEvent->guid);
}

Sequence EventObject_AI::Do_AI()
{
    for (;;)
    {
        co_await seconds(1);
        // The event is tested in each round, as on_start may have found none.
        if (fieldEvent && fieldEvent->active_value == FieldEvent::Run &&
            fieldEvent->_event_DB.event_type == EVENT_MON_GEN_POINT)
            Run_MON_GEN_POINT();
    }
}

void EventObject_AI::Run_MON_GEN_POINT()
{
    constexpr int monster = 19;
    constexpr vec3 beside{4, 0, -4};
    // Both must hold: no monster left and the time past. One that falls early is replaced only
    // when the time is up.
    if (fieldEvent->cur_mob_cnt > 0 || Time::game <= fieldEvent->next_Create_Time)
        return;
    const FieldEventData_DB& row = fieldEvent->_event_DB;
    const vec3 den = object().worldPosition();
    // Set before the attempt, so a creation that fails is tried again only after the full time.
    // The count rises only on success.
    fieldEvent->next_Create_Time = Time::game + row.gen_monster_time;
    if (FieldNpcManager::Instance()->CreateFieldMob_temp(
            monster, den + beside, den + vec3(row.object_gap_x, 0, row.object_gap_z), fieldEvent->guid))
        ++fieldEvent->cur_mob_cnt;
}

Sequence Npc_Loop::Stroll()
{
    constexpr int farthest = 5;
    constexpr float speed = 2;
    const auto walk = [this](bool on) {
        if (const auto animator = object().get<Animator>())
            animator->setFlag("Walk", on);
    };
    for (;;)
    {
        // A rest between two walks, however long the last one took.
        co_await seconds(1);
        const vec3 way(randomInt(-farthest, farthest), 0, randomInt(-farthest, farthest));
        // Counted from the whole coordinates below the present place: x 10.7 with a way of -3
        // leads to 7.
        const vec3 place = glm::floor(object().worldPosition()) + way;
        TurnTo(object(), place);
        walk(true);
        while (!StepTo(object(), place, speed))
            co_await nextFrame();
        walk(false);
    }
}

} // namespace quillhaven
