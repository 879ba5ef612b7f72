/*
 * Gives each footprint a rank that says what is painted over what. The first rank() of a frame
 * ranks all of them, and later calls in that frame read the stored result. Standing things get
 * multiples of roomForWalkers and are put in order only when one of them is new or has changed its
 * cells; walkers then take numbers in the gaps.
 */
#include "engine/field/footprint.h"

#include <cmath>

#include "engine/field/town_order.h"
#include "engine/world.h"

namespace engine
{

namespace
{

constexpr int roomForWalkers = 1000; // between the ranks of what stands

// Twice the column and row of the middle added up, which keeps halves out of it: columns 2 to 4 in
// row 5 give 16.
int centre(const CellArea& area)
{
    return area.column + area.lastColumn() + area.row + area.lastRow();
}

// As `rankFarToNear` has it.
bool isPaintedBefore(const CellArea& area, const CellArea& other)
{
    const bool isFarther = area.lastColumn() < other.column || area.lastRow() < other.row;
    const bool isNearer = other.lastColumn() < area.column || other.lastRow() < area.row;
    // Farther one way and nearer the other means neither has to come first. Areas that overlap are
    // neither, and their centres decide.
    return isFarther != isNearer ? isFarther : !isFarther && centre(area) <= centre(other);
}

} // namespace

CellArea Footprint::area() const
{
    const glm::mat4& pose = object().worldMatrix();
    // The extent along the map after turning: 3 by 1 cells turned by a quarter cover 1 by 3.
    const float width = std::abs(pose[0].x) * float(columns) + std::abs(pose[2].x) * float(rows);
    const float depth = std::abs(pose[0].z) * float(columns) + std::abs(pose[2].z) * float(rows);
    const auto whole = [](float number) { return int(std::lround(number)); };
    return {whole(pose[3].x - width / 2), whole(-pose[3].z - depth / 2), std::max(1, whole(width)),
            std::max(1, whole(depth))};
}

int Footprint::rank() const
{
    if (rankedFrame != Time::frames)
        rankAll();
    return rank_;
}

void Footprint::on_shown()
{
    Gathered::on_shown();
    // An area is at least one cell wide, so the next ranking surely takes this one as changed.
    ranked_ = {0, 0, 0, 0}; // none that it could have
    // Makes the next rank() work anew even if this frame was ranked already.
    rankedFrame = -1;
}

void Footprint::rankAll()
{
    rankedFrame = Time::frames;
    bool changed = false;
    std::vector<Footprint*> standing, walkers, moved;
    for (Footprint* footprint : all())
    {
        const CellArea now = footprint->area();
        const bool isNew = now != std::exchange(footprint->ranked_, now);
        (footprint->walks ? walkers : standing).push_back(footprint);
        if (footprint->walks && isNew)
            moved.push_back(footprint);
        else
            changed |= isNew;
    }
    if (changed)
    {
        std::vector<CellArea> areas;
        for (const Footprint* footprint : standing)
            areas.push_back(footprint->ranked_);
        const std::vector<int> ranks = rankFarToNear(areas);
        for (size_t i = 0; i < ranks.size(); ++i)
            standing[i]->rank_ = ranks[i] * roomForWalkers;
    }
    // New ranks of standing things make every walker's old place stale; otherwise only those that
    // moved need to search.
    for (Footprint* walker : changed ? walkers : moved)
        walker->findPlace();
    rankWalkers(std::move(walkers));
}

// Behind whatever it covers there is all that this covers, too: the order is sound. So one place is enough.
void Footprint::findPlace()
{
    // A walker that covers nothing stays below a standing rank of 0.
    behind_ = -roomForWalkers;
    for (const Footprint* other : all())
        if (!other->walks && other->rank_ > behind_ && isPaintedBefore(other->ranked_, ranked_))
            behind_ = other->rank_;
}

// Those at the same place among the other things cover one another as they stand.
void Footprint::rankWalkers(std::vector<Footprint*> walkers)
{
    const auto nearness = [](const Footprint* walker) {
        const vec3 at = walker->object().worldPosition();
        return std::pair(walker->behind_, at.x - at.z);
    };
    std::ranges::sort(walkers, {}, nearness);
    // Adds 1 to 999, so it stays under the next standing thing: the walker at index 4 behind rank
    // 3000 gets 3005.
    for (size_t i = 0; i < walkers.size(); ++i)
        walkers[i]->rank_ = walkers[i]->behind_ + 1 + int(i) % (roomForWalkers - 1);
}

const LayoutClasses footprintClass{classOf<Footprint>};

void Footprint::describe(Class<Footprint> c)
{
    c.fields<&Footprint::columns, &Footprint::rows, &Footprint::walks>();
}

} // namespace engine
