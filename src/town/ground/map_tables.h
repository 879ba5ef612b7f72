// The areas of the town, which open one after the other. This list also has what can stand there, see unit_tables.h.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct WorldMapData
{
    int map = 0;
    int area_count = 0;

    static void columns(Columns<WorldMapData>&);
};
extern Table<WorldMapData> worldMapDataList;

// An area under fog, and what it takes to open it.
struct FieldFogArea_DB
{
    int map = 0, area_index = 0;
    int gold = 0, req_level = 0;
    int mtrl1 = 0, mtrl1_amount = 0, mtrl2 = 0, mtrl2_amount = 0;
    int conv = 0;                       // what is said when it opens
    int tag_tile_x = 0, tag_tile_y = 0; // its sign stands there
    double tag_height = 0;              // above the ground

    static void columns(Columns<FieldFogArea_DB>&);
};
extern Table<FieldFogArea_DB> _fieldFogArea_DB;

bool Fog_In_eventobject(int sel_EventType); // can be touched in the fog

} // namespace quillhaven
