// The squares under a thing that the player places: green where it can stand, red where it can't.
#pragma once

#include "core/singletons.h"
#include "engine/vectors.h"

namespace quillhaven
{

class FieldBuildGrid : public NamedManager<FieldBuildGrid>
{
public:
    static constexpr const char* objectName = "FieldBuildGrid";

    bool is_crash_area = false; // some of the cells are taken, or not the ground that it needs

    void MakeGrid(vec3 /*corner*/, int /*sizeX*/, int /*sizeZ*/, int /*rotate*/, int /*ground*/) {}
    void MoveGrid(vec3 /*corner*/) {}
    bool Is_BuidableArea(vec3 /*corner*/, int /*sizeX*/, int /*sizeZ*/, int /*rotate*/, int /*ground*/)
    {
        return false;
    }
    void HideGrid() {}
};

} // namespace quillhaven
