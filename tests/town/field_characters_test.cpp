// Characters who work and fight: their figures, their ways and their fights.
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/runtime.h"
#include "engine/world.h"
#include "town/fighters/event_object_ai.h"
#include "town/fighters/field_event_manager.h"
#include "town/fighters/field_npc_manager.h"
#include "town/fighters/work_mode_ai.h"
#include "town/ground/field_map_manager.h"

namespace
{

using namespace quillhaven;

// Lays out a field of 30 by 30 cells, cleared of fog and open to walkers, so that the tests alone
// decide what stands in the way. Characters are added by hand with their figure and data, and act
// once an AI is added and frames run.
class FieldCharacters : public testing::Test
{
protected:
    FieldCharacters()
    {
        constexpr int side = 30;
        const auto map = FieldMapManager::Instance();
        map->CreateFieldMap(side, side, {});
        for (int x = 0; x < side; ++x)
            for (int z = 0; z < side; ++z)
            {
                map->Set_Map_ATT_ALL(x, z, true, true, 0);
                map->Set_Map_ATT_FOG_value(x, z, FOG_CLEAR);
            }
    }

    // Makes a character with its figure and enters it in the manager's list. Figure and data point
    // at each other, through Cur_Prefab and fieldNpc. The cell's centre is also its base, to which
    // a warrior returns.
    FieldNpcPtr add(RC_PLAYER side, Cell cell, int hp, int ap)
    {
        auto npc = std::make_shared<FieldNpc>();
        npc->hp = npc->_npc_DB.base_hp = hp;
        npc->ap = ap;
        npc->src_player = side;
        npc->workstate = DO_WORK;
        npc->pos_x = cell.column;
        npc->pos_z = cell.row;
        npc->base_pos = cellCentre(cell);
        // Taken from the length of the list, so it is unique as long as nobody has been removed
        // before the next one is added.
        npc->guid = std::to_string(people->_FieldNpcList.size() + 1);
        // Ties it to the event of the same guid; whoever belongs elsewhere is given another one
        // afterwards.
        npc->assign_unit_guid = "den";
        npc->Cur_Prefab = world().create("C_somebody");
        npc->Cur_Prefab->setWorldPosition(npc->base_pos);
        npc->Cur_Prefab->add<FieldNpcObject>().fieldNpc = npc;
        return people->_FieldNpcList.emplace_back(npc);
    }

    void pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            game.frame(0.05);
    }

    Runtime game{{.contentFolder = "content"}};
    const Ref<FieldNpcManager> people = FieldNpcManager::Instance();
    const Ref<FieldEventManager> events = FieldEventManager::Instance();
};

TEST_F(FieldCharacters, StopWhereTheyReachTheirTarget)
{
    // This one cell can't be walked on.
    FieldMapManager::Instance()->Set_Map_ATT_ALL(1, 1, true, false, 0);
    const struct
    {
        Cell own, target;
        float range;
        Cell expected;
    } cases[] = {
        {{5, 0}, {0, 0}, 1.5f, {1, 0}}, {{5, 0}, {0, 0}, 2, {2, 0}}, {{3, 3}, {0, 0}, 1.5f, {1, 1}},
        {{1, 0}, {0, 0}, 1, {1, 2}}, // is there already, and steps aside past what can't be walked on
        {{4, 4}, {4, 4}, 1, {4, 4}},
    };
    // The cell found is the first on the way that lies within range. From {5, 0}, a range of 1.5
    // leads to {1, 0}, as {2, 0} is 2 away, while a range of 2 stops there. On the diagonal {1, 1}
    // is 1.41 away and near enough for 1.5.
    for (const auto& [own, target, range, expected] : cases)
    {
        FieldNpc npc;
        npc.sunit_range = range;
        const Cell found = npc.GetMoveside_LAND(own, target);
        EXPECT_EQ(std::pair(found.column, found.row), std::pair(expected.column, expected.row));
    }
}

TEST_F(FieldCharacters, AWarriorFightsTheMonstersOfAnEventAndGoesHome)
{
    auto den = std::make_shared<FieldEvent>();
    den->guid = "den";
    den->event_index = 3;
    // Counts the monster that is added below; its death has to bring this down to 0.
    den->cur_mob_cnt = 1;
    events->_fieldEventList = {den};
    const FieldNpcPtr monster = add(RC_PLAYER_3, {12, 5}, 250, 0), warrior = add(RC_PLAYER_1, {5, 5}, 1000, 100);
    // The event's index leads the warrior to its enemies, and the guid is what ReWorkFieldNpc
    // looks for later.
    warrior->target_event_index = 3;
    warrior->assign_unit_guid = "barracks";
    monster->Cur_Prefab->add<Monster1_AI>();
    warrior->Cur_Prefab->add<Warrior_AI>();
    pass(40);
    EXPECT_FALSE(monster->Cur_Prefab) << "beaten";
    EXPECT_EQ(den->cur_mob_cnt, 0);
    EXPECT_EQ(people->_FieldNpcList.size(), 1u);
    // A beaten monster is destroyed and leaves the list, but a warrior at home is just hidden and
    // stays in it, so it can be sent out again.
    EXPECT_FALSE(warrior->Cur_Prefab->activeSelf()) << "at home";
    EXPECT_EQ(warrior->Cur_Prefab->worldPosition(), cellCentre({5, 5}));
    EXPECT_TRUE(people->ReWorkFieldNpc("barracks"));
    EXPECT_TRUE(warrior->Cur_Prefab->activeSelf());
}

TEST_F(FieldCharacters, ADenHasOneMonsterAtATime)
{
    // The den needs an entry to make its monster from.
    people->_FieldNpc_DB[19] = {.npc_index = 19, .job_group = MON_SKELL, .base_hp = 5};
    auto den = std::make_shared<FieldEvent>();
    den->guid = "den";
    den->_event_DB = {.event_type = EVENT_MON_GEN_POINT, .gen_monster_time = 4};
    den->active_value = FieldEvent::Run;
    events->_fieldEventList = {den};
    Object& model = world().create("den");
    model.add<FieldEventObject>().fieldEvent = den;
    model.add<EventObject_AI>();
    // Shorter than gen_monster_time, which is 4 seconds, so nobody has come yet.
    pass(3);
    EXPECT_EQ(people->_FieldNpcList.size(), 0u);
    // Time enough for several more, but while the first one lives the den makes no other.
    pass(20);
    EXPECT_EQ(people->_FieldNpcList.size(), 1u);
    events->SetDeadMonster("den");
    pass(6);
    // Two, because SetDeadMonster frees the den for the next monster and leaves the first one in
    // the list.
    EXPECT_EQ(people->_FieldNpcList.size(), 2u);
}

} // namespace
