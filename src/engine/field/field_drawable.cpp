/*
 * Decides when a thing of the town is painted, and projects its places to pixels. In the town, the
 * coat gives the queue and the footprint the depth; on a screen of the UI, widget and panel
 * decide, and the coat only orders equals.
 */
#include "engine/field/field_drawable.h"
#include "engine/json.h"

namespace engine
{

int FieldDrawable::renderQueue() const
{
    if (queue != 0 || !isInTown())
        return queue;
    constexpr int aboveSquares = int(Coat::Square) - int(Coat::Ground);
    const Footprint* below = footprint();
    // Held things rise by 400, above all that lies on the ground: a standing part goes from 1300
    // to 1700, past the squares at 1400.
    return int(coat()) + (below && below->held ? aboveSquares : 0);
}

int FieldDrawable::depthInQueue() const
{
    if (!isInTown())
        return Drawable::depthInQueue();
    const Footprint* below = footprint();
    return below ? below->rank() : 0;
}

// In a screen, the parts of a model lie over one another as they do in the town.
float FieldDrawable::distance() const
{
    // The farther is drawn first, hence the minus: Ground at -1000 comes before Standing at -1300.
    return isInTown() ? Drawable::distance() : -float(coat());
}

vec3 FieldDrawable::fromGround() const
{
    const Footprint* below = footprint();
    return below ? glm::normalize(vec3(below->object().worldMatrix()[1])) : vec3(0, 1, 0);
}

const Footprint* FieldDrawable::footprint() const
{
    // Found once and then kept; while there is none, each call looks again.
    if (!footprint_)
        footprint_ = object().getAbove<Footprint>();
    return footprint_.get();
}

// `unit_` is computed from `right` and `toPixels_`, so these must stay declared before it.
FieldView::FieldView(const Brush& brush)
    : right(glm::normalize(vec3(brush.camera.object().worldMatrix()[0]))),
      forward(glm::normalize(vec3(brush.camera.object().worldMatrix()[2]))), toPixels_(brush.worldToPixels),
      unit_((toPixels_ * glm::vec4(right, 0)).x), screen_(screenSize())
{}

std::optional<FieldView::Spot> FieldView::find(vec3 place) const
{
    const glm::vec4 seen = toPixels_ * glm::vec4(place, 1);
    if (seen.w <= 0)
        return {};
    // Dividing by w makes things shrink with distance, the unit as well as the place.
    return Spot{vec2(seen) / seen.w, unit_ / seen.w};
}

std::optional<std::array<vec2, 4>> FieldView::findCell(vec3 corner, vec3 column, vec3 row) const
{
    const auto first = find(corner);
    // With 100 pixels to a unit, a corner up to 200 pixels outside the screen still counts.
    const float reach = first ? first->unit * 2 : 0; // of a cell and the side that hangs below it
    if (!first || !shows({first->at - reach, first->at + reach}))
        return {};
    const auto right = find(corner + column), near = find(corner + column + row), left = find(corner + row);
    if (!right || !near || !left)
        return {};
    return std::array{first->at, right->at, near->at, left->at};
}

vec2 FieldView::down(vec3 place, float depth) const
{
    const auto spot = find(place);
    // The steeper the camera looks down, the shorter an upright side appears; from straight above
    // it vanishes.
    return {0, spot ? spot->unit * depth * glm::length(vec2(forward.x, forward.z)) : 0};
}

bool FieldView::shows(const Rect& pixels) const
{
    return pixels.low.x < screen_.x && pixels.high.x > 0 && pixels.low.y < screen_.y && pixels.high.y > 0;
}

} // namespace engine
