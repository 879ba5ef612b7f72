#include "town/editing/field_drag_script.h"

#include "engine/field/hit_box.h"
#include "production/ui_product_drag.h"
#include "town/editing/field_input_manager.h"
#include "town/views/unit_parts.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// The first thing there that the sweep is for, as it is seen: a barn by its roof, too, and ripe corn by its tops.
Ref<FieldUnitObject> SweptAt(vec2 pixel)
{
    const auto products = UiManager::Instance()->GetUIProductDragScrt();
    for (const Hit& hit : hitsAlong(mainCamera()->screenRay(pixel)))
        if (const auto unit = hit.owner ? hit.owner->get<FieldUnitObject>() : nullptr;
            unit && unit->fieldUnit && products->Serves(*unit->fieldUnit))
            return unit;
    return {};
}

// False once the sweep is over: it may have met a full storehouse.
bool Pass(vec2 pixel)
{
    const e_EditMode mode = FieldInputManager::Instance()->selectObj.editMode;
    if (mode != e_EditMode::Havesting && mode != e_EditMode::Seeding)
        return false;
    if (const auto unit = SweptAt(pixel))
        mode == e_EditMode::Havesting ? unit->ProductCollect() : unit->FieldUnitProductStart(false);
    return true;
}

} // namespace

// A finger that only trembles goes nowhere: else it would go on with what has come to light behind cut corn.
void FieldDragScript::AddMoveTarget(vec2 pixel)
{
    constexpr float step = 8; // pixels
    const vec2 from = lastTarget.value_or(pixel);
    const int steps = lastTarget ? int(glm::distance(from, pixel) / step) : 1;
    if (steps == 0)
        return;
    lastTarget = pixel;
    for (int i = 1; i <= steps && Pass(glm::mix(from, pixel, float(i) / float(steps))); ++i)
    {}
}

} // namespace quillhaven
