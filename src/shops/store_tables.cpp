#include "shops/store_tables.h"
#include "data/table_reading.h"

#include "shops/package_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void s_CashStore::columns(Columns<s_CashStore>& c)
{
    using R = s_CashStore;
    c.field("index", &R::index);
    c.field("type", &R::type);
    c.field("sort_index", &R::sort_index);
    c.field("name", &R::name);
    c.field("cost_kind", &R::cost_kind);
    c.field("cost_ios_value", &R::cost_ios_value);
    c.field("cost_and_value", &R::cost_and_value);
    c.field("amount", &R::amount);
    c.field("image", &R::image);
    c.field("event_kind", &R::event_kind);
    c.field("event_sale_amount", &R::event_sale_amount);
    c.field("event_bonus_amount", &R::event_bonus_amount);
    c.field("event_sale_image", &R::event_sale_image);
    c.field("event_bonus_image", &R::event_bonus_image);
    c.field("event_kind_first", &R::event_kind_first);
    c.field("event_sale_amount_first", &R::event_sale_amount_first);
    c.field("event_bonus_amount_first", &R::event_bonus_amount_first);
    c.field("billing_index", &R::billing_index);
}
Table<s_CashStore> cashStoreDataList({"CashStoreData", &s_CashStore::type});

namespace
{

// [[item, gold], ...]: the first of an item counts.
void readGold(const Json& cell, std::map<int, int64_t>& gold)
{
    for (const Json& pair : listOf(cell))
    {
        int item = 0;
        int64_t amount = 0;
        readCell(listOf(pair).at(0), item);
        readCell(pair.at(1), amount);
        gold.try_emplace(item, amount);
    }
}

// Each number is the bit of a kind of ads; 0 stands for all of them.
void readFlags(const Json& cell, uint32_t& flags)
{
    std::vector<int> kinds;
    readCell(cell, kinds);
    for (int kind : kinds)
        flags |= kind == 0 ? ~0u : 1u << (kind & 31);
}

} // namespace

void s_CashStoreGoldData::columns(Columns<s_CashStoreGoldData>& c)
{
    c.field("level", &s_CashStoreGoldData::level);
    c.field("dataList", &s_CashStoreGoldData::dataList, readGold);
}
Table<s_CashStoreGoldData> cashStoreGoldDataDic({"CashStore_GoldData", &s_CashStoreGoldData::level,
                                                 Repeated::Malformed});

int64_t GetCashStoreGoldData(int item)
{
    const auto& items = cashStoreGoldDataDic.find(UserDataManager::Instance()->UserLevel()).dataList;
    const auto found = items.find(item);
    return found != items.end() ? found->second : 0;
}

void sPiggyBankLocalData::columns(Columns<sPiggyBankLocalData>& c)
{
    using R = sPiggyBankLocalData;
    c.field("idx", &R::idx);
    c.field("billingIdx", &R::billingIdx).leadsTo(gAllPackageDataList, &R::billingIdx);
    c.field("lessTexName", &R::lessTexName);
    c.field("moreTexName", &R::moreTexName);
    c.field("fullTexName", &R::fullTexName);
    c.field("meatTexName", &R::meatTexName);
    c.field("lessSpriteName", &R::lessSpriteName);
    c.field("moreSpriteName", &R::moreSpriteName);
    c.field("fullSpriteName", &R::fullSpriteName);
}
Table<sPiggyBankLocalData> gPiggyBankLocalDataList({"piggybank", &sPiggyBankLocalData::idx});

void s_NoAdsData::columns(Columns<s_NoAdsData>& c)
{
    using R = s_NoAdsData;
    c.field("index", &R::index);
    c.field("name", &R::name);
    c.field("adsFlags", &R::adsFlags, readFlags);
    c.field("type", &R::type);
    c.field("localEndSeconds", &R::localEndSeconds);
    c.field("icon", &R::icon);
    c.field("desc", &R::desc);
}
Table<s_NoAdsData> NoAdsDataDict({"NoAds", &s_NoAdsData::index, Repeated::LastWins});

} // namespace quillhaven
