/*
 * Finds the boxes that a ray meets: hitsAlong asks each shown box for its distance, keeps those
 * within reach and sorts them.
 */
#include "engine/field/hit_box.h"

namespace engine
{

namespace
{

// Null when there are fewer than three parents.
Ref<Object> thirdParent(const Object& object)
{
    Ref<Object> above = object.parent();
    for (int i = 1; i < 3 && above; ++i)
        above = above->parent();
    return above;
}

} // namespace

std::optional<float> HitBox::distanceAlong(const Ray& ray) const
{
    // Most boxes lie far off the ray: the sphere around them tells it quickly.
    const glm::mat4& pose = object().worldMatrix();
    const vec3 offset = vec3(pose * glm::vec4(centre, 1)) - ray.from;
    // The direction must have length 1, or this isn't the shortest way from the ray to the centre.
    const vec3 aside = offset - ray.direction * glm::dot(offset, ray.direction);
    const vec3 half = size * 0.5f;
    const glm::mat3 axes(pose);
    const vec3 scale2(glm::dot(axes[0], axes[0]), glm::dot(axes[1], axes[1]), glm::dot(axes[2], axes[2]));
    if (glm::dot(aside, aside) > glm::dot(half * half, scale2))
        return {};

    const glm::mat3 inverse = glm::inverse(axes);
    // The direction isn't brought back to length 1 in the box's space, so the distances found stay
    // those of the world.
    const vec3 from = -(inverse * offset), direction = inverse * ray.direction;
    // Starting at 0 leaves out boxes behind the ray and gives 0 from within one.
    float enter = 0, leave = INFINITY;
    for (int axis = 0; axis < 3; ++axis)
    {
        const float a = (-half[axis] - from[axis]) / direction[axis];
        const float b = (half[axis] - from[axis]) / direction[axis];
        // The ray is inside from the last entry to the first exit over the three axes.
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    }
    if (!(enter <= leave))
        return {};
    return enter;
}

const LayoutClasses hitBoxClass{classOf<HitBox>};

void HitBox::describe(Class<HitBox> c)
{
    c.fields<&HitBox::centre, &HitBox::size>();
}

std::vector<Hit> hitsAlong(const Ray& ray, float reach)
{
    std::vector<Hit> hits;
    for (const HitBox* box : HitBox::all())
        if (const auto distance = box->distanceAlong(ray); distance && *distance <= reach)
            hits.push_back(
                {*distance, ray.from + ray.direction * *distance, box->object(), thirdParent(box->object())});
    std::sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    return hits;
}

} // namespace engine
