// Coloured patches that lie on the ground around their object: pieces of road, the soil of a field, the squares that
// show where a unit may stand.
#pragma once

#include "engine/field/field_drawable.h"
#include "engine/field/ground_patch.h"

namespace engine
{

// Material: "_TintColor" is multiplied with the patches' colours, "_MainColor" covers them by the share "_Selected".
class CellPatches : public FieldDrawable
{
public:
    std::vector<GroundPatch> patches{{}};
    int columns = 1, rows = 1; // the patches are repeated in each cell
    bool marks = false;        // lies over the units, and keeps its colour at night

    void draw(Brush&) override;

    static void describe(Class<CellPatches>);

protected:
    Coat coat() const override { return marks ? Coat::Square : Coat::Flat; }
    virtual void drawCell(Canvas&, const CellCorners&, Color light) const;
};

} // namespace engine
