// What the server is asked about packages that are offered for a short while, and about the castle's discounts.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

void DBSend_BuyTimeSalePackage(int type, int package);
PendingAnswer DBSend_GetPackageDiscountRate(int packageType); // PackageOffers::packageDiscounts

} // namespace quillhaven
