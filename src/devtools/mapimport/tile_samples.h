// Small examples of ground made by hand: one tile, a grid of many, and how the pointer finds its way on it. Each stands
// on an object with a mesh.
#pragma once

#include "devtools/developer_page.h"
#include "engine/mesh.h"

namespace quillhaven
{

class OneTile : public Component
{
public:
    void on_start() override;
};

class TileMap : public Component
{
public:
    int size_x = 64, size_z = 64;
    float tileSize = 1;

    std::optional<vec3> PlaceUnderPointer() const; // none beside the grid

    void on_start() override;
    static void describe(Class<TileMap>);
};

// Shows which tile the pointer is on.
class TileMapMouse : public Component
{
public:
    Ref<Object> selectionCube;
    vec3 currentTileCoord{0};

    void on_update() override;
    static void describe(Class<TileMapMouse>);
};

// Changes the colour of the whole grid while the pointer is on it.
class TileMouseOver : public Component
{
public:
    Color highlightColor;

    void on_start() override;
    void on_update() override;
    static void describe(Class<TileMouseOver>);

private:
    Color normalColor;
};

class TileSamples : public HVUIPanelInterface
{
public:
    static void describe(Class<TileSamples> c) { c.click("closeBtn", &TileSamples::ExitBtnClick); }
};

} // namespace quillhaven
