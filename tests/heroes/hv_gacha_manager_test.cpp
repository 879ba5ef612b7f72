/*
 * Sets the inn's draws up with times relative to the test clock and then moves that clock. Free
 * draws, the daily reset and the list of running events are all asked of the one HVGachaManager,
 * which also writes what the server tells about an event into EventGachaDataTable. The price of a
 * draw is checked on its own, without the manager.
 */
#include "heroes/inn/hv_gacha_manager.h"

#include "events/gifts/event_gacha.h"
#include "heroes/inn/gacha_price.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

class GachaManagerTest : public PassingTime
{
protected:
    Ref<HVGachaManager> inn = HVGachaManager::Instance();
};

TEST_F(GachaManagerTest, FreeDrawsOpenWhenTheirTimeHasComeAndAllOfThemWithTheNextDay)
{
    // Two of five gold draws are used, but the next must wait 10 seconds. The one cash draw is
    // used up until the reset at 100 seconds.
    inn->SetUserGachaData({.goldFreeMaxCount = 5,
                           .cashFreeMaxCount = 1,
                           .goldFreeUseCount = 2,
                           .cashFreeUseCount = 1,
                           .resetWaitTime = in(100),
                           .goldCuponWaitTime = in(10)});
    EXPECT_FALSE(inn->HasFreeDraw());
    pass(10);
    EXPECT_TRUE(inn->FreeGoldGacha());
    EXPECT_FALSE(inn->FreeCashGacha()) << "that of today is gone";
    pass(90);
    EXPECT_TRUE(inn->FreeCashGacha());
    EXPECT_EQ(inn->UserGachaData().goldFreeUseCount, 0);
    // By now the clock stands at 100 seconds, so the next reset is a full day after the one just
    // reached.
    EXPECT_EQ(inn->UserGachaData().resetWaitTime, in(24 * 60 * 60));
}

TEST(GachaPrice, IsRoundedDown)
{
    // The second number is a percentage taken off: 1000 less 15 percent is 850. Without it, as
    // with 20 below, the price stays whole.
    EXPECT_EQ((GachaPrice{1000, 15}.Now()), 850);
    EXPECT_EQ((GachaPrice{150, 22}.Now()), 116);
    EXPECT_EQ((GachaPrice{20}.Now()), 20);
}

TEST_F(GachaManagerTest, HeroesForSaleAreNewOnceOthersHaveComeAfterTheTownWasLoaded)
{
    inn->Init();
    // The first list after Init is the one that came with the town, so it doesn't count as news.
    // The second does.
    inn->SetIsResetList(true);
    EXPECT_FALSE(inn->isResetList);
    inn->SetIsResetList(true);
    EXPECT_TRUE(inn->isResetList);
}

TEST_F(GachaManagerTest, DrawsOfEventsStandInTheirOrderUntilAnHourAfterTheirEnd)
{
    EventGachaDataTable.loadText(R"([[1, 1, "Spring", [], [], "", 0, "", "", [0, 0], 32, []],
                                     [2, 1, "Summer", [], [], "", 0, "", "", [0, 0], 32, []],
                                     [3, 1, "Autumn", [], [], "", 0, "", "", [0, 0], 32, []],
                                     [4, 1, "Winter", [], [], "", 0, "", "", [0, 0], 32, []]])");
    // Start and end are given in seconds from now, negative for the past.
    const auto tell = [&](int index, int start, int end) {
        inn->SetEventGachaServerData({.index = index, .startTime = in(start), .endTime = in(end), .onceDrawCash = 7});
    };
    const auto names = [&] {
        std::string all;
        for (const s_EventGachaData& event : inn->GetActiveEventGachaList())
            all += event.eventName + ' ';
        return all;
    };
    constexpr int minute = 60;
    inn->EventGachaInit();
    // Told from 4 down to 1, the events must come out from 1 up. Winter ended 61 minutes ago and
    // is gone, while Spring ended 59 minutes ago and stays.
    tell(4, -200 * minute, -61 * minute);
    tell(3, -100 * minute, 50 * minute);
    tell(2, -100 * minute, 50 * minute);
    tell(1, -200 * minute, -59 * minute);
    tell(9, 0, minute); // the table doesn't know it
    EXPECT_EQ(names(), "Spring Summer Autumn ");
    // The count goes into the table's row and leaves there the price of 7 that the server told
    // before.
    inn->UpdateEventGachaRemainigCount(2, 8);
    EXPECT_EQ(EventGachaDataTable.find(2).remainingCount, 8);
    EXPECT_EQ(EventGachaDataTable.find(2).onceDrawCash, 7);
}

} // namespace
