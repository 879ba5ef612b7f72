// A grid right before a camera, whose cells a change of view covers one by one. It begins without triangles.
#pragma once

#include "core/game.h"
#include "engine/mesh.h"

namespace quillhaven
{

class CameraTransGrid : public Mesh
{
public:
    int gGridCount = 16; // cells on each side

    void SetVertex(); // over the whole view, row by row from below

    static void describe(Class<CameraTransGrid>);

private:
    Ref<Camera> gTransCam; // that above it
};

} // namespace quillhaven
