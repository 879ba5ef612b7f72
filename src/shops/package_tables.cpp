#include "shops/package_tables.h"
#include "data/table_reading.h"

#include <algorithm>
#include <set>

#include "data/game_data_manager.h"
#include "production/storehouse/material_tables.h"
#include "shops/fixed_charge_requests.h"
#include "shops/store_tables.h"

namespace quillhaven
{

namespace
{

using enum ePackageSubType;

template <ePackageSubType type>
bool IsOfType(const s_PackageData& package)
{
    return ePackageSubType(package.package_type) == type;
}

bool IsInCashShop(const s_PackageData& package)
{
    return IsOfType<Goods>(package) || IsOfType<TimeSale>(package) || IsOfType<LevelPass>(package);
}

bool IsSoldElsewhere(const s_PackageData& package)
{
    return !IsInCashShop(package) && !IsOfType<Costume>(package) && !IsOfType<Subscription>(package) &&
           !IsOfType<BattlePass>(package) && !IsOfType<NoAds>(package);
}

// The amount of a graded hero is its grade.
void readContents(const Json& cell, std::vector<s_RewardItemData>& contents)
{
    realRewards(cell, contents);
    for (s_RewardItemData& item : contents)
        if (item.reward_kind == e_RewardType::GradedCharacter)
            item.reward_grade = std::exchange(item.reward_amount, 0);
}

void readDailyContents(const Json& row, s_PackageData& package)
{
    if (IsOfType<Subscription>(package))
        readContents(row.at("Daily_package_product"), package.daily_pacakge_product);
}

Instant readMinute(const Json& cell)
{
    std::string text;
    readCell(cell, text);
    const auto time = parseInstant(text, "yyMMddHHmm");
    if (!time)
        failCell("a time as yyMMddHHmm", cell);
    return *time;
}

void readLimitTime(const Json& row, s_PackageData& package)
{
    if (!IsInCashShop(package) || package.limit <= 0)
        return;
    const Json& times = row.at("limit_time");
    package.limitStartTimeDate = readMinute(times.at(0));
    package.limitEndTimeDate = readMinute(times.at(1));
}

void checkIndices(std::vector<s_PackageData>& packages)
{
    std::set<int> known;
    for (const s_PackageData& package : packages)
        if (IsSoldElsewhere(package) && !known.insert(package.index).second)
            failRepeatedKey(&package - packages.data() + 1, package.index);
}

} // namespace

void s_PackageData::columns(Columns<s_PackageData>& c)
{
    using R = s_PackageData;
    c.fields<&R::index, &R::package_name, &R::package_desc, &R::package_type, &R::package_sex, &R::buy_count>();
    c.field<&R::user_lv>().mayLack();
    c.fields<&R::package_img, &R::cost_type, &R::cost_value, &R::cost_ios_value, &R::cost_google_value, &R::sort,
             &R::billing_index, &R::start_lv, &R::end_lv, &R::product_desc_1>();
    c.fields<&R::product_desc_2, &R::product_desc_3, &R::product_desc_4, &R::product_desc_5, &R::product_desc_6,
             &R::product_desc_7, &R::cash_amount_free>()
        .mayLack();
    c.fields<&R::post_name, &R::post_desc, &R::sub_index, &R::spare_group>();
    c.fields<&R::startSaleTime, &R::endSaleTime>().mayLack();
    c.field<&R::saleRate>();
    c.field<&R::newState>().mayLack();
    c.fields<&R::package_time, &R::package_character>();
    c.field<&R::daily_pacakge_product>(readContents).mayLack();
    c.row("Daily_package_product", readDailyContents);
    c.field<&R::limit>();
    c.row("limit_time", readLimitTime);
    c.fields<&R::discount_rate, &R::preview_img, &R::dailychar_ment, &R::endchar_ment, &R::givetime_ment,
             &R::alert_image, &R::alert_ment>();
    c.needsNames();
    c.field("Tap_Type", &R::tap_type);
    c.field("package_product", &R::packageProduct, readContents);
    c.pictures<&R::package_img, &R::preview_img>();
}

namespace
{

s_FixedChargeLocalData SubscriptionLook(const s_PackageData& package)
{
    return {.idx = package.index,
            .billingIdx = package.billing_index,
            .title = package.package_name,
            .comment = package.dailychar_ment,
            .endComment = package.endchar_ment,
            .charTex = package.package_img,
            .discount = package.discount_rate,
            .alertImg = package.alert_image,
            .alertMent = package.alert_ment,
            .giveMent = package.givetime_ment,
            .startLV = package.start_lv,
            .endLV = package.end_lv,
            .instantRewardItemList = package.packageProduct,
            .dailyRewardItemList = package.daily_pacakge_product,
            .sort = package.sort,
            .previewTex = package.preview_img};
}

void takeSubscriptions(const std::vector<s_PackageData>& packages)
{
    s_FixedCharge& charge = My<Subscriptions>().gFixedChargePackge;
    charge.JsonInit();
    for (const s_PackageData& package : packages)
        if (IsOfType<Subscription>(package))
        {
            charge.fixedChargeList.push_back(package);
            charge.fixedChargeLocalList.push_back(SubscriptionLook(package));
        }
}

std::vector<s_StartPackLocalData> startPacksAmong(const std::vector<s_PackageData>& packages)
{
    constexpr int startTab = 1;
    std::vector<s_StartPackLocalData> packs;
    for (const s_PackageData& package : packages)
        if (IsInCashShop(package) && package.tap_type == startTab)
            packs.push_back({.idx = package.index,
                             .billingIdx = package.billing_index,
                             .title = package.package_name,
                             .discount = package.discount_rate,
                             .backTex = package.package_img,
                             .rewardItemList = package.packageProduct,
                             .sort = package.sort,
                             .previewTex = package.preview_img});
    return packs;
}

std::map<int, s_NoAdsPackageData> noAdsAmong(const std::vector<s_PackageData>& packages)
{
    std::map<int, s_NoAdsPackageData> found;
    for (const s_PackageData& package : packages)
    {
        if (!IsOfType<NoAds>(package))
            continue;
        const auto& contents = package.packageProduct;
        const auto offer = std::ranges::find(contents, e_RewardType::NoAds, &s_RewardItemData::reward_kind);
        found[package.index] = {.index = package.index,
                                .billing_index = package.billing_index,
                                .noAdsIndex = offer != contents.end() ? offer->reward_value : 0,
                                .package_type = package.package_type,
                                .package_img = package.package_img,
                                .package_name = package.package_name,
                                .package_character = package.package_character,
                                .discount_rate = package.discount_rate,
                                .dailychar_ment = package.dailychar_ment,
                                .endchar_ment = package.endchar_ment,
                                .alert_ment = package.alert_ment,
                                .alert_image = package.alert_image,
                                .rewardItemList = contents,
                                .sort = package.sort};
    }
    return found;
}

std::map<int, std::vector<const s_PackageData*>> groupsAmong(const std::vector<s_PackageData>& packages)
{
    std::map<int, std::vector<const s_PackageData*>> groups;
    for (const s_PackageData& package : packages)
        if (IsInCashShop(package) && package.spare_group > 0)
            groups[package.spare_group].push_back(&package);
    for (auto& [group, members] : groups)
        std::ranges::stable_sort(members, {}, &s_PackageData::sub_index);
    return groups;
}

} // namespace

Table<s_PackageData> gAllPackageDataList({.asset = "packageData",
                                          .key = &s_PackageData::index,
                                          .refine = checkIndices,
                                          .onLoaded = [](auto& packages) { takeSubscriptions(packages); }});
TablePart<s_PackageData> cashShopPackageList(gAllPackageDataList, IsInCashShop);
TablePart<s_PackageData> customPackageAllData(gAllPackageDataList, IsOfType<Costume>);
TablePart<s_PackageData> _packageAllData(gAllPackageDataList, IsSoldElsewhere);
MadeFromTable<std::map<int, std::vector<const s_PackageData*>>, s_PackageData>
    cashShopSparePackageDic(gAllPackageDataList, groupsAmong);
MadeFromTable<std::vector<s_StartPackLocalData>, s_PackageData> gStartPackLocalDataList(gAllPackageDataList,
                                                                                        startPacksAmong);
MadeFromTable<std::map<int, s_NoAdsPackageData>, s_PackageData> NoAdsPackageDataDict(gAllPackageDataList, noAdsAmong);

const s_PackageData& BpPayInfo()
{
    static TablePart<s_PackageData> passes(gAllPackageDataList, IsOfType<BattlePass>);
    return passes.size() > 0 ? *passes.rows().back() : gAllPackageDataList.none();
}

void GetFixedChargeDataChange()
{
    takeSubscriptions(gAllPackageDataList.rows());
}

void s_TimeSaleData::columns(Columns<s_TimeSaleData>& c)
{
    using R = s_TimeSaleData;
    c.fields<&R::_Index, &R::_Type>();
    c.keys<&R::mtrl_Index>(materialAllData);
    c.keys<&R::package_Index>(gAllPackageDataList);
    c.fields<&R::bg_Image, &R::short_cut_Icon>();
    c.pictures<&R::bg_Image, &R::short_cut_Icon>();
}
Table<s_TimeSaleData> gTimeSaleDataList({"timepackage_link", &s_TimeSaleData::mtrl_Index});

void PackageLink::columns(Columns<PackageLink>& c)
{
    using R = PackageLink;
    c.keys<&R::mtrl_Index>(materialAllData);
    c.keys<&R::package_Index>(gAllPackageDataList);
}
Table<PackageLink> PackageLinkData({"package_link", &PackageLink::mtrl_Index, Repeated::LastWins});

} // namespace quillhaven
