#include "town/editing/field_unit_grid.h"

#include "core/session.h"
#include "engine/field/cell_patches.h"
#include "engine/field/field_sprite.h"
#include "engine/field/footprint.h"
#include "engine/layout.h"
#include "engine/world.h"
#include "town/ground/field_map_manager.h"

namespace quillhaven
{

namespace
{

void AddGhost(const Object& thing, const CellArea& area, const Ref<Object>& squares)
{
    constexpr Color seeThrough{1, 1, 1, 0.5f};
    Object& ghost = world().create("Ghost", squares);
    Footprint& footprint = ghost.add<Footprint>();
    footprint.columns = area.columns;
    footprint.rows = area.rows;
    for (const auto& part : thing.getBelow<FieldSprite>())
    {
        if (part->isShadow)
            continue;
        const glm::mat3 pose(part->object().worldMatrix());
        Object& place = world().create(part->object().name, ghost);
        place.setWorldPosition(part->object().worldPosition());
        place.setScale(vec3(glm::determinant(pose) < 0 ? -1 : 1, 1, 1) * glm::length(pose[1]));
        FieldSprite& sprite = place.add<FieldSprite>();
        sprite.atlas = part->atlas;
        sprite.picture = part->picture;
        sprite.height = part->height;
        sprite.front = part->front;
        sprite.isMirrored = part->isMirrored;
        sprite.pieces = part->pieces;
        sprite.material.colors["_TintColor"] = seeThrough;
    }
}

} // namespace

void FieldUnitGrid::MakeUnitGrid(const CellArea& area, const Object& thing)
{
    const auto map = FieldMapManager::Instance();
    const bool isLow = map->Get_Map_ATT_WEIGHT(area.column, area.row) != TileAttData::plain;
    const auto squares = instantiate("Prefabs/Q_Prefabs/BuildQuad1", object())->get<CellPatches>();
    squares->columns = area.columns;
    squares->rows = area.rows;
    const vec3 middle(float(area.columns) / 2, -float(isLow), -float(area.rows) / 2);
    squares->object().setPosition(cellCorner({area.column, area.row}) + middle);
    AddGhost(thing, area, squares->object());
}

void FieldUnitGrid::MakeBushGrid(vec3 corner)
{
    instantiate("Prefabs/Q_Prefabs/BuildQuad5", object())->setPosition(corner + vec3(2.5f, 0, -2.5f));
}

const SessionEnds unitGridEnds{{[] { FieldUnitGrid::Instance()->RemoveUnitGrid(); }}};

void FieldUnitGrid::RemoveUnitGrid()
{
    for (const auto& squares : object().children())
        squares->destroy();
}

} // namespace quillhaven
