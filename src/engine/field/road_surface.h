// The surface of a piece of road. Which neighbours it joins is told by the one of its model's parts that is shown, from
// 1 to 16: towards the others it has a kerb. So the parts themselves can be empty, and a road is one thing to draw.
#pragma once

#include "engine/field/cell_patches.h"

namespace engine
{

class RoadSurface : public CellPatches
{
public:
    Color kerb;

    static void describe(Class<RoadSurface>);

protected:
    void drawCell(Canvas&, const CellCorners&, Color light) const override;
};

} // namespace engine
