// What every screen does with a slot of a building. Each checks first, then asks the server, then
// changes what the player has. A refusal changes nothing, and the player has been told the reason.
#pragma once

#include <memory>
#include <optional>

#include "net/pending_answer.h"
#include "production/storehouse/material_tables.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct FieldUnit;

// It begins there. The player has paid for it.
PendingAnswer FillSlot(const std::shared_ptr<FieldUnit>&, int slot, const s_Material& product);
void CountBegun(const FieldUnit&, const s_Material&); // for quests

// What is made there is done at once, for cash or one coupon; in a queue, what follows it ends earlier, too.
int PriceToFinish(const FieldUnit&, int slot); // nothing while the tutorial shows how
std::optional<PendingAnswer> FinishSlot(const std::shared_ptr<FieldUnit>&, int slot, eCouponItem = eCouponItem::NONE);

// What is done goes into the storehouse, its experience to the player. The screen only shows how it gets there:
//
//     if (const auto done = CollectSlot(barn, slot))
//         PartOf<FieldUnitObject>(barn)->DropItem(*done, {.startTarget = slotObject, .uiTarget = true});
//
// The request, if one leaves at once, lasts until the server has answered.
std::optional<s_Material> CollectSlot(const std::shared_ptr<FieldUnit>&, int slot, Running* request = nullptr);

} // namespace quillhaven
