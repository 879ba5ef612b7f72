#include "town/units/field_unit_manager.h"

#include "engine/field/cells.h"
#include "engine/random.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

// How a road runs along one axis: not at all, ahead, both ways, or back.
int Run(const FieldUnitPtr& ahead, const FieldUnitPtr& back)
{
    return ahead ? 1 + bool(back) : 3 * bool(back);
}

// Its look tells how it runs along the rows, and along the columns.
int RoadLook(int rows, int columns)
{
    return 1 + 4 * rows + columns;
}

void ShowRoad(const FieldUnit& road)
{
    if (const auto model = PartOf<unit_model_script>(road.cur_Prefab))
    {
        model->object().parent()->setAngles(vec3(0));
        model->RoadSubSetActiveByOrder(true, road.level);
    }
}

void ShowJoins(const FieldUnit& piece, bool first, bool second)
{
    if (const auto model = PartOf<unit_model_script>(piece.cur_Prefab))
        model->SubModelSetActivePair(first, second);
}

// The road of the same kind, or the wall of the same group; none when there is none.
FieldUnitPtr JoinedAt(const PiecesByCell& pieces, const FieldUnit& piece, int x, int z)
{
    const auto kind = piece.unit_type == FIELD_ROAD ? &FieldUnitData_DB::unit_index : &FieldUnitData_DB::wall_group;
    const FieldUnitPtr found = pieces.find(cellKey(x, z));
    return found && found->_unit_DB().*kind == piece._unit_DB().*kind ? found : nullptr;
}

} // namespace

FieldUnitManager::Around FieldUnitManager::JoinedAround(const PiecesByCell& pieces, const FieldUnit& piece)
{
    const auto at = [&](int x, int z) { return JoinedAt(pieces, piece, piece.pos_x + x, piece.pos_z + z); };
    return {at(0, 1), at(-1, 0), at(0, -1), at(1, 0)};
}

FieldUnitManager::Around FieldUnitManager::JoinedAround(const FieldUnit& piece) const
{
    return JoinedAround(piece.unit_type == FIELD_ROAD ? _fieldRoadList : _fieldWallList, piece);
}

// A wall draws only what leads to the next row and the next column. The rest is drawn by those that stand before it.
void FieldUnitManager::Join(FieldUnit& piece, const Around& around) const
{
    const auto& [north, west, south, east] = around;
    piece.rotate_y = 0;
    if (piece.unit_type == FIELD_ROAD)
    {
        piece.level = RoadLook(Run(north, south), Run(east, west));
        ShowRoad(piece);
    }
    else
    {
        piece.level = 1 + (north ? 1 : 0) + (east ? 2 : 0);
        ChangeWallLevel(piece);
    }
}

void FieldUnitManager::ChangeAsideRoad(const FieldUnitPtr& road, bool neighboursToo)
{
    if (neighboursToo)
        ReverseAsideRoad(road);
    Join(*road, JoinedAround(*road));
}

void FieldUnitManager::ReverseAsideRoad(const FieldUnitPtr& road)
{
    ChangeNeighbours(*road, &FieldUnitManager::ChangeAsideRoad);
}

void FieldUnitManager::ChangeRotateRoadSelected(FieldUnit& road)
{
    // What ran along the columns now runs along the rows, and the other way round with its ends exchanged.
    const int rows = (road.level - 1) / 4, columns = (road.level - 1) % 4;
    road.level = RoadLook(columns, (4 - rows) % 4);
    ShowRoad(road);
}

void FieldUnitManager::ChangeAsideWall(const FieldUnitPtr& wall, bool neighboursToo)
{
    if (neighboursToo)
        ReverseAsideWall(wall);
    Join(*wall, JoinedAround(*wall));
}

void FieldUnitManager::ReverseAsideWall(const FieldUnitPtr& wall)
{
    ShowJoins(*wall, false, false);
    ChangeNeighbours(*wall, &FieldUnitManager::ChangeAsideWall);
}

void FieldUnitManager::ChangeWallLevel(const FieldUnit& wall) const
{
    ShowJoins(wall, wall.level == 2 || wall.level == 4, wall.level == 3 || wall.level == 4);
}

void FieldUnitManager::ChangeNeighbours(const FieldUnit& piece, Change change)
{
    for (const FieldUnitPtr& neighbour : JoinedAround(piece))
        if (neighbour)
        {
            (this->*change)(neighbour, false);
            ReverseFindListAdd(neighbour);
        }
}

void FieldUnitManager::ReverseFindListAdd(const FieldUnitPtr& neighbour)
{
    const auto has = [&](const auto& pieces) { return std::ranges::find(pieces, neighbour) != pieces.end(); };
    neighbour->old_rotate_y = neighbour->rotate_y;
    if (!has(_replace_SelectList) && !has(_reverse_FindList))
        _reverse_FindList.push_back(neighbour);
}

// A gate joins walls at both its ends.
void FieldUnitManager::ChangeAsideJoinDeco(const FieldUnit& gate)
{
    const int x = gate.pos_x, z = gate.pos_z, length = gate._unit_DB().build_size_x;
    const bool alongRows = gate.rotate_y != 0;
    const auto joins = [&](int column, int row) { return bool(JoinedAt(_fieldWallList, gate, column, row)); };
    const bool before = alongRows ? joins(x, z - 1) : joins(x - 1, z);
    const bool after = alongRows ? joins(x, z + length) : joins(x + length, z);
    ShowJoins(gate, before, after);
}

// Walls come and go in groups: the last one begins it anew.
void FieldUnitManager::StartUpdateJoindeco()
{
    restart(co_UpdateJoinDeco, UpdateJoinDeocSide());
}

Sequence FieldUnitManager::UpdateJoinDeocSide()
{
    const std::vector<FieldUnitPtr> gates(_fieldJoindecoList.begin(), _fieldJoindecoList.end());
    for (const FieldUnitPtr& gate : gates)
    {
        ChangeAsideJoinDeco(*gate);
        co_await nextFrame();
    }
}

FieldUnitPtr FieldUnitManager::FindRoadToSelect(int x, int z) const
{
    constexpr Cell around[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {1, -1}, {1, 1}, {-1, -1}, {-1, 1}};
    for (const auto [column, row] : around)
        if (const auto road = _fieldRoadList.find(cellKey(x + column, z + row)))
            return road;
    return nullptr;
}

vec3 FieldUnitManager::GetRandomRoad() const
{
    if (_fieldRoadList.empty())
        return vec3(0);
    const FieldUnit& road = *_fieldRoadList[size_t(randomInt(0, int(_fieldRoadList.size())))];
    return cellCentre({road.pos_x, road.pos_z});
}

} // namespace quillhaven
