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

namespace quillhaven
{

void DeliverBoughtOffer(int billingIndex);

} // namespace quillhaven
