// How the player buys looks of the castle: in packages, from the building shop, or alone, once the castle has tried one
// on.
#pragma once

#include "buildings/castle/castle_skins.h"
#include "data/packages.h"
#include "town/editing/placing_requests.h"

namespace quillhaven
{

std::vector<int> GetCastlePackageList(); // on sale, by index
const FieldCastleSkinData_DB& CastleSkinOf(const s_PackageData&);
bool IsOwned(const FieldCastleSkinData_DB&);        // it can be worn
bool IsOwnedForEver(const FieldCastleSkinData_DB&); // else another copy can be bought, with a time of its own
s_PackageData WithDiscount(s_PackageData);          // as the server sells it now
UnitPrice PriceOf(const s_PackageData&);            // now
UnitPrice PriceOf(const FieldCastleSkinData_DB&);
std::string TimeToWear(const FieldCastleSkinData_DB&); // as a text

void BuyCastlePackagePopup(const s_PackageData&); // asks the player first

// Prices are taken once the server has agreed.
void DBSend_BuyCastlePackage(const s_PackageData&);
void DBCallBack_BuyCastlePackage(const Answer&);
void DBSend_BuyCastleSkin(const FieldCastleSkinData_DB&);
void DBCallBack_BuyCastleSkin(const Answer&);

} // namespace quillhaven
