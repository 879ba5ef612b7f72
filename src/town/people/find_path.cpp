/*
 * Searches the cells of the field map in the manner of A*, in eight directions. Search leaves its
 * outcome in fp_state and end, and WayBack follows the previous cells from there, which is why
 * ways begin with the goal. The nodes and the heap of open cells belong to the finder and are
 * overwritten by its next search, so a way has to be read off before that.
 */
#include "town/people/find_path.h"

#include <algorithm>
#include <cmath>

#include "engine/world.h"
#include "town/ground/field_map_manager.h"

namespace quillhaven
{

namespace
{

// Where two ways cost the same, this order decides.
constexpr Cell directions[] = {{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}};

template <class Visit>
void ForEachNeighbour(Cell cell, const Visit& visit)
{
    for (const auto [column, row] : directions)
        if (const Cell next{cell.column + column, cell.row + row}; CFindPath::IsTile(next))
            visit(next);
}

int StepOnto(Cell cell)
{
    // A diagonal step costs as much as a straight one; only the ground stepped onto counts.
    return 1 + FieldMapManager::Instance()->Get_Map_ATT_WEIGHT(cell.column, cell.row);
}

int Distance(Cell from, Cell to)
{
    return std::abs(to.column - from.column) + std::abs(to.row - from.row);
}

} // namespace

std::vector<Cell> CFindPath::FindPath(Cell from, Cell goal)
{
    constexpr double patience = 4; // seconds, as if each step of the search took a frame
    // A least cost of 1 leaves out just the start, which costs 0.
    return Search(from, goal, patience) ? WayBack(1) : std::vector<Cell>();
}

std::vector<vec3> CFindPath::FindPathList(vec3 from, vec3 goal)
{
    constexpr int worthIt = 2; // one step along a road isn't
    fp_state = FP_NO_WAY;
    std::vector<vec3> way;
    // Asks for the goal first, because a search without a time limit would visit all that can be
    // reached before it failed. A way that is a single step of cost 1 comes back empty, though
    // fp_state is FP_FIND_WAY.
    if (IsTile(cellUnder(goal)) && Search(cellUnder(from), cellUnder(goal), INFINITY))
        std::ranges::transform(WayBack(worthIt), std::back_inserter(way), cellCentre);
    return way;
}

bool CFindPath::Search(Cell from, Cell goal, double patience)
{
    const auto map = FieldMapManager::Instance();
    fp_state = FP_NO_WAY;
    width = map->Get_MapWidth();
    nodes.resize(size_t(width) * size_t(map->Get_MapHeight()));
    open.clear();
    // A new number makes the nodes of former searches void without clearing them.
    ++search;
    if (from.column < 0 || from.row < 0 || from.column >= width || from.row >= map->Get_MapHeight())
        return false;

    Enter(from, {.h = Distance(from, goal)});
    for (double spent = 0; !open.empty(); spent += Time::frame)
    {
        end = open.front().cell;
        if (end == goal)
            fp_state = FP_FIND_WAY;
        else if (spent > patience)
        {
            fp_state = FP_POINT_WAY;
            // Out of patience, it settles for the open cell with the least distance left, whatever
            // its cost. The current cell is still in the heap, so there is at least one.
            const auto left = [this](const Open& entry) { return At(entry.cell).h; };
            end = std::ranges::min_element(open, {}, left)->cell;
        }
        if (fp_state != FP_NO_WAY)
            return true;
        std::pop_heap(open.begin(), open.end());
        open.pop_back();
        Expand(end, goal);
    }
    return false;
}

void CFindPath::Enter(Cell cell, Node node)
{
    node.search = search;
    At(cell) = node;
    open.push_back({node.g + node.h, ++entered, cell});
    std::push_heap(open.begin(), open.end());
}

void CFindPath::Expand(Cell cell, Cell goal)
{
    At(cell).closed = true;
    const auto look = [&](Cell next) {
        Node& known = At(next);
        const int g = At(cell).g + StepOnto(next);
        // A node with another number is left over from a former search; its costs must not be
        // compared.
        if (known.search != search)
            return Enter(next, {.g = g, .h = Distance(next, goal), .previous = cell});
        if (g >= known.g)
            return;
        known.g = g;
        known.previous = cell;
        PassOn(next);
    };
    ForEachNeighbour(cell, look);
}

// What has become cheaper to reach makes the ways that lead over it cheaper, too.
void CFindPath::PassOn(Cell cheaper)
{
    std::vector<Cell> changed{cheaper};
    while (!changed.empty())
    {
        const Cell cell = changed.back();
        changed.pop_back();
        // An open cell will look at its neighbours when it is expanded. Those of a closed one were
        // entered already, so their costs may be compared and lowered here.
        if (!At(cell).closed)
            continue;
        const auto lower = [&](Cell next) {
            Node& node = At(next);
            const int g = At(cell).g + StepOnto(next);
            if (g >= node.g)
                return;
            node.g = g;
            node.previous = cell;
            changed.push_back(next);
        };
        ForEachNeighbour(cell, lower);
    }
}

std::vector<Cell> CFindPath::WayBack(int leastCost)
{
    std::vector<Cell> way;
    // leastCost must be at least 1, or the walk would go on past the start, which has no previous
    // cell.
    for (Cell cell = end; At(cell).g >= leastCost; cell = At(cell).previous)
        way.push_back(cell);
    return way;
}

bool CFindPath::IsTile(Cell cell)
{
    return FieldMapManager::Instance()->Get_Map_Is_STAND(cell.column, cell.row);
}

Cell CFindPath::CanGo(Cell from, Cell goal)
{
    // Ends at the start at the latest, which is returned even if one can't stand there.
    while (!IsTile(goal) && goal != from)
        goal = lineA(goal, from);
    return goal;
}

// The longer axis always moves, the shorter one when more than half as much is left of it.
Cell CFindPath::lineA(Cell from, Cell to)
{
    const int columns = to.column - from.column, rows = to.row - from.row;
    const int longer = std::max(std::abs(columns), std::abs(rows));
    // From (0, 0) to (5, 2) it goes to (1, 0), as 4 is not more than 5, then to (2, 0) and, with
    // (3, 2) left, to (3, 1).
    const auto step = [longer](int left) { return 2 * std::abs(left) > longer ? (left > 0) - (left < 0) : 0; };
    return {from.column + step(columns), from.row + step(rows)};
}

} // namespace quillhaven
