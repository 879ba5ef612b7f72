/*
 * Spreads the product boxes of one workshop over fixed places that depend on how many slots are
 * open. ProductSlotStart keeps the workshop and lays the boxes out at once; each update does it
 * again, so the order follows the slots as they change. Without a workshop every box is hidden.
 */
#include "production/product_slot.h"

#include "production/workshops/product_box.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

namespace
{

constexpr size_t most = 5;

// By the number of open slots
const std::vector<vec2> places[most + 1] = {
    {},
    {{0, 0}},
    {{-90, 0}, {90, 0}},
    {{-170, -55}, {0, 0}, {170, -55}},
    {{-210, -170}, {-90, 0}, {90, 0}, {210, -170}},
    {{-220, -235}, {-175, -60}, {0, 0}, {175, -60}, {220, -235}},
};

std::vector<int> OpenSlots(const FieldUnit& workshop)
{
    std::vector<int> open;
    // The drop list points into pMtrlData, so the distance from its start is the slot's index.
    // Open slots beyond the fifth are left out, as no place exists for them.
    for (const s_Material* made : workshop.pMtrlDropData())
        if (const auto slot = int(made - workshop.pMtrlData.data()); IsSlotOpen(workshop, slot) && open.size() < most)
            open.push_back(slot);
    return open;
}

} // namespace

const LayoutClasses productSlotClass{classOf<ProductSlot>};

void ProductSlot::describe(Class<ProductSlot> c)
{
    c.field<&ProductSlot::productSlot>(most);
}

void ProductSlot::ProductSlotStart(FieldUnitPtr workshop)
{
    _fieldUnit = std::move(workshop);
    on_update();
}

void ProductSlot::on_update()
{
    const std::vector<int> open = _fieldUnit ? OpenSlots(*_fieldUnit) : std::vector<int>();
    for (size_t place = 0; place < productSlot.size(); ++place)
    {
        const auto& box = productSlot[place];
        box->object().setActive(place < open.size());
        if (place >= open.size())
            continue;
        box->object().setPosition({places[open.size()][place], 0});
        box->ShowSlot(_fieldUnit, open[place]);
    }
}

} // namespace quillhaven
