// Characters who work and fight in the town, as their masters keep them.
#pragma once

#include "core/game.h"
#include "engine/field/cells.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct FieldEvent;

enum NPC_JOB_GROUP
{
    NPC_NONE,
    HERO_WARRIOR,
    HERO_FARMER,
    HERO_MINER,
    HERO_CHEF,
    NPC_HELPER,
    NPC_ROBOT,
    MON_SKELL = 1001,
    BOSS_SKELL,
};

enum NPC_WORKSTATE
{
    DO_NONE,
    DO_FREE,
    DO_INHOUSE,
    DO_WORK,
    DO_QUEST,
    DO_TRIGGER,
    DO_ROBOT_WAIT, // until somebody sends it
    DO_ROBOT_FREE,
};

// What somebody is doing, as others see it and ask for it.
enum RC_WORK_MODE
{
    RC_STAND,
    RC_MOVE,
    RC_WORKING_READY,
    RC_NPC_WORKING_1,
    RC_GET_MOVE_POS,
    RC_DAMAGE_ACT,
    RC_DEAD_ACT,
    RC_DEAD,
};

enum RC_PLAYER // sides, who don't attack their own
{
    RC_PLAYER_1, // heroes
    RC_PLAYER_2,
    RC_PLAYER_3, // monsters
};

struct FieldNpcData_DB
{
    int npc_index = 0;
    int job_group = 0; // an NPC_JOB_GROUP
    int job = 0;
    std::string name, model_name;
    int field_att_type = 0, grade = 0, upgrade_lv = 0, evolution_job = 0;
    int sex = 0, face_type = 0, body_type = 0, level = 0;
    int base_hp = 0, base_ap = 0, base_dp = 0, base_sp = 0;
    int buy_type = 0; // 1: for gold, 2: for cash
    int buy_gold = 0, buy_cash = 0;
};

struct Equipment // by number
{
    int helmet = 0, armor = 0, weapon = 0, sheild = 0;
    int shoes = 0, necklace = 0, ring1 = 0, ring2 = 0;
};

struct FieldJobData_DB : Equipment // which everybody with this job wears
{
    int index = 0;
    std::string name;
    int occupations = 0, trans_job = 0;
    int hp = 0, atk = 0, def = 0, sp = 0;
    std::string cont1, cont2;
};

// What stays when a model goes.
struct FieldNpcData_S : Equipment
{
    std::string guid;
    int local_guid = 0;
    int npc_index = 0, job_group = 0, job = 0;
    int pos_x = 0, pos_z = 0, pos_y = 0; // home, on the map
    int sex = 0, grade = 0, level = 0;
    int hp = 0, ap = 0, dp = 0;
    std::optional<std::string> assign_unit_guid; // whose it is: a building's or an event's; none: free
    NPC_WORKSTATE workstate = DO_NONE;
};

struct FieldNpc : FieldNpcData_S
{
    FieldNpcData_DB _npc_DB;
    FieldJobData_DB _job_DB;

    RC_WORK_MODE src_work_mode = RC_STAND;
    RC_PLAYER src_player = RC_PLAYER_1;
    float sunit_range = 0, sunit_scan_range = 0; // in which it works or fights, and in which it sees
    float moveSpeed = 0;                         // cells a second
    vec3 base_pos{0};                            // in whose reach a monster stays
    Cell target_event;                           // where it works
    int target_event_index = 0;
    bool need_healing = false;

    Ref<Object> Cur_Prefab;
    Ref<Object> cur_targetObj;

    bool CheckOnArea(vec3 place) const; // near its base
    bool Is_Range(vec3 place) const;
    bool Is_MyView(vec3 place) const;

    // Where to look when it works or fights; none when it can't from here, or there is nothing to do.
    vec3 GetMaterial_Point(const FieldUnit&) const;
    std::optional<vec3> Havest_Point() const;
    std::optional<vec3> Attack_Point() const;

    // The cell from which it reaches a target in another: on the straight way there, or to the side when it stands
    // there already.
    Cell GetMoveside_LAND(Cell own, Cell target) const;

    bool FindHero(); // the nearest one in sight becomes its target
};

using FieldNpcPtr = std::shared_ptr<FieldNpc>;

// For the log
std::string LogText(const FieldNpcData_S&);
std::string LogText(const FieldNpcData_DB&);
std::string LogText(const FieldJobData_DB&);
std::string LogText(const FieldNpc&);

} // namespace quillhaven
