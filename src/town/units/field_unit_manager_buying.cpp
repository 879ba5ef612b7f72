// How units come and go: the player holds a new one over the town, finds a place for it and pays; or puts one into
// storage.
#include <algorithm>
#include <array>
#include <cmath>

#include "adventures/animal_requests.h"
#include "buildings/town_buff_manager.h"
#include "buildings/unit_gauge.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/units/event_units.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int SlotsWithoutPrice(const FieldUnitData_DB& kind)
{
    const int prices[] = {0, 0, kind.slot3_cash, kind.slot4_cash + kind.slot_gold_4,
                          kind.slot5_cash + kind.slot_gold_5};
    const auto open = std::ranges::find_if(prices, [](int price) { return price > 0; }) - std::begin(prices);
    return std::min(kind.slot_num, int(open));
}

// People go on, and what can be played with comes and goes.
bool StaysThere(const Hit& hit)
{
    const std::string& name = hit.object->name;
    return !name.starts_with("C_") && !name.starts_with("touch");
}

} // namespace

bool IsHidden(Cell cell)
{
    constexpr float beside = 0.5f, away = 100; // what lies flat on the ground hides nothing
    const auto camera = mainCamera();
    if (!camera)
        return false;
    if (FieldMapManager::Instance()->Get_Map_ATT_FOG_value(cell.column + 1, cell.row + 1) != FOG_CLEAR)
        return true;
    // Wherever the player looks now: as from right before it.
    const vec3 view = camera->screenRay(screenSize() * 0.5f).direction;
    return std::ranges::any_of(hitsAlong({cellCentre(cell) - view * away, view}, away - beside), StaysThere);
}

void FieldUnitManager::CreateFieldUnit_Buy(int unitIndex, vec3 place, int rotate, bool isReward)
{
    const FieldUnitData_DB* kind = _fieldUnit_DB.search(unitIndex);
    if (!kind || !_fieldUnitShop_DB.search(unitIndex))
        return;
    const auto input = FieldInputManager::Instance();
    const Cell cell = cellUnder((place == vec3(0) ? input->GetCurWorldCenter() : place) + vec3(0.5f, 0, -0.5f));
    const FieldUnitPtr unit = MakeRecord({.unit_index = unitIndex,
                                          .unit_level = 1,
                                          .pos_x = cell.column,
                                          .pos_z = cell.row,
                                          .rotate = rotate,
                                          .slot_num = SlotsWithoutPrice(*kind)});
    unit->guid = std::to_string(unit->local_guid);
    unit->Net_Check = e_NET_CHECK::NONE;
    if (!MakeObject(unit))
        return;
    if (unit->unit_type == FIELD_ZOO_HOUSE) // the player sees whom they bring
        PartOf<unit_model_script>(unit)->CreateUnitAnimal(unit, unit->level, false);
    input->SelectUnitObject(unit, isReward ? e_EditMode::Reward : e_EditMode::Buy);
}

std::optional<Cell> FreeGroundNear(vec3 middle, int columns, int rows, int rotate, int ground)
{
    const auto map = FieldMapManager::Instance();
    const vec3 half = (rotate % 180 == 0 ? vec3(columns, 0, -rows) : vec3(rows, 0, -columns)) * 0.5f;
    std::optional<Cell> best;
    float least = INFINITY;
    for (int column = 0; column < map->Get_MapWidth(); ++column)
        for (int row = 0; row < map->Get_MapHeight(); ++row)
        {
            const vec3 corner = cellCorner({column, row});
            const float away = glm::distance(corner + half, middle);
            if (away >= least || !FieldBuildGrid::Instance()->Is_BuidableArea(corner, columns, rows, rotate, ground))
                continue;
            best = Cell{column, row};
            least = away;
        }
    return best;
}

// It may be taken all the same: then the player moves what they hold.
vec3 FieldUnitManager::GetAsidePosForSameUnit(int unitIndex, int rotate) const
{
    const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(unitIndex).unit_type;
    FieldUnitPtr youngest;
    for (const FieldUnitPtr& unit : _fieldUnitList)
        if (unit->_unit_DB().unit_type == type)
            youngest = unit;
    if (type == FIELD_DECO || !youngest)
        return vec3(0);
    const FieldUnit& last = *youngest;
    const FieldUnitData_DB& kind = last._unit_DB();
    const int x = last.pos_x, z = last.pos_z, columns = kind.build_size_x, rows = kind.build_size_z;
    const std::array<Cell, 4> beside{{{x + columns, z}, {x - columns, z}, {x, z + rows}, {x, z - rows}}};
    const auto free = std::ranges::find_if(beside, [&](Cell cell) {
        return FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner(cell), columns, rows, rotate, kind.ground);
    });
    return cellCorner(free == beside.end() ? beside.front() : *free);
}

// From storage it comes as it was built. Roads, flowers and their like stand at once, too.
void FieldUnitManager::StandNewUnit(const FieldUnitPtr& unit, bool fromStorage)
{
    unit->reduece_b_time = TownBuffManager::Instance()->Is_Active_ReduceTime_Build(unit->build_time_src);
    if (const FieldUnitPtr elder = FieldUnitByIndex(unit->unit_index))
    {
        unit->masteryStep = elder->masteryStep;
        unit->MasteryAllStepConvertByLevel();
    }
    PartOf<FieldUnitObject>(unit)->SetHeld(false);
    Stand(unit);
    JoinNeighbours(unit);
    unit->Net_Check = e_NET_CHECK::WAIT_DATA;
    _fieldUnitList_ready.push_back(unit);
    if (fromStorage)
    {
        Open(unit, {});
        QuestManager::Instance()->ShowCurrentQuesst(); // some ask for what stands in the town
    }
    else if (IsBuiltByItself(unit->unit_type) && unit->build_time_src <= unit->reduece_b_time)
        unit->CompleteBuilding(true);
    else if (const auto gauge = GaugeOver(unit))
        gauge->StartBuildingGauge(unit);
}

void FieldUnitManager::UpdateFieldUnitNew(int local_guid, const std::string& guid)
{
    const auto waiting = std::ranges::find(_fieldUnitList_ready, local_guid, &FieldUnit::local_guid);
    if (waiting == _fieldUnitList_ready.end())
        return;
    const FieldUnitPtr unit = *waiting;
    _fieldUnitList_ready.erase(waiting);
    _fieldUnitList.rekey(unit, [&] { unit->guid = guid; });
    unit->Net_Check = e_NET_CHECK::OK_DATA;
    if (unit->pro_state == PRODUCT_STATE_NONE)
        TutorialManager::Instance()->FieldUnitFirstClickFinger(*unit);
    if (unit->unit_type == FIELD_ZOO_HOUSE)
        DBSend_GetUserAnimalData(TheTown); // somebody has moved in
}

void FieldUnitManager::StoreFieldUnit(const std::string& guid)
{
    const FieldUnitPtr unit = FieldUnitByGuid(guid);
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    if (!behaviour || !behaviour->is_TouchLock)
        return;
    if (unit->unit_type != FIELD_WALL)
        UserDataManager::Instance()->AddHappyPoint(-unit->_unit_DB().hp_point);
    DeleteFieldUnit(unit);
    BuildingInvenAddData(unit->unit_index, guid);
}

} // namespace quillhaven
