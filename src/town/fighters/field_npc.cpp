/*
 * Works out what a character can reach, where it should walk and whom it goes for, and puts
 * characters into words for the log. Range tests compare straight distances with two radii, one
 * for work and fighting, one for sight. The points to work at or to strike are given while the
 * current target fits and is in range; FindHero sets or drops that target.
 */
#include "town/fighters/field_npc.h"

#include <cmath>

#include "engine/text.h"
#include "town/fighters/field_event.h"
#include "town/fighters/field_npc_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/people/find_path.h"

namespace quillhaven
{

namespace
{

bool IsOnMap(Cell cell)
{
    const auto map = FieldMapManager::Instance();
    return cell.column >= 0 && cell.row >= 0 && cell.column < map->Get_MapWidth() && cell.row < map->Get_MapHeight();
}

int Sign(int value)
{
    return (value > 0) - (value < 0);
}

// From the target towards who comes, as far as the range allows.
Cell StepBack(Cell target, Cell from, int range)
{
    // Walks a line cell by cell: the longer side steps in each pass after the first, the shorter
    // one when its sum has grown past the longer side. Target (10,10), walker (16,12), range 2:
    // the first pass stays, the next two reach (11,10) and (12,10). With equal cells both sides
    // are 0 and the target comes back.
    const int columns = from.column - target.column, rows = from.row - target.row;
    const int longest = std::max(std::abs(columns), std::abs(rows));
    Cell cell = target;
    int columnsDue = 0, rowsDue = 0;
    // Pass 0 can't step, as no sum exceeds the longest side yet; that leaves at most range steps.
    for (int pass = 0; pass <= range; ++pass)
    {
        const bool stepsAside = (columnsDue += std::abs(columns)) > longest;
        const bool stepsOn = (rowsDue += std::abs(rows)) > longest;
        cell.column += stepsAside * Sign(columns);
        cell.row += stepsOn * Sign(rows);
        if (std::hypot(target.column - cell.column, target.row - cell.row) == double(range))
            break;
        columnsDue -= stepsAside * longest;
        rowsDue -= stepsOn * longest;
    }
    return cell;
}

// Across the direction towards the target.
Cell SideOf(Cell own, Cell target)
{
    // A quarter turn: from (5,5) towards (8,5) the direction is (1,0) and the side (0,-1). Equal
    // cells would give (0,0).
    const int columns = Sign(target.column - own.column), rows = Sign(target.row - own.row);
    return {rows, -columns};
}

} // namespace

bool FieldNpc::CheckOnArea(vec3 place) const
{
    return glm::distance(base_pos, place) <= sunit_scan_range;
}

// Needs a model, as Is_MyView does, because the distance counts from it; CheckOnArea measures from
// base_pos and does without.
bool FieldNpc::Is_Range(vec3 place) const
{
    return glm::distance(Cur_Prefab->worldPosition(), place) <= sunit_range;
}

bool FieldNpc::Is_MyView(vec3 place) const
{
    return glm::distance(Cur_Prefab->worldPosition(), place) <= sunit_scan_range;
}

vec3 FieldNpc::GetMaterial_Point(const FieldUnit& unit) const
{
    return unit.cur_Prefab->child(size_t(0))->worldPosition();
}

std::optional<vec3> FieldNpc::Havest_Point() const
{
    const auto place = cur_targetObj ? cur_targetObj->get<FieldEventObject>() : nullptr;
    const bool isMine = place && place->fieldEvent && place->fieldEvent->event_index == target_event_index;
    if (!isMine || !Is_Range(cur_targetObj->worldPosition()))
        return {};
    const FieldEventData_DB& row = place->fieldEvent->_event_DB;
    // The range was tested to the model itself, but the point lies beside it: a model at x 10 with
    // a gap of 1.5 gives 11.5.
    return cur_targetObj->worldPosition() + vec3(row.object_gap_x, 0, row.object_gap_z);
}

std::optional<vec3> FieldNpc::Attack_Point() const
{
    const auto other = cur_targetObj ? cur_targetObj->get<FieldNpcObject>() : nullptr;
    const bool isFoe = other && other->fieldNpc && other->fieldNpc->src_player != src_player;
    // Asked afresh at each call, so a foe that has died or moved out of range gives none.
    if (!isFoe || other->fieldNpc->hp < 1 || !Is_Range(cur_targetObj->worldPosition()))
        return {};
    return cur_targetObj->worldPosition();
}

Cell FieldNpc::GetMoveside_LAND(Cell own, Cell target) const
{
    const Cell near = StepBack(target, own, int(std::floor(sunit_range)));
    // This also covers standing on the target's own cell, where there is no direction to step
    // aside from and the search below would not move.
    if (!(near == own) || own == target)
        return near;
    const Cell side = SideOf(own, target);
    // Goes one way up to the map's edge. From (5,5) beside a target at (6,5) with range 1.5 it
    // tries (5,4), (5,3) and on to row 0, and takes the first tile; with none it falls back on the
    // target.
    for (Cell cell{own.column + side.column, own.row + side.row}; IsOnMap(cell);
         cell = {cell.column + side.column, cell.row + side.row})
        if (CFindPath::IsTile(cell))
            return cell;
    return target;
}

bool FieldNpc::FindHero()
{
    // Bounds the search alone; sight is tested afterwards, so with a scan range of 6 a hero 8 away
    // is picked and then dropped.
    constexpr float farthest = 10;
    const vec3 here = Cur_Prefab->worldPosition();
    const auto distanceOf = [here](const Object& other) { return glm::distance(here, other.worldPosition()); };
    Ref<Object> nearest = cur_targetObj;
    // A target already held is kept without a search, but must pass the same test of health and
    // sight below. Failing it clears the target, and the next call searches again.
    if (!nearest)
        for (const FieldNpcPtr& other : FieldNpcManager::Instance()->_FieldNpcList)
        {
            const auto& figure = other->Cur_Prefab;
            const bool isAlive = other->src_work_mode != RC_DEAD_ACT && other->src_work_mode != RC_DEAD;
            if (other->src_player == RC_PLAYER_1 && figure && figure->active() && isAlive &&
                distanceOf(*figure) <= farthest && (!nearest || distanceOf(*figure) < distanceOf(*nearest)))
                nearest = figure;
        }
    const auto hero = nearest ? nearest->get<FieldNpcObject>() : nullptr;
    const bool isSeen = hero && hero->fieldNpc->hp > 0 && Is_MyView(nearest->worldPosition());
    cur_targetObj = isSeen ? nearest : nullptr;
    return isSeen;
}

namespace
{

std::string NameOf(int jobGroup)
{
    switch (jobGroup)
    {
    case HERO_WARRIOR:
        return "HERO_WARRIOR";
    case HERO_FARMER:
        return "HERO_FARMER";
    case HERO_MINER:
        return "HERO_MINER";
    case HERO_CHEF:
        return "HERO_CHEF";
    case NPC_HELPER:
        return "NPC_HELPER";
    case NPC_ROBOT:
        return "NPC_ROBOT";
    case MON_SKELL:
        return "MON_SKELL";
    case BOSS_SKELL:
        return "BOSS_SKELL";
    // Unknown numbers read the same as NPC_NONE.
    default:
        return "NPC_NONE";
    }
}

} // namespace

std::string LogText(const FieldNpcData_S& npc)
{
    return formatText("FieldNpcData_S [guid={0},local_guid={1},npc_index={2}, job_group={3}, job={4}, pos_x={5}, "
                      "pos_z={6}, pos_y={7}, sex={8}, grade={9}, level={10}, hp={11}, ap={12}, dp={13}]",
                      npc.guid, npc.local_guid, npc.npc_index, NameOf(npc.job_group), npc.job, npc.pos_x, npc.pos_z,
                      npc.pos_y, npc.sex, npc.grade, npc.level, npc.hp, npc.ap, npc.dp);
}

std::string LogText(const FieldNpcData_DB& row)
{
    return formatText("FieldNpcData_DB [npc_index={0}, job_group={1}, job={2}, name={3}, model_name={4}, "
                      "field_att_type={5}, grade={6},upgrade_lv={7},evolution_job ={8}, sex={9}, face_type={10}, "
                      "body_type={11}, level={12}, base_hp={13}, base_ap={14}, base_dp={15}]",
                      row.npc_index, NameOf(row.job_group), row.job, row.name, row.model_name, row.field_att_type,
                      row.grade, row.upgrade_lv, row.evolution_job, row.sex, row.face_type, row.body_type, row.level,
                      row.base_hp, row.base_ap, row.base_dp);
}

std::string LogText(const FieldJobData_DB& job)
{
    return formatText("FieldJobData_DB [index={0}, name={1}, occupations={2}, trans_job={3}, hp={4}, atk={5}, "
                      "def={6},sp={7}, helmet={8}, armor={9}, weapon={10}, sheild={11}, shoes={12}, necklace={13}, "
                      "ring1={14}, ring2={15}, cont1={16}, cont2={17}]",
                      job.index, job.name, job.occupations, job.trans_job, job.hp, job.atk, job.def, job.sp, job.helmet,
                      job.armor, job.weapon, job.sheild, job.shoes, job.necklace, job.ring1, job.ring2, job.cont1,
                      job.cont2);
}

std::string LogText(const FieldNpc& npc)
{
    // The cast picks the text for the base part; without it this function would call itself
    // without end.
    return LogText(static_cast<const FieldNpcData_S&>(npc)) + LogText(npc._npc_DB);
}

} // namespace quillhaven
