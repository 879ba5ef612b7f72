/*
 * Finds the path by A*: `next` sorts tiles by the steps taken plus those at least still needed,
 * and `seen` keeps the cost and predecessor of each. Once the end comes first, the path is read
 * backwards and reversed. isOpen has to refuse places outside the stage, or a search could go on
 * without end.
 */
#include "adventures/continent/ctnt_path.h"

#include <algorithm>
#include <map>
#include <set>
#include <tuple>

namespace quillhaven
{

namespace
{

struct Seen
{
    int cost, age;
    CtntAdvPoint from;
};

} // namespace

std::vector<CtntAdvPoint> FindCtntPath(CtntAdvPoint start, CtntAdvPoint end,
                                       const std::function<bool(CtntAdvPoint)>& isOpen)
{
    constexpr CtntAdvPoint directions[]{{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    const auto farness = [=](CtntAdvPoint at) { return std::abs(end.x - at.x) + std::abs(end.y - at.y); };
    std::map<CtntAdvPoint, Seen> seen{{start, {0, 0, start}}};
    std::set<std::tuple<int, int, CtntAdvPoint>> next{{farness(start), 0, start}}; // by length, then by age
    while (!next.empty())
    {
        const CtntAdvPoint at = std::get<CtntAdvPoint>(*next.begin());
        next.erase(next.begin());
        if (at == end)
            break;
        const int cost = seen.at(at).cost + 1;
        for (const CtntAdvPoint way : directions)
        {
            const CtntAdvPoint to{at.x + way.x, at.y + way.y};
            if (to != end && !isOpen(to))
                continue;
            // The age is the number of tiles seen before this one, so it is unique and the older
            // of two equals goes first.
            const auto [found, isNew] = seen.try_emplace(to, Seen{cost, int(seen.size()), at});
            if (!isNew && found->second.cost <= cost)
                continue;
            Seen& known = found->second;
            // The old entry is found by its old cost, so it must go before `known` changes. For a
            // new tile there is nothing to erase.
            next.erase({known.cost + farness(to), known.age, to});
            known = {cost, known.age, at};
            next.insert({cost + farness(to), known.age, to});
        }
    }
    std::vector<CtntAdvPoint> path;
    if (seen.contains(end))
        for (CtntAdvPoint at = end; at != start; at = seen.at(at).from)
            path.push_back(at);
    std::ranges::reverse(path);
    return path;
}

} // namespace quillhaven
