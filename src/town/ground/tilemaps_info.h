// The town's map, cell by cell: where one can walk and build, how far the fog has drawn back, and what stands there.
// Columns run along the world's x, rows against its z. What lies beyond the map can't be walked, built on or changed.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/field_unit_type.h"
#include "town/ground/map_files.h"

namespace quillhaven
{

struct FieldUnit;

enum FogValue : uint8_t
{
    FOG_HIDDEN,
    FOG_OPEN, // the player may clear it
    FOG_CLEAR,
};

struct TileAttData
{
    static constexpr uint8_t road = 0, plain = 10, second = 20; // weights

    bool walkable = true, buildable = true;
    uint8_t move_weight = plain;
    uint8_t fog_area_number = 0; // 0: none. Only the first cell of each block of five by five has it
    uint8_t fog = FOG_HIDDEN;
};

struct TileUnitData
{
    bool is_main_unit = false;  // the unit's first cell
    int main_x = 0, main_y = 0; // which that is
    FIELD_UNIT_TYPE object_type = FIELD_NONE;
    std::weak_ptr<FieldUnit> main_obj; // in its first cell only
};

class TilemapsInfo
{
public:
    static constexpr int fog_area_size = 5;

    int Get_MapWidth() const { return width; }
    int Get_MapHeight() const { return height; }

    // Anew, from the table of fog areas of that name. One without a size leaves the map as large as it was.
    void CreateFieldMap(const std::string& map_name);
    void CreateFieldMap(int width, int height, const std::vector<AreaInfo>&);

    TileAttData Get_Map_ATT_Info(int x, int z) const; // beyond the map all is 0
    bool Get_Map_ATT_BUILD(int x, int z) const;       // whether it is walkable, in spite of the name
    bool Get_Map_ATT_BASE(int x, int z) const;        // whether it is free to build on
    uint8_t Get_Map_ATT_WEIGHT(int x, int z) const;   // beyond the map, that of plain ground
    int Get_Map_ATT_FOG(int x, int z) const;          // the area's number
    uint8_t Get_Map_ATT_FOG_value(int x, int z) const;
    TileUnitData Get_Map_OBJ_DATA(int x, int z) const;
    std::shared_ptr<FieldUnit> UnitAt(int x, int z) const; // whichever of its cells that is

    bool Get_Map_Is_STAND(int x, int z) const;     // somebody can stand there, and walk
    bool Get_Map_Is_MON_STAND(int x, int z) const; // a monster of two by two cells can
    bool Get_Map_Is_BUILD(int x, int z, uint8_t weight) const;

    void Set_Map_ATT_ALL(int x, int z, bool buildable, bool walkable, uint8_t weight);
    void Set_Map_ATT_BUILD(int x, int z, bool walkable);
    void Set_Map_ATT_BASE(int x, int z, bool buildable);
    void Set_Map_ATT_WEIGHT(int x, int z, uint8_t weight);
    void Set_Map_ATT_FOG_value(int x, int z, uint8_t fog);
    void Set_Map_ATT_FOG_value_Area(int x, int z, uint8_t fog); // of the block that begins there
    void Set_Map_OBJ_DATA(int x, int z, const TileUnitData&);

private:
    struct Tile
    {
        TileAttData att;
        TileUnitData unit;
    };

    const Tile* Find(int x, int z) const; // null beyond the map
    Tile* Find(int x, int z);

    int width = 0, height = 0;
    std::vector<Tile> tiles; // row by row
};

} // namespace quillhaven
