// What a building's next level costs, and how the player buys what is missing of it. Recipes and research ask the same:
//
//     CoverCosts(MissingOf(needs), building, callOf(this, &Workbench::Begin));
#pragma once

#include <functional>

#include "shops/hv_cash_popup_item.h"

namespace quillhaven
{

struct FieldUnit;
struct s_UpgradeMaterialInfo;

s_NeedItemData NeedOf(const s_UpgradeMaterialInfo&); // not for a house
int64_t HeldOf(const s_NeedItemData&);               // of the material; HVCashPopupItem::gold stands for gold

// The player has it: the material, the gold, or an idle house of the kind that is taken in.
bool IsCovered(const s_UpgradeMaterialInfo&);
bool IsReadyToUpgrade(const FieldUnit&); // it is idle, and the player has reached and covered its next level

// How much more is needed, and its price in cash. A house can't be bought, and isn't among it.
NeededItems MissingOf(const NeededItems& needed);
NeededItems MissingOf(const std::vector<s_UpgradeMaterialInfo>&);
int CashFor(const NeededItems& missing);

// Goes on at once when nothing is missing. Otherwise the player may buy it first; for gold alone there is the store.
void OfferForCash(const NeededItems& missing, std::function<void()> onBought);
void CoverCosts(const NeededItems& missing, const FieldUnit& building, std::function<void()> goOn,
                decltype(OfferForCash)* offer = OfferForCash);

} // namespace quillhaven
