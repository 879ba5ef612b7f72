/*
 * Places the pictures behind the town anew each frame through two independent components:
 * LookCameraBG pins its object before the main camera and hides the pictures while the sky is out
 * of sight, ScrollBG shifts two layers and its own height by where LookObject is.
 */
#include "town/ground/backdrop.h"

#include <cmath>

#include "engine/camera.h"
#include "engine/world.h"

namespace quillhaven
{

void LookCameraBG::on_start()
{
    pictures = object().getBelow<Drawable>(true);
    for (const auto& picture : pictures)
        picture->queue = Sky::backdropQueue;
}

void LookCameraBG::on_late_update()
{
    constexpr vec3 ahead{0, 0, 20};
    const auto camera = mainCamera();
    if (!camera)
        return;
    object().setWorldAngles(camera->object().worldAngles());
    object().setWorldPosition(camera->object().toWorld(ahead));
    if (!sky)
        sky = world().first<Sky>();
    // Without a Sky the pictures stay on, and the search is repeated each frame.
    const bool isSeen = !sky || sky->isSeen(*camera);
    for (const auto& picture : pictures)
        picture->setEnabled(isSeen);
}

void ScrollBG::on_late_update()
{
    constexpr float lowest = 18, highest = 30;
    const vec3 look = LookObject->worldPosition();
    const auto scroll = [](Object& layer, float x) { layer.setPosition({x, layer.position().y, layer.position().z}); };
    scroll(*Layer2, -0.125f * look.x);
    scroll(*Layer3, -0.225f * look.x);

    const float nearness = (std::abs(look.z) + std::abs(look.x)) / 2;
    // With look at x 10 and z -40, nearness is 25 and the height 7; it stays within 0 and 12.
    const float height = std::clamp(nearness, lowest, highest) - lowest;
    object().setPosition({object().position().x, height, object().position().z});
}

const LayoutClasses backdropClasses{classOf<LookCameraBG>, classOf<ScrollBG>};

void ScrollBG::describe(Class<ScrollBG> c)
{
    c.fields<&ScrollBG::LookObject, &ScrollBG::Layer2, &ScrollBG::Layer3>();
}

} // namespace quillhaven
