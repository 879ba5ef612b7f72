// One thing that stands in the town: a building, a piece of road, a field, a tree. Its rows in the tables are looked up
// by its numbers whenever they are needed, so that no unit outlives them.
#pragma once

#include <array>

#include "buildings/building_tables.h"
#include "engine/object.h"
#include "production/storehouse/material_tables.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB;

enum PRODUCT_STATE
{
    PRODUCT_STATE_NONE, // built, and idle
    PRODUCT_STATE_START,
    PRODUCT_STATE_COMPLET,
    BUILDING_STATE_START,
    BUILDING_STATE_COMPLET,
    BUILDING_STATE_COMPLET_TOUCH, // finished: waits for the player's touch
    UPGRADE_STATE_START,
    UPGRADE_STATE_COMPLET,
    COOLING_STATE_START,
    COOLING_STATE_COMPLET,
    MOVE_STATE_READY_ACT, // a board's creature, on its way and back
    MOVE_STATE_START,
    MOVE_STATE_GO,
    MOVE_STATE_BACK,
    MOVE_STATE_FINISH,
    MOVE_STATE_WAIT,
    MOVE_STATE_CREATE_BOARD,
};

// Whether the server knows of the unit.
enum class e_NET_CHECK
{
    NONE,
    WAIT_DATA, // it has been asked
    OK_DATA,
    ERROR_DATA,
};

// What the server keeps.
struct FieldUnitData_S
{
    static constexpr int slotCount = 6;

    std::string guid;   // the server's; the local one until the server has answered
    int local_guid = 0; // for this run
    int unit_index = 0;
    FIELD_UNIT_TYPE unit_type = FIELD_NONE;
    int pos_x = 0, pos_y = 0, pos_z = 0; // its first cell
    int rotate_y = 0;                    // degrees; roads and walls don't turn
    int level = 1;                       // of a road or a wall: its look, by its neighbours
    int workstate = 0;                   // where a board's creature goes on

    std::array<s_Material, slotCount> pMtrlData;                        // what it makes; material 0: the slot is empty
    int product_slot_count = 0;                                         // open ones
    int slot3_cash = 0, slot4_cash = 0, slot5_cash = 0, slot6_cash = 0; // to open one; 0: it is open

    Instant CompletTime;       // when it will be built, or an automatic factory has done its task; not set: it is built
    Duration timeSpan() const; // left until then; negative once it is over
    int reduece_b_time = 0;    // seconds that a buff has taken off the construction
};

// What follows from that, and how it stands in this run.
struct FieldUnitData_L : FieldUnitData_S
{
    // An empty row where there is none.
    const FieldUnitData_DB& _unit_DB() const { return _fieldUnit_DB.find(unit_index); }
    const FieldUnitData_UI& _unit_UI() const { return _fieldUnit_UI.find(unit_index); }
    const s_UpgradeData& _upgrade_DB() const;                       // of its level
    std::array<const s_Material*, slotCount> pMtrlDropData() const; // its slots, those that end first in front

    int upgrade_max_level = 0;        // 0: it has no levels
    int upgrade_reward_value() const; // percent that its level adds to the experience of its products

    float unit_gap_x = 0, unit_gap_z = 0; // from its corner to the middle of its model, while it isn't turned

    // They depend on how many of its kind stood before it.
    int build_gold = 0, build_time_src = 0, build_time_tot = 0; // the time without and with the buff
    int build_cash = 0;
    int pop_incr = 0;
    int buff_kind = 0, buff_value = 0, buff_value_complet = 0;
    int unit_att_type = 0;
    int build_stage = 0;               // 1 to 4: the site shows that quarter of its construction; or `changes`
    static constexpr int changes = 10; // a curtain hides it

    PRODUCT_STATE pro_state = PRODUCT_STATE_NONE;
    e_NET_CHECK Net_Check = e_NET_CHECK::NONE;

    int old_pos_x = -1, old_pos_z = -1, old_rotate_y = 0; // where its door last looked for a road; -1: nowhere yet
    bool IsLookAtRoad = false;                            // it has found one

    bool is_reactive = false;    // a board's creature was made anew
    int cur_hero_user_index = 0; // who works here; 0: nobody
    bool cur_hero_in_house = false;
    double next_Create_Time = 0; // when its hero or creature may come out again, in game time
    int cur_farm_index = 0;      // the crop that a field shows; 0: none

    int masteryStep = 0;                         // what its workers have learnt, counted over all grades
    int masteryLevel = 0, masteryDetailStep = 1; // the grade, from 0, and the step in it, from 1

    int cur_skin_index = 0;
    bool cur_skin_active_hp = true; // its new look has yet to bring happiness

    void HeroReturned();
};

// The objects that the town shows for it.
struct FieldUnit : FieldUnitData_L, std::enable_shared_from_this<FieldUnit>
{
    Ref<Object> cur_Prefab;      // has its FieldUnitObject; below it the frame, and below that the model
    Ref<Object> cur_StagePrefab; // the building site, or a market's stand
    Ref<Object> cur_CitizenPrefab;
    Ref<Object> cur_AnimalPrefab;
    Ref<Object> ItemBalloonBack_Prefab, UnitGauge_Prefab, UpgradeArrow, BuildBuffIcon, BuildOKIcon;
    Ref<Object> ProductItemBalloon, NoRoadIcon, FriendCare_Prefab;

    std::shared_ptr<const FieldCastleSkinData_DB> CastleSkinData; // the copy that it wears
    void Wear(const FieldCastleSkinData_DB*);                     // null: none. Only some buildings do
    bool TownSkinChangeDuringBuild = false;

    void resetProduct();                   // begins the next task
    void ProductReActive();                // shows how far its products have come, and watches them
    void BuildTimer();                     // a moment of its construction has passed
    void CompleteBuilding(bool unchecked); // the building site becomes the building
    void MasteryAllStepConvertByLevel();
    bool IsUpgrage() const { return level < upgrade_max_level; }
};

using FieldUnitPtr = std::shared_ptr<FieldUnit>;

// These don't turn: there is a mirrored model of each, whose name ends in "_flip".
constexpr bool HasMirroredModel(FIELD_UNIT_TYPE type)
{
    return type == FIELD_HOUSE || type == FIELD_DECO || type == FIELD_JOIN_DECO || type == FIELD_MERGE;
}

// Pieces of a cell each, whose looks follow from their neighbours.
constexpr bool IsRoadOrWall(FIELD_UNIT_TYPE type)
{
    return type == FIELD_ROAD || type == FIELD_WALL;
}

// They stand as soon as their time is over; other buildings wait for the player to open them.
constexpr bool IsBuiltByItself(FIELD_UNIT_TYPE type)
{
    return IsRoadOrWall(type) || type == FIELD_DECO || type == FIELD_JOIN_DECO || type == FIELD_DECO_3DAY;
}

// Whose workers learn.
constexpr bool IsFactory(FIELD_UNIT_TYPE type)
{
    return type == FIELD_FACTORY_V0 || type == FIELD_FACTORY_V1 || type == FIELD_FACTORY_V2 ||
           type == FIELD_FACTORY_V3 || type == FIELD_FACTORY_V10;
}

// One sweep gathers them all: fields, and what never rests.
constexpr bool IsSwept(FIELD_UNIT_TYPE type)
{
    return type == FIELD_FACTORY_V0 || type == FIELD_FACTORY_V10;
}

// Has slots in which it makes something.
constexpr bool IsProducer(FIELD_UNIT_TYPE type)
{
    return IsFactory(type) || type == FIELD_ADV_CRAFT;
}

} // namespace quillhaven
