#include "shops/store_tables.h"
#include "data/table_reading.h"

#include "shops/package_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void s_CashStore::columns(Columns<s_CashStore>& c)
{
    using R = s_CashStore;
    c.fields<&R::index, &R::type, &R::sort_index, &R::name, &R::cost_kind, &R::cost_ios_value, &R::cost_and_value,
             &R::amount, &R::image, &R::event_kind>();
    c.field<&R::event_sale_amount>().mayLack();
    c.field<&R::event_bonus_amount>();
    c.field<&R::event_sale_image>().mayLack();
    c.fields<&R::event_bonus_image, &R::event_kind_first>();
    c.field<&R::event_sale_amount_first>().mayLack();
    c.fields<&R::event_bonus_amount_first, &R::billing_index>();
    c.pictures<&R::image>();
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
    c.field<&s_CashStoreGoldData::level>();
    c.field<&s_CashStoreGoldData::dataList>(readGold);
}
Table<s_CashStoreGoldData> cashStoreGoldDataDic({"CashStore_GoldData", &s_CashStoreGoldData::level,
                                                 Repeated::Malformed});

int64_t GetCashStoreGoldData(int item)
{
    const auto& items = cashStoreGoldDataDic.upTo(UserDataManager::Instance()->UserLevel()).dataList;
    const auto found = items.find(item);
    return found != items.end() ? found->second : 0;
}

void sPiggyBankLocalData::columns(Columns<sPiggyBankLocalData>& c)
{
    using R = sPiggyBankLocalData;
    c.field<&R::idx>();
    c.keys<&R::billingIdx>(gAllPackageDataList);
    c.fields<&R::lessTexName, &R::moreTexName, &R::fullTexName, &R::meatTexName, &R::lessSpriteName, &R::moreSpriteName,
             &R::fullSpriteName>();
    c.pictures<&R::lessTexName, &R::moreTexName, &R::fullTexName, &R::meatTexName, &R::lessSpriteName,
               &R::moreSpriteName, &R::fullSpriteName>();
}
Table<sPiggyBankLocalData> gPiggyBankLocalDataList({"piggybank", &sPiggyBankLocalData::idx});

void s_NoAdsData::columns(Columns<s_NoAdsData>& c)
{
    using R = s_NoAdsData;
    c.fields<&R::index, &R::name>();
    c.field<&R::adsFlags>(readFlags);
    c.fields<&R::type, &R::localEndSeconds, &R::icon, &R::desc>();
    c.pictures<&R::icon>();
}
Table<s_NoAdsData> NoAdsDataDict({"NoAds", &s_NoAdsData::index, Repeated::LastWins});

} // namespace quillhaven
