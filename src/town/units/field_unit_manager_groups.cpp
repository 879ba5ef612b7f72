// What the player holds in the air: a thing, or a road or wall with those that go along. Their cells are free
// meanwhile, and what stays on the ground closes up.
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"

namespace quillhaven
{

namespace
{

void PutOver(const FieldUnit& piece)
{
    piece.cur_Prefab->setPosition(cellCorner({piece.pos_x, piece.pos_z}));
}

void SetHeld(const FieldUnitPtr& unit, bool held)
{
    PartOf<FieldUnitObject>(unit)->SetHeld(held);
}

} // namespace

void FieldUnitManager::RepositionFieldUnit_Start(const FieldUnitPtr& unit)
{
    SetHeld(unit, true);
    FieldAreaData::Set_Field_Size(unit, true);
    if (PiecesByCell* pieces = PiecesLike(unit->unit_type))
        pieces->remove(unit);
    if (unit->unit_type == FIELD_ROAD)
        ReverseAsideRoad(unit);
    if (unit->unit_type == FIELD_WALL)
    {
        ReverseAsideWall(unit);
        StartUpdateJoindeco();
    }
    if (unit->unit_type == FIELD_JOIN_DECO)
        PartOf<unit_model_script>(unit)->SubModelSetActivePair(false, false);
}

void FieldUnitManager::RepositionFieldUnit_Complete(const FieldUnitPtr& unit)
{
    SetHeld(unit, false);
    PutOver(*unit);
    PartOf<FieldUnitObject>(unit)->MovePositionForStage();
    FieldAreaData::Set_Field_Size(unit, false);
    if (PiecesByCell* pieces = PiecesLike(unit->unit_type))
        pieces->push_back(unit);
    JoinNeighbours(unit);
}

void FieldUnitManager::JoinNeighbours(const FieldUnitPtr& unit)
{
    if (unit->unit_type == FIELD_ROAD)
        ChangeAsideRoad(unit, true);
    if (unit->unit_type == FIELD_WALL)
    {
        ChangeAsideWall(unit, true);
        StartUpdateJoindeco();
    }
    if (unit->unit_type == FIELD_JOIN_DECO)
        ChangeAsideJoinDeco(*unit);
}

void FieldUnitManager::SelectAside(const FieldUnitPtr& held)
{
    if (_replace_SelectList.empty())
        _replace_SelectList.push_back(held);
    for (const size_t ring = _replace_SelectList.size(); searched < ring; ++searched)
        for (const FieldUnitPtr& piece : JoinedAround(*_replace_SelectList[searched]))
        {
            if (!piece || piece->Net_Check == e_NET_CHECK::WAIT_DATA)
                continue;
            piece->old_pos_x = piece->pos_x;
            piece->old_pos_z = piece->pos_z;
            _replace_SelectList.push_back(piece);
            std::erase(_reverse_FindList, piece);
            RepositionFieldUnit_Start(piece);
        }
    JoinSelected();
}

// In the air, they join only one another.
void FieldUnitManager::JoinSelected()
{
    PiecesByCell selected;
    for (const FieldUnitPtr& piece : _replace_SelectList)
        selected.push_back(piece);
    for (const FieldUnitPtr& piece : _replace_SelectList)
        Join(*piece, JoinedAround(selected, *piece));
}

void FieldUnitManager::MoveSelectObjectGroup(int columns, int rows)
{
    for (size_t i = 1; i < _replace_SelectList.size(); ++i)
    {
        FieldUnit& piece = *_replace_SelectList[i];
        piece.pos_x += columns;
        piece.pos_z += rows;
        PutOver(piece);
    }
}

void FieldUnitManager::RoatateSelectObjectGroup()
{
    for (size_t i = 1; i < _replace_SelectList.size(); ++i)
    {
        const FieldUnit& pivot = *_replace_SelectList.front();
        FieldUnit& piece = *_replace_SelectList[i];
        const int columns = piece.pos_x - pivot.pos_x, rows = piece.pos_z - pivot.pos_z;
        piece.pos_x = pivot.pos_x - rows;
        piece.pos_z = pivot.pos_z + columns;
        PutOver(piece);
    }
    if (_replace_SelectList.empty() || _replace_SelectList.front()->unit_type != FIELD_ROAD)
        return JoinSelected();
    for (const FieldUnitPtr& road : _replace_SelectList)
        ChangeRotateRoadSelected(*road);
}

void FieldUnitManager::RepositionSelectObjectGroup()
{
    for (size_t i = 1; i < _replace_SelectList.size(); ++i)
        RepositionFieldUnit_Complete(_replace_SelectList[i]);
}

void FieldUnitManager::SelectReplaceClear()
{
    for (size_t i = 1; i < _replace_SelectList.size(); ++i)
    {
        FieldUnit& piece = *_replace_SelectList[i];
        piece.pos_x = piece.old_pos_x;
        piece.pos_z = piece.old_pos_z;
    }
    RepositionSelectObjectGroup();
    ClearAsideReplaceSelectObject();
}

void FieldUnitManager::DeleteSelectedPieces()
{
    const std::vector<FieldUnitPtr> selected = _replace_SelectList;
    ClearAsideReplaceSelectObject();
    for (const FieldUnitPtr& piece : selected)
        DeleteFieldUnit(piece);
}

void FieldUnitManager::ClearAsideReplaceSelectObject()
{
    _replace_SelectList.clear();
    _reverse_FindList.clear();
    searched = 0;
}

} // namespace quillhaven
