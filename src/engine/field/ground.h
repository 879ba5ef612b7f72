// The ground of the town: a map of cells in plain colours. It is an island in the sky: where a cell lies higher than
// its neighbour in front, or ends the map, its side shows.
#pragma once

#include "engine/field/field_drawable.h"
#include "engine/field/ground_patch.h"

namespace engine
{

struct GroundKind
{
    Color color;
    Color shore{0, 0, 0, 0}; // along far neighbours of another kind
    float height = 0;
    bool even = false; // shows no single cells
    std::vector<GroundPatch> patches;
    std::vector<std::string> plants; // pictures that stand here and there

    static void describe(Class<GroundKind>);
};

struct GroundRim
{
    std::string picture;
    float height = 1; // in cells

    static void describe(Class<GroundRim>);
};

class Ground : public FieldDrawable
{
public:
    std::vector<GroundKind> kinds;
    int columns = 0, rows = 0;

    // The map as a layout draws it: a line for each row, in which the first of the letters stands for the first kind.
    std::string letters;
    std::vector<std::string> map;

    std::vector<GroundRim> rim; // what stands along its far edges, before the sky

    int kindAt(Cell) const; // 0 until it is set; −1 beyond the map
    void setKind(Cell, int);

    void on_create() override;
    void draw(Brush&) override;

    static void describe(Class<Ground>);

protected:
    Coat coat() const override { return Coat::Ground; }

private:
    const GroundKind* find(Cell) const;
    CellArea visibleArea(const Camera&) const;
    void drawCell(Canvas&, const FieldView&, Cell) const;
    void drawPlant(Canvas&, const FieldView&, Cell) const;
    void drawRim(Canvas&, const FieldView&, const CellArea& seen) const;

    std::vector<uint8_t> cells_;
};

} // namespace engine
