#include "engine/field/footprint.h"

#include <cmath>

#include "engine/field/town_order.h"
#include "engine/world.h"

namespace engine
{

CellArea Footprint::area() const
{
    const glm::mat4& pose = object().worldMatrix();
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
    ranked_ = {0, 0, 0, 0}; // none that it could have
    rankedFrame = -1;
}

void Footprint::rankAll()
{
    rankedFrame = Time::frames;
    bool changed = false;
    std::vector<CellArea> areas;
    areas.reserve(all().size());
    for (Footprint* footprint : all())
    {
        areas.push_back(footprint->area());
        changed |= areas.back() != footprint->ranked_;
        footprint->ranked_ = areas.back();
    }
    if (!changed)
        return;
    const std::vector<int> ranks = rankFarToNear(areas);
    for (size_t i = 0; i < ranks.size(); ++i)
        all()[i]->rank_ = ranks[i];
}

void Footprint::describe(Class<Footprint> c)
{
    c.field("columns", &Footprint::columns).field("rows", &Footprint::rows);
}

} // namespace engine
