#include "shops/package_offers.h"

#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/ware_buff.h"
#include "shops/fixed_charge_requests.h"
#include "shops/offer_tables.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

class OfferedPackages : public PassingTime
{
protected:
    OfferedPackages()
    {
        user->UserLevel() = 10;
        DBSendManager::Instance()->isServerOurs = true;
        My<PackageOffers>().periodSwitchTime = in(0);
    }

    // What the place on the HUD shows: a package, or 0 for the time sale.
    int shown() const
    {
        const auto packages = GetCurrentPeriodPackageList();
        return My<PackageOffers>().gIsTImeSale || packages.empty() ? 0 : packages.front()->package_index;
    }

    void sellPackages(double firstEnds, double secondEnds)
    {
        My<PackageOffers>().CurrentPeriodPackageIndexList = {{.index = 1, .saleEndTime = in(firstEnds)},
                                                             {.index = 2, .saleEndTime = in(secondEnds)}};
        StartUpdatePeriodPackageTimeLabel();
    }
};

TEST_F(OfferedPackages, PackagesTakeTurnsByTheMinute)
{
    user->UserLevel() = 12;
    sellPackages(600, 150);
    std::vector<int> turns;
    for (int minute = 0; minute < 4; ++minute)
    {
        pass(1);
        turns.push_back(shown());
        pass(60);
    }
    EXPECT_EQ(turns, (std::vector{1, 2, 1, 1})) << "the second one's time was over";
    EXPECT_EQ(My<PackageOffers>().CurrentPeriodPackageIndexList.size(), 1u);
}

TEST_F(OfferedPackages, ATimeSaleHasItsTurnAfterTheLast)
{
    My<PackageOffers>().CurrentPeriodPackageIndexList = {{.index = 1, .saleEndTime = in(600)}};
    My<PackageOffers>().timeSaleTimeData = {
        ._index = 2, ._type = 3, ._state = 1, .timesale_endTime = in(150), .timesale_realAgainTime = in(200)};
    StartUpdatePeriodPackageTimeLabel();
    StartTimeSaleTimeCheck();
    pass(30);
    EXPECT_EQ(shown(), 1);
    pass(35);
    EXPECT_EQ(shown(), 0);
    pass(61);
    EXPECT_EQ(shown(), 1);
    pass(30); // the sale is over
    EXPECT_EQ(My<PackageOffers>().timeSaleTimeData._type, 0);
    EXPECT_TRUE(My<PackageOffers>().gCoAgainCheck.lasts());
    pass(50);
    EXPECT_FALSE(My<PackageOffers>().gCoAgainCheck.lasts());
    EXPECT_EQ(shown(), 1);
}

TEST_F(OfferedPackages, AConditionBringsAPackageForAWhile)
{
    const double length = conditionalTypeAllData.find(1).buy_time;
    My<PackageOffers>().CurrentConditionalTypeIndex = 1;
    My<PackageOffers>().ConditionalTypeStartTime = in(-length + 5);
    StartUpdatePeriodPackageTimeLabel();
    pass(3);
    ASSERT_EQ(GetConditionalPackageList().size(), 1u);
    EXPECT_EQ(GetConditionalPackageList()[0]->period_type, s_ConditionalPeriodData::byCondition);
    pass(3);
    EXPECT_TRUE(GetConditionalPackageList().empty());
    EXPECT_FALSE(My<PackageOffers>().Co_UpdatePeriodPackageTimeLabel.lasts());
}

TEST_F(OfferedPackages, SubscriptionsKnowTheirDay)
{
    auto& mine = My<Subscriptions>().gFixedChargePackge;
    mine.receiveResetTime = in(3600);
    const double today = 3600 - 86400;
    mine.subscribeFixedChargeList = {{.fixedChargeEndTime = in(3), .recentRewardAcceptTime = in(today + 7200)},
                                     {.fixedChargeEndTime = in(9), .recentRewardAcceptTime = in(today - 60)}};
    CheckFixedCharge();
    const auto& [one, other] = std::tie(mine.subscribeFixedChargeList[0], mine.subscribeFixedChargeList[1]);
    EXPECT_TRUE(one.isSubscribing && one.isReceivedReward);
    EXPECT_TRUE(other.isSubscribing && !other.isReceivedReward);
    pass(4.5);
    EXPECT_FALSE(one.isSubscribing);
    EXPECT_TRUE(one.isReceivedReward && other.isSubscribing);
}

TEST_F(OfferedPackages, RoomInTheStorehouseEnds)
{
    const auto room = eExtraStorageType::WARE_VOLUME;
    My<WareBuffs>().gExtraStroageDBList = {{1, 50, in(2), room}, {2, 30, in(5), room}, {3, 7, in(9), {}}};
    CheckWareBuff();
    CheckWareBuff();
    EXPECT_EQ(My<WareBuffs>().gExtraWareVolume, 80);
    pass(3.5);
    EXPECT_EQ(My<WareBuffs>().gExtraWareVolume, 30);
    pass(3);
    EXPECT_EQ(My<WareBuffs>().gExtraWareVolume, 0);
    EXPECT_EQ(My<WareBuffs>().gExtraStroageDBList.size(), 1u);
}

} // namespace
