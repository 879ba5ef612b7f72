// Finds ways through the town, from cell to cell. Roads are the easiest ground.
#pragma once

#include <cstdint>

#include "core/game.h"
#include "engine/field/cells.h"

namespace quillhaven
{

enum FP_STATE
{
    FP_STOP, // whoever walks wants a new way
    FP_RETURN_WAY,
    FP_FIND_WAY,  // leads to the goal
    FP_POINT_WAY, // leads as near to it as a short search has found
    FP_NO_WAY,
};

class CFindPath
{
public:
    FP_STATE fp_state = FP_NO_WAY;

    // Both begin with the goal: take the steps from the end. The first gives up the search after a while.
    std::vector<Cell> FindPath(Cell from, Cell goal);
    std::vector<vec3> FindPathList(vec3 from, vec3 goal); // the middles of the cells

    static bool IsTile(Cell);                // one can walk there
    static Cell CanGo(Cell from, Cell goal); // the goal, or from there straight back the first such cell
    static Cell lineA(Cell from, Cell to);   // one step of a straight line

private:
    struct Node
    {
        uint32_t search = 0; // the last one that came here; what is left of others doesn't count
        bool closed = false; // its neighbours are known, too
        int g = 0, h = 0;    // cost from the start, and distance to the goal
        Cell previous;
    };
    struct Open // the cheapest comes first, of equals the newest
    {
        int f;
        uint32_t order;
        Cell cell;

        bool operator<(const Open& other) const { return f != other.f ? f > other.f : order < other.order; }
    };

    bool Search(Cell from, Cell goal, double patience);
    Node& At(Cell cell) { return nodes[size_t(cell.row) * size_t(width) + size_t(cell.column)]; }
    void Enter(Cell, Node);
    void Expand(Cell, Cell goal);
    void PassOn(Cell cheaper);
    std::vector<Cell> WayBack(int leastCost);

    // One for each cell of the map, kept from search to search.
    std::vector<Node> nodes;
    int width = 0;
    uint32_t search = 0;

    std::vector<Open> open;
    uint32_t entered = 0;
    Cell end; // of the way that was found last
};

} // namespace quillhaven
