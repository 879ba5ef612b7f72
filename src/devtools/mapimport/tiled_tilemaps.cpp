/*
 * Turns a map drawn in Tiled into one mesh per set of tiles and, for the town, into cell data,
 * shown things, bushes and map files. ReloadMap reads the document and lets Take judge it before
 * the old map is replaced; GenerateTilemap then builds the meshes from the stored map. The town's
 * class fills layers_Att in Take, and GenerateFog and Save read it afterwards, so both need a
 * successful ReloadMap first. Rows count downwards in the map and go along negative z in the
 * scene.
 */
#include "devtools/mapimport/tiled_tilemaps.h"

#include "core/game_engine_manager.h"
#include "core/game_res_manager.h"
#include "engine/field/cells.h"
#include "engine/json.h"
#include "engine/text.h"
#include "town/fighters/field_event_manager.h"
#include "town/ground/map_export.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

// What a tile of the layer "object" stands for.
enum Kind
{
    Nature,
    Event,
    Unit,
};

enum class Role
{
    Ground,
    // Has no branch in Take: it only ends the role before, so that empty cells of such a layer
    // don't count as missing ground.
    OverTile,
    Object,
    Fog,
};

Role roleOf(const std::string& layer, Role before)
{
    constexpr std::pair<const char*, Role> roles[] = {
        {"ground", Role::Ground}, {"overtile", Role::OverTile}, {"object", Role::Object}, {"fog", Role::Fog}};
    for (const auto& [name, role] : roles)
        if (layer == name)
            return role;
    return before;
}

// Calls `visit(column, row, gid)` for each cell.
template <class F>
void forEachCell(const TiledMap& map, const TilelayerData& layer, const F& visit)
{
    for (int row = 0; row < map.height; ++row)
        for (int column = 0; column < map.width; ++column)
            visit(column, row, layer.gids[size_t(row * map.width + column)]);
}

template <class F>
void forEachThing(const TiledMap& map, const F& visit)
{
    for (const TilelayerData& layer : map.layers)
        if (layer.name == "object")
            forEachCell(map, layer, [&](int column, int row, int gid) {
                // Gid 0 is an empty cell. at() throws for an unknown tile, so Take turns such a
                // map away before its things are visited.
                if (gid != 0)
                    visit(column, row, map.tileObjetInfoDic.at(gid));
            });
}

// The first cell of each block tells whose it is.
template <class F>
void forEachArea(const TilemapsInfo& cells, const F& visit)
{
    for (int row = 0; row < cells.Get_MapHeight(); row += TilemapsInfo::fog_area_size)
        for (int column = 0; column < cells.Get_MapWidth(); column += TilemapsInfo::fog_area_size)
            if (const int area = cells.Get_Map_ATT_FOG(column, row))
                visit(column, row, area);
}

int BushAt(int column, int row) // of several looks
{
    constexpr int looks = 3;
    // Blocks (0,0), (1,0), (1,1) and (2,1) give 1, 2, 3 and 1, so neighbours in a row or column
    // differ. GenerateFog and Save both ask here, which makes the saved bush the one that was
    // shown.
    return (column + row) / TilemapsInfo::fog_area_size % looks + 1;
}

} // namespace

const LayoutClasses tiledTilemapsClasses{classOf<TiledTilemaps>, classOf<TiledTilemaps_tri>};

bool TiledTilemaps::ReloadMap()
{
    auto read = ReadTiledMap(tiledXMLFile, IsOfTown());
    // Take gets the new map while the member still holds the old one, so a refusal leaves
    // everything in place.
    if (!read || !Take(*read))
        return false;
    map = std::move(*read);
    TilesetsTextures.resize(map.tilesets.size());
    GenerateTilemap();
    return true;
}

void TiledTilemaps::GenerateTilemap()
{
    for (const auto& mesh : std::exchange(meshes, {}))
        mesh->object().destroy();
    for (size_t set = 0; set < map.tilesets.size(); ++set)
        meshes.push_back(MeshOf(set));
    // Layers that aren't drawn raise the height as well, so it depends only on a layer's place:
    // the third lies at 3 * LayerZ, -0.3 by default.
    float height = 0;
    for (const TilelayerData& layer : map.layers)
    {
        height += LayerZ;
        if (IsDrawn(layer))
            forEachCell(map, layer, [&](int column, int row, int gid) {
                const TilesetData* set = map.TilesetOf(gid);
                if (!set)
                    return;
                Mesh& mesh = *meshes[size_t(set - map.tilesets.data())];
                const int first = int(mesh.vertices.size());
                const Rect part = PartOf(gid, *set);
                for (const vec3 corner : CornersOf(column, row, height))
                    mesh.vertices.push_back(corner);
                // The picture's y runs downwards, so the tile's lower edge takes the higher y.
                mesh.uvs.insert(mesh.uvs.end(),
                                {{part.low.x, part.high.y}, part.high, part.low, {part.high.x, part.low.y}});
                // Two triangles over left-low 0, right-low 1, left-high 2 and right-high 3. With 4
                // vertices there before, they are 4, 6, 7 and 4, 7, 5, which is why first is read
                // before the corners are added.
                for (const int corner : {0, 2, 3, 0, 3, 1})
                    mesh.triangles.push_back(first + corner);
            });
    }
}

Mesh& TiledTilemaps::MeshOf(size_t set)
{
    Object& home = world().create("Tileset " + map.tilesets[set].name, object());
    home.setLayers(object().layer);
    Mesh& mesh = home.add<Mesh>();
    // A set without a picture keeps its mesh, only switched off, since meshes must match the sets
    // index by index.
    if (TilesetsTextures[set])
        mesh.material.textures["_MainTex"] = TilesetsTextures[set];
    else
        home.setActive(false);
    return mesh;
}

TiledTilemaps::Corners TiledTilemaps::CornersOf(int x, int z, float height) const
{
    // World units per pixel: 2 * 5 / 640 = 0.015625 by default, which makes a tile of 64 pixels 1
    // unit wide.
    const float scale = 2 * CameraOrthoSize / TargetSize;
    const vec2 tile = scale * vec2(map.tileWidth, map.tileHeight);
    const float left = float(x) * tile.x, low = float(-z) * tile.y;
    return {vec3(left, height, low), vec3(left + tile.x, height, low), vec3(left, height, low + tile.y),
            vec3(left + tile.x, height, low + tile.y)};
}

// All sets have tiles of the map's size.
Rect TiledTilemaps::PartOf(int gid, const TilesetData& set) const
{
    // Counted from the set's first tile, row by row. With firstgid 1, 10 tiles a row, 64 pixels a
    // tile, spacing 2 and margin 1, gid 12 is place 11: column 1, row 1, so its corner lies at 1 *
    // 66 + 1 = 67 pixels both ways.
    const int place = gid - set.firstgid;
    const vec2 tile(map.tileWidth, map.tileHeight), picture(set.imagewidth, set.imageheight);
    const vec2 low =
        vec2(place % set.tilesPerRow, place / set.tilesPerRow) * (tile + float(set.spacing)) + float(set.margin);
    return {low / picture + BleedingOffset, (low + tile) / picture - BleedingOffset};
}

// --- The town's

bool TiledTilemaps_tri::IsDrawn(const TilelayerData& layer) const
{
    return layer.name != "object" && layer.name != "fog";
}

TiledTilemaps::Corners TiledTilemaps_tri::CornersOf(int x, int z, float height) const
{
    // Row 0 spans z from -1 to 0 and row 1 from -2 to -1, so the point (column, 0, -row) where
    // things and bushes stand is the cell's upper left corner.
    const float left = float(x), near = float(-z - 1);
    return {vec3(left, height, near), vec3(left + 1, height, near), vec3(left, height, near + 1),
            vec3(left + 1, height, near + 1)};
}

bool TiledTilemaps_tri::Take(const TiledMap& read)
{
    const bool isWalkedWithoutGround = GameEngineManager::Instance()->usePerspactiveCam;
    std::vector<AreaInfo> areas;
    // Kept until the whole map has been read, since layers_Att may only change once no tile can
    // refuse the map. Later entries win: a cell opened by missing ground is closed again by an
    // object in a later layer.
    std::vector<std::pair<Cell, bool>> open; // or not
    Role role = Role::Ground;
    for (const TilelayerData& layer : read.layers)
    {
        role = roleOf(layer.name, role);
        bool isKnown = true;
        // Areas count from the first tile of the first set: with firstgid 1, gid 3 is area 3.
        // Cells drawn with ground add no entry here.
        forEachCell(read, layer, [&](int column, int row, int gid) {
            if (role == Role::Fog && gid != 0)
                areas.push_back({column, row, gid - read.tilesets.front().firstgid + 1});
            else if (role == Role::Ground && gid == 0)
                open.push_back({{column, row}, isWalkedWithoutGround});
            else if (role == Role::Object && gid != 0)
                open.push_back({{column, row}, false});
            // Tested by name and not by role: layers that merely follow "object" block cells too,
            // but forEachThing doesn't look their tiles up.
            isKnown &= layer.name != "object" || gid == 0 || read.tileObjetInfoDic.contains(gid);
        });
        if (!isKnown)
        {
            report("The map drawn with Tiled: a tile of the layer \"object\" doesn't say what it stands for");
            return false;
        }
    }
    layers_Att.CreateFieldMap(read.width, read.height, areas);
    for (const auto& [cell, isOpen] : open)
        layers_Att.Set_Map_ATT_ALL(cell.column, cell.row, isOpen, isOpen, TileAttData::plain);
    ShowThings(read);
    return true;
}

void TiledTilemaps_tri::ShowThings(const TiledMap& read)
{
    if (things)
        things->destroy();
    things = world().create("Things", object());
    forEachThing(read, [this](int column, int row, const TileObjetInfo& thing) {
        if (thing.field_att_type == Event)
            return;
        const std::string& model = _fieldUnit_DB.find(thing.event_index).model_name;
        const auto look = GameResManager::Instance()->LoadFieldObjectRes_Num(e_ResourceType::UNIT, model);
        if (const auto shown = instantiate(look, things))
            shown->setPosition({column, 0, -row});
    });
    things->setLayers(object().layer);
}

void TiledTilemaps_tri::GenerateFog()
{
    if (fog)
        fog->destroy();
    fog = world().create("Fog", object());
    forEachArea(layers_Att, [this](int column, int row, int) {
        const std::string name = formatText("B_bush/B_bush_{0:D3}", BushAt(column, row));
        if (const auto bush =
                instantiate(GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::BUSH, name), fog))
            bush->setPosition({column, 0, -row});
    });
    fog->setLayers(object().layer);
}

bool TiledTilemaps_tri::Save(const std::filesystem::path& folder) const
{
    const int width = layers_Att.Get_MapWidth(), height = layers_Att.Get_MapHeight();
    MapExport files(folder);
    forEachArea(layers_Att, [&](int column, int row, int area) {
        files.AddFieldAreaListFromScene({column, 0, -row}, area);
        files.AddBushFromScene(BushAt(column, row), FOG_HIDDEN, {column, 0, -row});
    });
    // Only cells that can't be walked or can't be built on are written; those open to both are
    // left out.
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column)
            if (const TileAttData cell = layers_Att.Get_Map_ATT_Info(column, row); !cell.walkable || !cell.buildable)
                files.AddFieldTileListFromScene(cell.walkable, cell.buildable, cell.move_weight, {column, 0, -row});
    const auto events = FieldEventManager::Instance();
    // Events go to the manager and not through files; emptied first, its list doesn't keep those
    // of an earlier Save.
    events->_fieldEvent_MapList.clear();
    forEachThing(Map(), [&](int column, int row, const TileObjetInfo& thing) {
        if (thing.field_att_type == Nature)
            files.AddNatureListFromScene({.nature_index = thing.event_index}, {column, 0, -row});
        else if (thing.field_att_type == Event)
            events->AddEventFromMap(thing.event_index, column, row);
        else if (thing.field_att_type == Unit)
            files.AddUnitFromMap(thing.event_index, column, row);
    });
    // Stops at the first file that fails, so the ones after it aren't written and the result is
    // false.
    return files.SaveFileTileMap() && files.SaveFileFogAreaMap({1, width, height, TilemapsInfo::fog_area_size}) &&
           files.SaveFileBushMap() && files.SaveFileNatureMap() && files.SaveFileUnitMap();
}

} // namespace quillhaven
