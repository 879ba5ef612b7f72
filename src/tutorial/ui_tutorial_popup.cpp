#include "tutorial/ui_tutorial_popup.h"

#include <algorithm>
#include <utility>

#include "engine/camera.h"
#include "engine/field/cells.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "town/editing/field_input_manager.h"
#include "town/people/emoticon_prefab_script.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

namespace
{

Rect ScreenRect()
{
    return {{0, 0}, screenSize()};
}

// With its roof.
Rect PlaceOnScreen(const FieldUnit& unit)
{
    constexpr float height = 1.5f;
    const FieldUnitData_DB& kind = unit._unit_DB();
    const vec3 near = cellCorner({unit.pos_x, unit.pos_z});
    const vec3 far = cellCorner({unit.pos_x + kind.build_size_x, unit.pos_z + kind.build_size_z});
    std::vector<vec2> corners;
    for (const float y : {0.f, height})
        for (const vec3 ground : {near, far, vec3(near.x, 0, far.z), vec3(far.x, 0, near.z)})
            corners.push_back(mainCamera()->worldToScreen({ground.x, y, ground.z}));
    return boundsOf(corners);
}

// Something that the player may want to touch, and neither the screen around it nor somebody who passes by.
bool IsTool(vec2 pixel)
{
    constexpr float halfTheScreen = 960;
    const auto touched = touchEvents().topmostAt(pixel);
    const auto area = touched && touched->get<Touchable>() ? touched->get<TouchArea>() : nullptr;
    return area && area->localRect().size().x < halfTheScreen && !touched->getAbove<EmoticonPrefabScript>();
}

} // namespace

const LayoutClasses tutorialPopupClass{classOf<UITutorialPopup>};

void UITutorialPopup::describe(Class<UITutorialPopup> c)
{
    c.fields<&UITutorialPopup::label, &UITutorialPopup::back>();
}

void UITutorialPopup::StartTutorialPopup(const std::string& ment, vec3 place)
{
    constexpr int overAll = 5000, besides = 160, aboveAndBelow = 60;
    object().get<Panel>()->depth = overAll;
    label->text = ment;
    back->width = int(label->size().x) + besides;
    back->height = int(label->size().y) + aboveAndBelow;
    wanted = place;
    object().setPosition(place);
    on_update();
}

// It doesn't move while the player does something. What stood there while it was hidden doesn't matter.
void UITutorialPopup::on_update()
{
    constexpr double pause = 0.3;
    const bool isShown = !isDue || isDue();
    object().get<Panel>()->alpha = isShown;
    if (!isShown)
    {
        object().setPosition(wanted);
        covered = 0;
        nextLook = 0;
        return;
    }
    if (Time::clock < nextLook || touchEvents().activeTouches() > 0)
        return;
    nextLook = Time::clock + pause;
    StandAside();
}

// As long as nothing more comes below it, it stays, or goes back to its place.
void UITutorialPopup::StandAside()
{
    constexpr float apart = 45;
    if (object().position() != wanted && Covers(wanted) == 0)
        object().setPosition(wanted);
    vec3 best = object().position();
    const int now = Covers(best);
    if (now <= std::exchange(covered, now))
        return;
    for (const float x : {0.f, -400.f, 400.f})
        for (int step = 0; covered > 0 && step < 24; ++step)
        {
            const float y = apart * float((step + 1) / 2) * (step % 2 ? 1 : -1); // ever farther up and down
            const vec3 place = wanted + vec3(x, y, 0);
            const int there = Covers(place);
            if (there < covered && (x == 0 || there == 0)) // it goes to the side only where that is free
                covered = there, best = place;
        }
    object().setPosition(best);
}

int UITutorialPopup::Covers(vec2 place) const
{
    constexpr int columns = 8, rows = 4, outside = 10;
    const auto camera = cameraOfLayer(object().layer);
    std::vector<Rect> buildings;
    for (const FieldUnitPtr& unit : {FieldInputManager::Instance()->HeldUnit(), isAbout ? isAbout() : nullptr})
        if (unit)
            buildings.push_back(PlaceOnScreen(*unit));
    int count = 0;
    for (int i = 0; i <= columns; ++i)
        for (int j = 0; j <= rows; ++j)
        {
            const vec2 way(float(i) / columns - 0.5f, float(j) / rows - 0.5f);
            const vec2 point = place + way * vec2(back->width, back->height);
            const vec2 pixel = camera->worldToScreen(object().parent()->toWorld({point, 0}));
            count += !ScreenRect().contains(pixel) ? outside : IsTool(pixel);
            count += int(std::ranges::count_if(buildings, [=](const Rect& one) { return one.contains(pixel); }));
        }
    return count;
}

} // namespace quillhaven
