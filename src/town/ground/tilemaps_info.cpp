#include "town/ground/tilemaps_info.h"

namespace quillhaven
{

void TilemapsInfo::CreateFieldMap(const std::string& map_name)
{
    mapAreaHeader.useAsset(map_name);
    areaList.useAsset(map_name);
    const MapAreaHeader& header = mapAreaHeader.first();
    CreateFieldMap(header.area_width > 0 ? header.area_width : width,
                   header.area_height > 0 ? header.area_height : height, areaList.rows());
}

void TilemapsInfo::CreateFieldMap(int newWidth, int newHeight, const std::vector<AreaInfo>& areas)
{
    width = newWidth;
    height = newHeight;
    tiles.assign(size_t(width) * size_t(height), {});
    for (const AreaInfo& area : areas)
        if (Tile* tile = Find(area.area_x, area.area_z))
            tile->att.fog_area_number = uint8_t(area.areaIndex);
}

const TilemapsInfo::Tile* TilemapsInfo::Find(int x, int z) const
{
    return x >= 0 && z >= 0 && x < width && z < height ? &tiles[size_t(z) * size_t(width) + size_t(x)] : nullptr;
}

TilemapsInfo::Tile* TilemapsInfo::Find(int x, int z)
{
    return const_cast<Tile*>(std::as_const(*this).Find(x, z));
}

TileAttData TilemapsInfo::Get_Map_ATT_Info(int x, int z) const
{
    const Tile* tile = Find(x, z);
    return tile ? tile->att : TileAttData{false, false, 0, 0, FOG_HIDDEN};
}

bool TilemapsInfo::Get_Map_ATT_BUILD(int x, int z) const
{
    return Get_Map_ATT_Info(x, z).walkable;
}

bool TilemapsInfo::Get_Map_ATT_BASE(int x, int z) const
{
    return Get_Map_ATT_Info(x, z).buildable;
}

uint8_t TilemapsInfo::Get_Map_ATT_WEIGHT(int x, int z) const
{
    const Tile* tile = Find(x, z);
    return tile ? tile->att.move_weight : TileAttData::plain;
}

int TilemapsInfo::Get_Map_ATT_FOG(int x, int z) const
{
    return Get_Map_ATT_Info(x, z).fog_area_number;
}

uint8_t TilemapsInfo::Get_Map_ATT_FOG_value(int x, int z) const
{
    return Get_Map_ATT_Info(x, z).fog;
}

TileUnitData TilemapsInfo::Get_Map_OBJ_DATA(int x, int z) const
{
    const Tile* tile = Find(x, z);
    return tile ? tile->unit : TileUnitData{};
}

std::shared_ptr<FieldUnit> TilemapsInfo::UnitAt(int x, int z) const
{
    const Tile* tile = Find(x, z);
    if (!tile || tile->unit.object_type == FIELD_NONE)
        return {};
    const Tile* main = Find(tile->unit.main_x, tile->unit.main_y);
    return main && main->unit.object_type == tile->unit.object_type ? main->unit.main_obj.lock() : nullptr;
}

bool TilemapsInfo::Get_Map_Is_STAND(int x, int z) const
{
    const TileAttData cell = Get_Map_ATT_Info(x, z);
    return cell.walkable && cell.fog == FOG_CLEAR;
}

bool TilemapsInfo::Get_Map_Is_MON_STAND(int x, int z) const
{
    return Get_Map_Is_STAND(x, z) && Get_Map_ATT_BUILD(x + 1, z) && Get_Map_ATT_BUILD(x, z + 1) &&
           Get_Map_ATT_BUILD(x + 1, z + 1);
}

bool TilemapsInfo::Get_Map_Is_BUILD(int x, int z, uint8_t weight) const
{
    const TileAttData cell = Get_Map_ATT_Info(x, z);
    return cell.move_weight == weight && cell.buildable && cell.fog == FOG_CLEAR;
}

void TilemapsInfo::Set_Map_ATT_ALL(int x, int z, bool buildable, bool walkable, uint8_t weight)
{
    Set_Map_ATT_BASE(x, z, buildable);
    Set_Map_ATT_BUILD(x, z, walkable);
    Set_Map_ATT_WEIGHT(x, z, weight);
}

void TilemapsInfo::Set_Map_ATT_BUILD(int x, int z, bool walkable)
{
    if (Tile* tile = Find(x, z))
        tile->att.walkable = walkable;
}

void TilemapsInfo::Set_Map_ATT_BASE(int x, int z, bool buildable)
{
    if (Tile* tile = Find(x, z))
        tile->att.buildable = buildable;
}

void TilemapsInfo::Set_Map_ATT_WEIGHT(int x, int z, uint8_t weight)
{
    if (Tile* tile = Find(x, z))
        tile->att.move_weight = weight;
}

void TilemapsInfo::Set_Map_ATT_FOG_value(int x, int z, uint8_t fog)
{
    if (Tile* tile = Find(x, z))
        tile->att.fog = fog;
}

void TilemapsInfo::Set_Map_ATT_FOG_value_Area(int x, int z, uint8_t fog)
{
    for (int row = z; row < z + fog_area_size; ++row)
        for (int column = x; column < x + fog_area_size; ++column)
            Set_Map_ATT_FOG_value(column, row, fog);
}

void TilemapsInfo::Set_Map_OBJ_DATA(int x, int z, const TileUnitData& unit)
{
    if (Tile* tile = Find(x, z))
        tile->unit = unit;
}

} // namespace quillhaven
