#include "engine/field/town_order.h"

#include <climits>
#include <numeric>

namespace engine
{

namespace
{

// The areas that are not ranked yet. Of those that end before a given one begins, by column, it finds the one in the
// first row.
class Waiting
{
public:
    struct Earliest
    {
        int row = INT_MAX;
        int area = -1;

        bool operator<(const Earliest& other) const { return row < other.row; }
    };

    explicit Waiting(std::span<const CellArea> areas)
        : leaves_(areas.size()), leafOf_(areas.size()), before_(areas.size()), tree_(2 * areas.size())
    {
        std::vector<std::pair<int, int>> ends; // last column, area
        for (const CellArea& area : areas)
            ends.emplace_back(area.lastColumn(), int(ends.size()));
        std::sort(ends.begin(), ends.end());
        for (size_t leaf = 0; leaf < leaves_; ++leaf)
        {
            const int area = ends[leaf].second;
            leafOf_[area] = leaf;
            tree_[leaves_ + leaf] = {areas[area].row, area};
        }
        for (size_t node = leaves_; node-- > 1;)
            tree_[node] = std::min(tree_[2 * node], tree_[2 * node + 1]);
        for (size_t area = 0; area < leaves_; ++area)
            before_[area] =
                size_t(std::lower_bound(ends.begin(), ends.end(), std::pair(areas[area].column, -1)) - ends.begin());
    }

    Earliest earliestBefore(int area) const
    {
        Earliest earliest;
        for (size_t low = leaves_, high = leaves_ + before_[area]; low < high; low /= 2, high /= 2)
        {
            if (low % 2)
                earliest = std::min(earliest, tree_[low++]);
            if (high % 2)
                earliest = std::min(earliest, tree_[--high]);
        }
        return earliest;
    }

    void remove(int area)
    {
        size_t node = leaves_ + leafOf_[area];
        tree_[node] = {};
        while (node /= 2)
            tree_[node] = std::min(tree_[2 * node], tree_[2 * node + 1]);
    }

private:
    size_t leaves_;
    std::vector<size_t> leafOf_, before_; // by area
    std::vector<Earliest>
        tree_; // each node holds the lesser of the two below it; the leaves stand by their last column
};

} // namespace

std::vector<int> rankFarToNear(std::span<const CellArea> areas)
{
    std::vector<CellArea> turned;
    for (const auto& [column, row, columns, rows] : areas)
        turned.push_back({row, column, rows, columns});
    Waiting byColumn(areas), byRow(turned);

    std::vector<int> order(areas.size()), ranks(areas.size()), open;
    std::vector<bool> begun(areas.size());
    const auto begin = [&](int area) {
        begun[area] = true;
        byColumn.remove(area);
        byRow.remove(area);
        open.push_back(area);
    };
    const auto centre = [&](int area) {
        const CellArea& at = areas[area];
        return at.column + at.lastColumn() + at.row + at.lastRow();
    };
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return centre(a) < centre(b); });

    // Each waits on the stack for those that must come before it. An area enters the stack once, so that areas that
    // overlap in a ring end, too.
    int next = 0;
    for (const int first : order)
    {
        if (!begun[first])
            begin(first);
        while (!open.empty())
        {
            const int area = open.back();
            if (const auto left = byColumn.earliestBefore(area); left.row <= areas[area].lastRow())
                begin(left.area);
            else if (const auto behind = byRow.earliestBefore(area); behind.row <= areas[area].lastColumn())
                begin(behind.area);
            else
            {
                ranks[area] = next++;
                open.pop_back();
            }
        }
    }
    return ranks;
}

} // namespace engine
