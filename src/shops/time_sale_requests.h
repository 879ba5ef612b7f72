// What the server is asked about packages that are offered for a short while, and about the castle's discounts.
#pragma once

namespace quillhaven
{

void DBSend_BuyTimeSalePackage(int type, int package);
void DBSend_GetPackageDiscountRate(int packageType); // until then PackageOffers::IsWaitDiscountInfo is true

} // namespace quillhaven
