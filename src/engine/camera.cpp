/*
 * Converts between world, viewport and pixels, and picks cameras from a list that each one joins
 * when constructed and leaves when destroyed. Both directions rest on the same pose and the same
 * half extents of the view, which keeps them inverse to each other; a change to either must suit
 * both.
 */
#include "engine/camera.h"

#include <cmath>

namespace engine
{

namespace
{

constexpr float designRatio = 16.f / 9;

// In order of construction, which settles ties below. The pointers are not owned.
std::vector<Camera*> cameras;

} // namespace

Camera::Camera()
{
    cameras.push_back(this);
}

Camera::~Camera()
{
    std::erase(cameras, this);
}

// Where the camera stands and looks to; the scale of what it hangs on doesn't count.
glm::mat4 Camera::pose() const
{
    glm::mat4 pose = object().worldMatrix();
    // Columns 0 to 2 are the axes, column 3 the place. With a scale of 2 left in, the inverse
    // would give a point 10 units away the distance 5.
    for (int axis = 0; axis < 3; ++axis)
        pose[axis] = glm::normalize(pose[axis]);
    return pose;
}

vec2 Camera::halfView() const
{
    const vec2 screen = screenSize();
    const float ratio = screen.x / screen.y;
    // On 4:3 the factor is 1.78 / 1.33 = 1.33, so an orthographic view keeps the width that it has
    // on 16:9 and grows in height.
    const float half =
        orthographic ? halfHeight * std::max(1.f, designRatio / ratio) : std::tan(glm::radians(fieldOfView) / 2);
    return {half * ratio, half};
}

glm::mat4 Camera::worldToPixels() const
{
    const vec2 half = halfView(), middle = screenSize() / 2.f;
    glm::mat4 projection(0);
    // x at the right edge, `half.x`, becomes `middle.x`, to which the middle is added below; y is
    // negated because pixels count downwards. In perspective the middle is multiplied by z, which
    // the division by w = z undoes.
    projection[0][0] = middle.x / half.x;
    projection[1][1] = -middle.y / half.y;
    projection[2][2] = 1;
    // The middle of the screen, and the division by the distance in a perspective view.
    projection[orthographic ? 3 : 2] += glm::vec4(middle, 0, 1);
    return projection * glm::inverse(pose());
}

vec3 Camera::worldToViewport(vec3 point) const
{
    const glm::vec4 seen = worldToPixels() * glm::vec4(point, 1);
    const vec2 share = vec2(seen) / seen.w / screenSize();
    return {share.x, 1 - share.y, seen.z};
}

vec2 Camera::worldToScreen(vec3 point) const
{
    const glm::vec4 seen = worldToPixels() * glm::vec4(point, 1);
    return vec2(seen) / seen.w;
}

vec3 Camera::viewportToWorld(vec3 point) const
{
    // From 0…1 to -1…1: a share of 0.75 lies half of `halfView` from the middle. A perspective
    // view widens with the distance.
    const vec2 across = (vec2(point) * 2.f - 1.f) * halfView() * (orthographic ? 1 : point.z);
    return vec3(pose() * glm::vec4(across, point.z, 1));
}

vec3 Camera::screenToWorld(vec2 pixel, float distance) const
{
    const vec2 share = pixel / screenSize();
    return viewportToWorld({share.x, 1 - share.y, distance});
}

Ray Camera::screenRay(vec2 pixel) const
{
    // At distance 0 this is the camera's own place in perspective, but a different point for each
    // pixel in an orthographic view, where the rays run parallel.
    const vec3 from = screenToWorld(pixel);
    return {from, glm::normalize(screenToWorld(pixel, 1) - from)};
}

const LayoutClasses cameraClass{classOf<Camera>};

void Camera::describe(Class<Camera> c)
{
    c.fields<&Camera::depth, &Camera::main, &Camera::orthographic, &Camera::halfHeight, &Camera::fieldOfView>();
}

Ref<Camera> mainCamera()
{
    const auto isMain = [](const Camera* camera) { return camera->main && camera->lives(); };
    const auto found = std::find_if(cameras.begin(), cameras.end(), isMain);
    return found == cameras.end() ? nullptr : *found;
}

Ref<Camera> cameraOfLayer(int layer)
{
    Camera* topmost = nullptr;
    // At equal depth the later camera wins, just as the stable sort in `shownCameras` puts it last
    // and so on top.
    for (Camera* camera : cameras)
        if (camera->counts() && camera->draws(layer) && (!topmost || camera->depth >= topmost->depth))
            topmost = camera;
    return topmost;
}

std::vector<Ref<Camera>> shownCameras()
{
    std::vector<Ref<Camera>> shown;
    for (Camera* camera : cameras)
        if (camera->counts())
            shown.push_back(camera);
    std::stable_sort(shown.begin(), shown.end(), [](const auto& a, const auto& b) { return a->depth < b->depth; });
    return shown;
}

} // namespace engine
