#include <gtest/gtest.h>

#include "shops/package_tables.h"

#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "shops/fixed_charge_requests.h"
#include "shops/offer_tables.h"
#include "shops/season_shop_tables.h"
#include "shops/store_tables.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class ShopTables : public testing::Test
{
protected:
    static Json package(int index, int type, const Json& more = Json::object())
    {
        Json row{{"index", index}, {"package_type", type}, {"Tap_Type", 1}, {"package_product", Json::array()}};
        row.update(more);
        return row;
    }

    Runtime game{{}};
};

TEST_F(ShopTables, EachPackageIsSoldInItsPlace)
{
    const Json daily{{"Daily_package_product", {{2, 0, 20}}}, {"dailychar_ment", "Hello"}};
    const Json rows{package(1, 3),
                    package(2, 20, {{"Tap_Type", 2}, {"spare_group", 7}, {"sub_index", 3}}),
                    package(3, 13, {{"spare_group", 7}, {"sub_index", 1}}),
                    package(4, 2),
                    package(5, 4, daily),
                    package(6, 9),
                    package(7, 9),
                    package(8, 11, {{"package_product", {{5, 1, 1}, {40, 3, 1}}}}),
                    package(9, 12),
                    package(1, 50)};
    ASSERT_TRUE(gAllPackageDataList.loadText(rows.dump()));
    EXPECT_EQ(gAllPackageDataList.size(), 10u);
    EXPECT_EQ(cashShopPackageList.size(), 3u);
    EXPECT_EQ(cashShopPackageList.find(9).index, 0);
    EXPECT_EQ(customPackageAllData.size(), 1u);
    EXPECT_EQ(_packageAllData.size(), 2u);
    EXPECT_EQ(_packageAllData.find(1).package_type, 50) << "not the first of this index";
    EXPECT_EQ(BpPayInfo().index, 7);
    EXPECT_EQ(NoAdsPackageDataDict->at(8).noAdsIndex, 3);
    EXPECT_EQ(gStartPackLocalDataList->size(), 2u);
    const auto& group = cashShopSparePackageDic->at(7);
    EXPECT_EQ((std::vector{group.at(0)->index, group.at(1)->index}), (std::vector{3, 2}));

    s_FixedCharge& subscriptions = My<Subscriptions>().gFixedChargePackge;
    subscriptions = {}; // as the server's answer leaves it
    GetFixedChargeDataChange();
    ASSERT_EQ(subscriptions.fixedChargeLocalList.size(), 1u);
    EXPECT_EQ(subscriptions.fixedChargeLocalList[0].comment, "Hello");
    EXPECT_EQ(subscriptions.fixedChargeLocalList[0].dailyRewardItemList[0].reward_amount, 20);

    EXPECT_FALSE(gAllPackageDataList.loadText(Json{package(1, 50), package(1, 60)}.dump()));
    EXPECT_FALSE(gAllPackageDataList.loadText(Json::array({package(1, 4)}).dump()))
        << "a subscription without daily rewards";
    EXPECT_EQ(takeReports().size(), 2u);
}

TEST_F(ShopTables, ContentsAndTimesOfAPackage)
{
    const Json timed{{"limit", 1},
                     {"limit_time", {"2405011000", "2405312359"}},
                     {"package_product", {{12, 30005, 4}, {0, 7, 7}, {5, 101, 3}}}};
    ASSERT_TRUE(gAllPackageDataList.loadText(Json{package(1, 3, timed), package(2, 3)}.dump()));
    const s_PackageData& spring = gAllPackageDataList.find(1);
    EXPECT_EQ(toText(spring.limitEndTimeDate), "240531235900");
    EXPECT_FALSE(gAllPackageDataList.find(2).limitStartTimeDate.isSet());
    ASSERT_EQ(spring.packageProduct.size(), 2u);
    EXPECT_EQ(spring.packageProduct[0].reward_grade, 4);
    EXPECT_EQ(spring.packageProduct[0].reward_amount, 0);
    EXPECT_EQ(spring.packageProduct[1].reward_amount, 3);
}

TEST_F(ShopTables, OffersLeaveOutWhatIsEmpty)
{
    Json row{5, 1, "", "240101000000", "240201000000", 1, 9, 1.5, 2, "50%", "", "", 1};
    row.push_back({{"", {5, 10, 2}, {1, 2}, 3, {4, 5}, 6, ""}, {"", {0, 10, 1}}, {"", {"", 10, 1}}});
    row.insert(row.end(), {101, "", "", 0});
    const Json plain = row;
    row.insert(row.end(), {9, {3, 0, -1, 7}, {{1, 2}}, {{1, 1, 1}}, {{0, 9, 0}, {0, 0, 0}}, {"0", "Dance", "Sleep"}});
    ASSERT_TRUE(periodPackageAllData.loadText(Json{row, plain}.dump()));
    const auto offer = periodPackageAllData.findAll(5);
    ASSERT_EQ(offer.size(), 2u);
    EXPECT_EQ(offer[0]->productList.size(), 1u);
    EXPECT_EQ(offer[0]->productList[0].product_amount_pos, vec3(4, 5, 0));
    EXPECT_EQ(offer[0]->modelIndexList, (std::vector{3, 7}));
    EXPECT_EQ(offer[0]->modelAniList, (std::vector<std::string>{"None_Idle01", "Dance"}));
    EXPECT_TRUE(offer[1]->modelAniList.empty());
    row.back() = {"Dance"};
    EXPECT_FALSE(periodPackageAllData.loadText(Json::array({row}).dump()));
    EXPECT_EQ(takeReports().size(), 1u);
    EXPECT_EQ(conditionalTypeAllData.first().period_type, s_ConditionalPeriodData::byCondition);
}

TEST_F(ShopTables, TheStoreKnowsItsNumbers)
{
    ASSERT_TRUE(NoAdsDataDict.loadText(R"([[1, "", [3, 5], 0, 9, "", ""], [2, "", [3, 0, 5], 1, 9, "", ""],
                                           [3, "", [33], 0, 9, "", ""]])"));
    EXPECT_EQ(NoAdsDataDict.find(1).adsFlags, 0x28u);
    EXPECT_EQ(NoAdsDataDict.find(2).adsFlags, 0xffffffffu);
    EXPECT_EQ(NoAdsDataDict.find(3).adsFlags, 2u);

    ASSERT_TRUE(cashStoreGoldDataDic.loadText("[[12, [[1, 500], [1, 700], [2, 9000000000]]]]"));
    UserDataManager::Instance()->UserLevel() = 12;
    EXPECT_EQ(GetCashStoreGoldData(1), 500);
    EXPECT_EQ(GetCashStoreGoldData(2), 9000000000);
    UserDataManager::Instance()->UserLevel() = 13;
    EXPECT_EQ(GetCashStoreGoldData(1), 500) << "the table ends here";

    ASSERT_TRUE(_SeasonShopTapDataList.loadText(R"([[1, "", 30, 5], [2, "", 10, 6], [3, "", 15, 0], [4, "", 20, 7]])"));
    std::vector<int> tabs;
    for (const s_SeasonShopTapData& tab : _SeasonShopTapDataList)
        tabs.insert(tabs.end(), {int(tab._index), tab._sort, tab._sort_ori});
    EXPECT_EQ(tabs, (std::vector{2, 1, 10, 4, 2, 20, 1, 3, 30}));
}

} // namespace
