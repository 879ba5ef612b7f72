// The squares under a thing that the player places: green where it can stand, red where it can't.
#pragma once

#include "core/singletons.h"
#include "engine/field/cell_patches.h"

namespace quillhaven
{

class FieldBuildGrid : public NamedManager<FieldBuildGrid>
{
public:
    static constexpr const char* objectName = "FieldBuildGrid";

    bool is_crash_area = false; // some of the cells are taken, or not the ground that it needs

    void MakeGrid(vec3 corner, int sizeX, int sizeZ, int rotate, int ground);
    void MoveGrid(vec3 corner);       // how high it lies follows from the ground there
    void SetGroup(std::vector<Cell>); // pieces of a cell each that go along; shown with the next move
    bool Is_BuidableArea(vec3 corner, int sizeX, int sizeZ, int rotate, int ground) const; // draws nothing
    void HideGrid();
    bool Covers(Cell) const; // one of the squares lies there

private:
    CellArea cells;
    std::vector<Cell> group;
    uint8_t cur_Move_Weight = 0;                 // of the ground that it needs
    std::vector<Ref<CellPatches>> tileBuildGrid; // as many as the largest thing so far has needed
};

} // namespace quillhaven
