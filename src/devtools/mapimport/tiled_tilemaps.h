// Ground that was drawn with the editor Tiled, as meshes in a scene: each layer over the one before, a mesh for each
// set of tiles. TiledTilemaps measures in the map's own pixels, TiledTilemaps_tri in the town's cells.
#pragma once

#include <filesystem>

#include "core/game.h"
#include "devtools/mapimport/tiled_map.h"
#include "engine/mesh.h"
#include "town/ground/tilemaps_info.h"

namespace quillhaven
{

class TiledTilemaps : public Component
{
public:
    std::string tiledXMLFile;                    // the document
    float CameraOrthoSize = 5, TargetSize = 640; // half the height that is seen, and how many pixels the whole shows
    float LayerZ = -0.1f;                        // from layer to layer
    float BleedingOffset = 0.0065f;              // that is cut off around each tile, as a share of the picture
    std::vector<TexturePtr> TilesetsTextures;    // of the sets, in their order; one without stays unseen

    bool ReloadMap();       // false, with a report and all as it was, when the document is damaged
    void GenerateTilemap(); // when a picture has changed

    const TiledMap& Map() const { return map; }

protected:
    using Corners = std::array<vec3, 4>; // left and right, of the lower edge and of the upper one

    virtual bool IsOfTown() const { return false; }
    virtual bool IsDrawn(const TilelayerData&) const { return true; }
    virtual Corners CornersOf(int x, int z, float height) const;
    virtual bool Take(const TiledMap&) { return true; } // false: the map is of no use

private:
    Rect PartOf(int gid, const TilesetData&) const; // of the picture
    Mesh& MeshOf(size_t set);

    TiledMap map;
    std::vector<Ref<Mesh>> meshes;
};

// The layers say what the town's cells are like: "ground" where one can be at all, "object" what stands in the way,
// "fog" the areas. A layer of another name belongs to the one before.
class TiledTilemaps_tri : public TiledTilemaps
{
public:
    TilemapsInfo layers_Att;

    void GenerateFog();                                   // over all areas
    bool Save(const std::filesystem::path& folder) const; // as the town's map files

protected:
    bool IsOfTown() const override { return true; }
    bool IsDrawn(const TilelayerData&) const override;
    Corners CornersOf(int x, int z, float height) const override;
    bool Take(const TiledMap&) override;

private:
    void ShowThings(const TiledMap&); // trees and buildings

    Ref<Object> things, fog;
};

} // namespace quillhaven
