#include "engine/field/town_order.h"

#include <climits>
#include <numeric>

namespace engine
{

namespace
{

// The areas that are not painted yet, along one axis: of those that end before a given area begins, it finds the one
// that begins first on the other axis.
class Waiting
{
public:
    struct Earliest
    {
        int begin = INT_MAX; // on the other axis
        int area = -1;

        bool operator<(const Earliest& other) const { return begin < other.begin; }
    };

    template <class Begin, class End, class OtherBegin>
    Waiting(std::span<const CellArea> areas, Begin begin, End end, OtherBegin otherBegin)
        : leaves_(areas.size()), leafOf_(areas.size()), before_(areas.size()), tree_(2 * areas.size())
    {
        std::vector<int> byEnd(areas.size());
        std::iota(byEnd.begin(), byEnd.end(), 0);
        std::sort(byEnd.begin(), byEnd.end(), [&](int a, int b) { return end(areas[a]) < end(areas[b]); });
        for (size_t leaf = 0; leaf < leaves_; ++leaf)
        {
            leafOf_[byEnd[leaf]] = leaf;
            tree_[leaves_ + leaf] = {otherBegin(areas[byEnd[leaf]]), byEnd[leaf]};
        }
        for (size_t node = leaves_; node-- > 1;)
            tree_[node] = std::min(tree_[2 * node], tree_[2 * node + 1]);
        for (size_t area = 0; area < leaves_; ++area)
        {
            const auto endsLater = [&](int start, int other) { return start <= end(areas[other]); };
            const auto limit = std::upper_bound(byEnd.begin(), byEnd.end(), begin(areas[area]), endsLater);
            before_[area] = size_t(limit - byEnd.begin());
        }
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
    std::vector<Earliest> tree_; // each node holds the lesser of the two below it; the leaves stand by their end
};

} // namespace

std::vector<int> rankFarToNear(std::span<const CellArea> areas)
{
    const auto column = [](const CellArea& area) { return area.column; };
    const auto row = [](const CellArea& area) { return area.row; };
    Waiting byColumn(areas, column, std::mem_fn(&CellArea::lastColumn), row);
    Waiting byRow(areas, row, std::mem_fn(&CellArea::lastRow), column);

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
            if (const auto left = byColumn.earliestBefore(area); left.begin <= areas[area].lastRow())
                begin(left.area);
            else if (const auto behind = byRow.earliestBefore(area); behind.begin <= areas[area].lastColumn())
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
