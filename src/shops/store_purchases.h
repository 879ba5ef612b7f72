// The way in which all arrives that is sold for the store's own price. The screens of the shop end here:
//
//     void UIPackagePopup::BuyBtnClick()
//     {
//         DeliverBoughtOffer(package.billing_index);
//     }
//
// The server counts the purchase and gives the goods. The game shows them once it has agreed, whatever has been closed
// by then.
#pragma once

#include "net/pending_answer.h"
#include "net/server_modes.h"

namespace quillhaven
{

Pending<bool> DeliverBoughtOffer(int billingIndex); // false: it wasn't

// Where no store takes money, what can be had again comes once a day, and rests until the next. True when the player
// has had today's already, who is told so.
inline constexpr int64_t hadToday = 1206;
inline const ServerModeRules comesOnceADay{.judgesItself = true, .accepted = {0, hadToday}};
bool HadToday(const Answer&, int billingIndex);

} // namespace quillhaven
