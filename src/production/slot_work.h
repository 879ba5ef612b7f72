// The two things that every screen does with a slot of a building. Each checks first, then asks the server, then
// changes what the player has. A refusal changes nothing, and the player has been told the reason.
#pragma once

#include <memory>
#include <optional>

#include "production/material_tables.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct FieldUnit;

// What is made there is done at once, for cash or one coupon.
int PriceToFinish(const FieldUnit&, int slot); // nothing while the tutorial shows how
bool FinishSlot(const std::shared_ptr<FieldUnit>&, int slot, eCouponItem = eCouponItem::NONE);

// What is done goes into the storehouse, its experience to the player. The screen only shows how it gets there:
//
//     if (const auto done = CollectSlot(barn, slot))
//         PartOf<FieldUnitObject>(barn)->DropItem(*done, {.startTarget = slotObject, .uiTarget = true});
std::optional<s_Material> CollectSlot(const std::shared_ptr<FieldUnit>&, int slot);
int PiecesOf(const s_Material& done); // with all that workers and research have added

} // namespace quillhaven
