/*
 * Lays the corner points of a grid over the whole view and a little past its edges, and leaves the
 * triangles to its user.
 */
#include "ui/camera_trans_grid.h"

namespace quillhaven
{

void CameraTransGrid::SetVertex()
{
    constexpr float distance = 1;
    constexpr vec3 margin{0.05f, 0.05f, 0};

    if (!gTransCam)
        gTransCam = object().getAbove<Camera>();
    const vec2 screen = screenSize();
    const vec3 corner = gTransCam->screenToWorld({0, screen.y}, distance) - margin;
    const vec3 cell = (gTransCam->screenToWorld({screen.x, 0}, distance) + margin - corner) / float(gGridCount);
    vertices.clear();
    // Sixteen cells a side need 17 points a side, so the point in row 1, column 2 has index 17 + 2
    // = 19.
    for (int row = 0; row <= gGridCount; ++row)
        for (int column = 0; column <= gGridCount; ++column)
            vertices.push_back({cell.x * float(column), cell.y * float(row), distance});
    object().setWorldPosition(corner);
}

const LayoutClasses cameraTransGridClass{classOf<CameraTransGrid>};

void CameraTransGrid::describe(Class<CameraTransGrid> c)
{
    c.base<Mesh>();
}

} // namespace quillhaven
