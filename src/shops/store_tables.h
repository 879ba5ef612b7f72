// The shop for gems: gold and gems, the piggy bank, and playing without ads.
#pragma once

#include <map>

#include "data/packages.h"
#include "data/table.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct s_CashStore
{
    int index = 0;
    int type = 0; // the tab
    int sort_index = 0;
    std::string name, image;
    int cost_kind = 0;
    double cost_ios_value = 0, cost_and_value = 0;
    int billing_index = 0;
    int amount = 0; // that the player gets

    // An event makes it cheaper or more; for the first purchase there may be another one
    int event_kind = 0, event_sale_amount = 0, event_bonus_amount = 0;
    std::string event_sale_image, event_bonus_image;
    int event_kind_first = 0, event_sale_amount_first = 0, event_bonus_amount_first = 0;

    static void columns(Columns<s_CashStore>&);
};
extern Table<s_CashStore> cashStoreDataList; // by tab

// How much gold the store's items are, by the player's level.
struct s_CashStoreGoldData
{
    int level = 0;
    std::map<int, int64_t> dataList; // by item

    static void columns(Columns<s_CashStoreGoldData>&);
};
extern Table<s_CashStoreGoldData> cashStoreGoldDataDic;
int64_t GetCashStoreGoldData(int item); // for the player as they are now

extern Table<sPiggyBankLocalData> gPiggyBankLocalDataList;
extern Table<s_NoAdsData> NoAdsDataDict;

} // namespace quillhaven
