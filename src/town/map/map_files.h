// The files that describe the ground: its size and areas, where it differs from plain grass, and its bushes.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct MapAreaHeader
{
    int map_number = 0;
    int area_width = 0, area_height = 0; // of the map, in cells
    int area_size = 0;

    static void columns(Columns<MapAreaHeader>&);
};
extern Table<MapAreaHeader> mapAreaHeader;

// A block of cells that belongs to an area.
struct AreaInfo
{
    int area_x = 0, area_z = 0; // its first cell
    int areaIndex = 0;

    static void columns(Columns<AreaInfo>&);
};
extern Table<AreaInfo> areaList;

struct FieldTiie
{
    int pos_x = 0, pos_z = 0;
    bool walkable = true, buildable = true;
    int move_weight = 10;

    static void columns(Columns<FieldTiie>&);
};
extern Table<FieldTiie> fieldTiieList;

struct FieldBushData
{
    int bush_index = 0; // its model; 0: none
    int pos_x = 0, pos_z = 0;
    int angle = 0, bush_area_index = 0, bush_state = 0;

    static void columns(Columns<FieldBushData>&);
};
extern Table<FieldBushData> fieldBushList;

} // namespace quillhaven
