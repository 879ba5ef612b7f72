/*
 * Builds flat meshes in code and finds the tile under the pointer. TileMap makes the grid and
 * turns the pointer into a place in the grid's own space; TileMapMouse and TileMouseOver ask it on
 * each update, so they need a TileMap on the same object.
 */
#include "devtools/mapimport/tile_samples.h"

#include <cmath>

#include "engine/input.h"
#include "engine/random.h"

namespace quillhaven
{

const DeveloperScreen<TileSamples> tileSamples{"Tile samples", "UIPanelTileSamples"};
const LayoutClasses tileSampleClasses{classOf<OneTile>, classOf<TileMap>, classOf<TileMapMouse>,
                                      classOf<TileMouseOver>};

void OneTile::on_start()
{
    const auto mesh = object().get<Mesh>();
    // Corners 0 and 1 lie at z 0, 2 and 3 at z -1; the two triangles share the diagonal from 0 to
    // 3.
    mesh->vertices = {{0, 0, 0}, {1, 0, 0}, {0, 0, -1}, {1, 0, -1}};
    mesh->uvs = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    mesh->triangles = {0, 3, 2, 0, 1, 3};
}

// --- A grid

void TileMap::describe(Class<TileMap> c)
{
    c.fields<&TileMap::size_x, &TileMap::size_z, &TileMap::tileSize>();
}

void TileMap::on_start()
{
    constexpr int colors = 10, pixels = 16; // a side
    const auto mesh = object().get<Mesh>();
    // One more corner than tiles on each side, hence the <=: 64 x 64 tiles have 65 x 65 corners.
    for (int z = 0; z <= size_z; ++z)
        for (int x = 0; x <= size_x; ++x)
        {
            mesh->vertices.push_back(vec3(x, 0, z) * tileSize);
            mesh->uvs.push_back(vec2(x, z) / vec2(size_x, size_z));
        }
    for (int z = 0; z < size_z; ++z)
        for (int x = 0; x < size_x; ++x)
        {
            // A row has size_x + 1 corners. With 64 tiles, x = 2 and z = 1 give near 67 and far
            // 132.
            const int near = z * (size_x + 1) + x, far = near + size_x + 1;
            mesh->triangles.insert(mesh->triangles.end(), {near, far, far + 1, near, far + 1, near + 1});
        }
    const auto texture = std::make_shared<Texture>(colors * pixels, colors * pixels);
    for (int square = 0; square < colors * colors; ++square)
    {
        // One colour for each square of 16 x 16 pixels: square 37 is in column 7 and row 3, so it
        // starts at pixel 112, 48.
        const Color color{randomFloat(0, 1), randomFloat(0, 1), randomFloat(0, 1), 1};
        for (int pixel = 0; pixel < pixels * pixels; ++pixel)
            texture->setPixel(square % colors * pixels + pixel % pixels, square / colors * pixels + pixel / pixels,
                              color);
    }
    mesh->material.textures["_MainTex"] = texture;
}

std::optional<vec3> TileMap::PlaceUnderPointer() const
{
    const auto camera = cameraOfLayer(object().layer);
    const Ray ray = camera ? camera->screenRay(input().pointer()) : Ray();
    // The direction is the difference of two converted points, so the object's own position
    // cancels out.
    const vec3 from = object().toLocal(ray.from), way = object().toLocal(ray.from + ray.direction) - from;
    // Goes along the ray to height 0: from (0, 10, 0) with way (1, -2, 1) the factor is -5 and the
    // place (5, 0, 5).
    const vec3 place = from - way * (from.y / way.y);
    const bool isOnGrid = place.x >= 0 && place.z >= 0 && place.x < float(size_x) * tileSize &&
                          place.z < float(size_z) * tileSize; // also false where the ray runs along it
    return isOnGrid ? std::optional(place) : std::nullopt;
}

// --- The pointer on it

void TileMapMouse::describe(Class<TileMapMouse> c)
{
    c.field<&TileMapMouse::selectionCube>();
}

void TileMapMouse::on_update()
{
    const auto grid = object().get<TileMap>();
    const auto place = grid->PlaceUnderPointer();
    // Beside the grid the cube stays on the last tile.
    if (!place)
        return;
    // Counted in tiles: with a tileSize of 2, the place (5.3, 0, 3.1) is tile (2, 0, 1), and the
    // cube goes to (4, 0, 2).
    currentTileCoord = {std::floor(place->x / grid->tileSize), 0, std::floor(place->z / grid->tileSize)};
    selectionCube->setPosition(currentTileCoord * grid->tileSize);
}

void TileMouseOver::describe(Class<TileMouseOver> c)
{
    c.field<&TileMouseOver::highlightColor>();
}

void TileMouseOver::on_start()
{
    // Remembered before on_update first overwrites it.
    normalColor = valueOr(object().get<Mesh>()->material.colors, "_TintColor", {});
}

void TileMouseOver::on_update()
{
    const bool isOn = object().get<TileMap>()->PlaceUnderPointer().has_value();
    object().get<Mesh>()->material.colors["_TintColor"] = isOn ? highlightColor : normalColor;
}

} // namespace quillhaven
