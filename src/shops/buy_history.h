// How often the player has bought what, and what has come today.
#pragma once

#include <map>
#include <tuple>

#include "core/session.h"
#include "data/packages.h"
#include "net/pending_answer.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct BuyHistory
{
    std::map<int, s_ItemBuyHistory> cashStoreFirstIndexAllData; // by index

    // By type, index and sub-index: packages of a period and those by condition have the same numbers.
    std::map<std::tuple<int, int, int>, s_ItemBuyHistory> conditionalPeriodPackageAllData;

    std::map<int, Instant> resting; // by billing index: until when
};

PendingAnswer DBSend_MyGoodsCnt(); // as the server has it
void DBSend_FirstBuyGoodsInfo();   // each purchase is the first one again

void CountPurchase(int type, int index, int subIndex = 0); // of a good or a package
void CountPurchase(const s_ConditionalPeriodData&);        // of what is offered for a while: once

// Where no store takes money, what can be had again comes once a day.
void RestUntilTomorrow(int billingIndex);
bool IsToBeHadNow(int billingIndex);

bool IsBoughtOut(const s_PackageData&);
bool IsBought(const s_ConditionalPeriodData&);

} // namespace quillhaven
