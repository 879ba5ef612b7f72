/*
 * Checks how two texts from the server become data: the game info for the player's market and the
 * list of asset bundles. Both readers give a result that tests as false when the text has the
 * wrong shape, but a result with default values for an empty list. The market is taken from
 * AppClientManager, so it has to be set before the info is read.
 */
#include <gtest/gtest.h>

#include "data/boot_tables.h"

#include "engine/report.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"

namespace
{

using namespace quillhaven;

TEST(BootTables, TheGameInfoOfThisMarketCounts)
{
    Runtime game({});
    AppClientManager::Instance()->marketPlatform = "2a";
    // "2A" is passed over because case counts, and of the two rows for "2a" the earlier one is
    // taken. The number 100 is read into a text field.
    const auto info = GetServerData(R"([{"marketType": "2A", "clientVer": "9.9.9"},
                                        {"marketType": "2a", "clientVer": "1.2.3", "buildType": 100,
                                         "updateTitle_Kor": "새 소식", "chkMentBtn_ChiT": "OK"},
                                        {"marketType": "2a", "clientVer": "7.7.7"}])");
    ASSERT_TRUE(info);
    EXPECT_EQ(info->clientVer, "1.2.3");
    EXPECT_EQ(info->buildType, "100");
    // The ending of a column's name picks the place in the array: _Kor goes to 1 and _ChiT to 12.
    EXPECT_EQ(info->updateTitle_[1], "새 소식");
    EXPECT_EQ(info->chkMentBtn_[12], "OK");
    EXPECT_EQ(GetServerData("[]")->marketType, "");

    for (const char* wrong : {"<html>", "", "{}", R"([{"clientVer": "1.2.3"}])", R"([[["2a"]]])"})
        EXPECT_FALSE(GetServerData(wrong)) << wrong;
}

TEST(BootTables, TheListOfBundlesKeepsItsOrderAndTheFirstVersion)
{
    const auto list = GetAssetListData(R"([{"AssetBundleIndex": 1, "AssetBundleVer": "4", "AssetBundleName": "sound"},
                                           {"AssetBundleIndex": 2, "AssetBundleVer": 9, "AssetBundleName": "jsondata"}])");
    ASSERT_TRUE(list);
    EXPECT_EQ(list->assetBundleVer, 4);
    // Sorted by name, "jsondata" would come first, so this shows that the order of the text is
    // kept.
    EXPECT_EQ(list->assetBundleDataTable.begin()->first, "sound");
    EXPECT_EQ(list->assetBundleDataTable.find("jsondata")->AssetBundleVer, 9);
    EXPECT_EQ(GetAssetListData("[]")->assetBundleVer, 0);

    takeReports();
    EXPECT_FALSE(GetAssetListData(R"([{"AssetBundleName": "sound"}, {"AssetBundleName": "sound"}])"));
    EXPECT_EQ(takeReports(), std::vector<std::string>{"AssetListData.json: \"sound\" is there twice"});
    EXPECT_EQ(GetAssetListDataMake(R"([{"AssetBundleName": "sound", "AssetNames": "click,coin"}])")->at(0).AssetNames,
              "click,coin");
}

} // namespace
