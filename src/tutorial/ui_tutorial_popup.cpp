#include "tutorial/ui_tutorial_popup.h"

#include "engine/camera.h"
#include "engine/field/cells.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "town/editing/field_input_manager.h"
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

// Something that the player may want to touch, and not the screen around it.
bool IsTool(vec2 pixel)
{
    constexpr float large = 0.5f;
    const auto touched = touchEvents().topmostAt(pixel);
    const auto area = touched && touched->get<Touchable>() ? touched->get<TouchArea>() : nullptr;
    return area && area->localRect().size().x < large * 1920;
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

// It doesn't move while the player does something.
void UITutorialPopup::on_update()
{
    constexpr double pause = 0.3;
    object().get<Panel>()->alpha = !isDue || isDue();
    if (Time::clock < nextLook || touchEvents().activeTouches() > 0)
        return;
    nextLook = Time::clock + pause;
    StandAside();
}

void UITutorialPopup::StandAside()
{
    int least = Covers(object().position());
    vec3 best = object().position();
    for (const float x : {0.f, -400.f, 400.f})
        for (int step = 0; least > 0 && step < 24; ++step)
        {
            constexpr float apart = 45;
            const float y = apart * float((step + 1) / 2) * (step % 2 ? 1 : -1);
            const vec3 place = wanted + vec3(x, y, 0);
            const int covered = Covers(place);
            if (covered < least && (x == 0 || covered == 0)) // it goes aside only where that is free
                least = covered, best = place;
        }
    object().setPosition(best);
}

int UITutorialPopup::Covers(vec2 place) const
{
    constexpr int columns = 8, rows = 4, outside = 10;
    const auto camera = cameraOfLayer(object().layer);
    const FieldUnitPtr held = FieldInputManager::Instance()->HeldUnit(), named = isAbout ? isAbout() : nullptr;
    const vec2 size(back->width, back->height);
    int covered = 0;
    for (int i = 0; i <= columns; ++i)
        for (int j = 0; j <= rows; ++j)
        {
            const vec2 point = place + size * (vec2(float(i) / columns, float(j) / rows) - 0.5f);
            const vec2 pixel = camera->worldToScreen(object().parent()->toWorld({point, 0}));
            covered += !ScreenRect().contains(pixel) ? outside : IsTool(pixel);
            for (const FieldUnitPtr& unit : {held, named})
                covered += unit && PlaceOnScreen(*unit).contains(pixel);
        }
    return covered;
}

} // namespace quillhaven
