// Makes the templates of the town's units from plain facts, so that each row of a table has its building.
//
// A unit is a tree: its root at the corner of its first cell, "Holder" in the middle of its cells, "Model", and the
// model's parts. A game lays its own components over it with `mergeLayout`.
#pragma once

#include "engine/json.h"
#include "engine/layout.h"

namespace engine
{

enum class UnitShape
{
    Building,
    Road,
    Wall, // joined to the next row and the next column
    Gate, // joined to walls on both sides
    Tower // on the floor that its picture shows come storeys, "…_storey", and above them all the "…_roof"
};

struct UnitFacts
{
    std::string name;
    UnitShape shape = UnitShape::Building;
    int columns = 1, rows = 1;
    std::vector<std::string> pictures; // by look, from 1; a later look shows the last one. None: only its ground
    float height = 1.5f;               // in cells
    std::vector<std::string> states;   // pictures shown in addition: while the unit works, or of a join
    int plants = 0;                    // more than 0: the states are stages of growth, in so many rows a cell
    Layout ground = Layout::array();   // patches of each cell, see ground_patch.h

    static void describe(Class<UnitFacts>); // how it looks
};

inline void read(const Layout& value, Layout& part, const Place&) // taken as it stands
{
    part = value;
}

// The suffix of the name chooses a variant: "_flip" is the unit turned by a quarter and mirrored, "_02" its second
// look.
Layout unitLayout(const UnitFacts&, std::string_view suffix = "");

// Construction sites by stage and size, as "U_work_002_3X4", and the curtains behind which units change, as
// "U_ScreenCurtain_001_3X4". None for other names.
std::optional<Layout> coverLayout(const std::string& name);

} // namespace engine
