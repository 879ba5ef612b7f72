// The files that describe the ground: its size and areas, where it differs from plain grass, and its bushes.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct MapAreaHeader
{
    static constexpr int longestSide = 1000; // a longer one is a damaged file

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
    int64_t cell = 0; // the key of pos_x and pos_z

    static void columns(Columns<FieldBushData>&);
};
extern Table<FieldBushData, int64_t> fieldBushList;

// A thing of the wild. Only the map editor reads them one by one: the game shows them as one model.
struct FieldNature_S
{
    int local_guid = 0;
    int nature_index = 0, nature_type = 0;
    int base_size_type = 0, unit_size_type = 0; // where nothing can be built, and where nobody can walk; 0: nowhere
    int pos_x = 0, pos_z = 0;
    double pos_height = 0;

    static void columns(Columns<FieldNature_S>&);
};
extern Table<FieldNature_S> fieldNatureList;

} // namespace quillhaven
