/*
 * Works out the state of a workshop's slots, their order and the end of the queue from the held
 * products, their end times and the prices still due. No state is stored, so a slot moves on by
 * itself as time passes. CraftSlotOf is the base on which the order is built, and both prices and
 * sales go through PriceOf.
 */
#include "production/queues/craft_queue.h"

#include <algorithm>
#include <numeric>

#include "core/game_time_manager.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

namespace
{

// What the player has yet to pay for it; none for slots that are never sold.
int FieldUnit::*PriceOf(int slot)
{
    // A pointer to the member lets reading and clearing the price share one mapping. Slots 0 and 1
    // have none and count as open.
    return slot == 2   ? &FieldUnit::slot3_cash
           : slot == 3 ? &FieldUnit::slot4_cash
           : slot == 4 ? &FieldUnit::slot5_cash
                       : nullptr;
}

bool IsRunning(const s_Material& made)
{
    return made.material_index > 0 && made.MtrlTimeSpan() > Duration();
}

bool EndsBefore(const FieldUnit& unit, int slot, const s_Material& other)
{
    const s_Material& made = unit.pMtrlData[size_t(slot)];
    return IsRunning(made) && made.MtrlCompletTime < other.MtrlCompletTime;
}

} // namespace

bool HasCraftQueue(const FieldUnit& unit)
{
    return unit.unit_type == FIELD_FACTORY_V3 || unit.unit_type == FIELD_ADV_CRAFT;
}

e_CraftSlot CraftSlotOf(const FieldUnit& unit, int slot)
{
    const s_Material& made = unit.pMtrlData[size_t(slot)];
    // The price comes first, so an unpaid slot is Locked whatever it holds.
    if (PriceOfCraftSlot(unit, slot) > 0)
        return e_CraftSlot::Locked;
    if (made.material_index == 0)
        return e_CraftSlot::Empty;
    if (!IsRunning(made))
        return e_CraftSlot::Finished;
    for (int other = 0; other < craftSlots; ++other)
        if (EndsBefore(unit, other, made))
            return e_CraftSlot::Waiting;
    return e_CraftSlot::Working;
}

std::vector<int> CraftSlotsInOrder(const FieldUnit& unit)
{
    std::vector<int> slots(craftSlots);
    std::iota(slots.begin(), slots.end(), 0);
    std::ranges::stable_sort(slots, {}, [&](int slot) {
        const e_CraftSlot state = CraftSlotOf(unit, slot);
        const Instant end = unit.pMtrlData[size_t(slot)].MtrlCompletTime;
        // The enum's values set the order, and only waiting slots are compared by their end.
        // Finished, waiting until 300, working, waiting until 200 and locked come out as slots 2,
        // 3, 1, 0, 4.
        return std::pair(state, state == e_CraftSlot::Waiting ? end : Instant());
    });
    return slots;
}

int PriceOfCraftSlot(const FieldUnit& unit, int slot)
{
    const auto price = PriceOf(slot);
    return price ? unit.*price : 0;
}

void OpenCraftSlot(FieldUnit& unit, int slot)
{
    if (const auto price = PriceOf(slot))
        unit.*price = 0;
}

int CraftSlotForSale(const FieldUnit& unit)
{
    for (int slot = 0; slot < craftSlots; ++slot)
        if (PriceOfCraftSlot(unit, slot) > 0)
            return slot;
    return -1;
}

Instant CraftQueueEnd(const FieldUnit& unit)
{
    // Starting from the server's time keeps products that ended in the past from pulling the
    // result back.
    Instant end = GameTimeManager::Instance()->g_ServerTime;
    for (const s_Material& made : unit.pMtrlData)
        if (made.material_index > 0)
            end = std::max(end, made.MtrlCompletTime);
    return end;
}

} // namespace quillhaven
