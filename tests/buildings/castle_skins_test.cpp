#include <gtest/gtest.h>

#include "buildings/castle/castle_skins.h"

#include <set>

#include "buildings/town_skin_manager.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/packages.h"
#include "tests/core/label_texts.h"
#include "tests/user/asked_server.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(CastleSkins, TellTheirTimeInItsLargestUnit)
{
    Runtime game({});
    setTexts({{611, "{0} days"}, {612, "{0} hours"}, {613, "{0} minutes"}, {614, "{0} seconds"}});
    const std::pair<int, const char*> periods[] = {
        {90000, "1 days"}, {5400, "1 hours"}, {90, "1 minutes"}, {30, "30 seconds"}, {0, ""}};
    for (const auto& [seconds, text] : periods)
    {
        FieldCastleSkinData_DB skin;
        skin.use_day = seconds;
        EXPECT_EQ(skin.GetPeriodDay(), text);
    }
}

TEST(CastleSkins, ComeInPackagesThatCostLessDuringTheirSale)
{
    const Instant begin = *parseInstant("260401120000"), end = begin + 60s;
    const struct
    {
        int price, percentOff;
        Instant from, until, now;
        int due;
    } cases[] = {
        {45, 0, {}, {}, begin, 45},        {45, 10, {}, {}, begin, 40}, // halves go to the even neighbour
        {101, 50, {}, {}, begin, 50},      {103, 50, {}, {}, begin, 52},    {250, 20, begin, end, begin - 1s, 250},
        {250, 20, begin, end, begin, 200}, {250, 20, begin, end, end, 200}, {250, 20, begin, end, end + 1s, 250},
    };
    for (const auto& [price, percentOff, from, until, now, due] : cases)
    {
        const s_PackageData package{
            .cost_value = price, .startSaleTime = from, .endSaleTime = until, .saleRate = percentOff};
        EXPECT_EQ(package.PriceAt(now), due) << price;
    }
}

class WornSkinTest : public testing::Test
{
protected:
    WornSkinTest()
    {
        GameTimeManager::Instance()->g_ServerTime = now;
        UserDataManager::Instance()->UserGuid() = 7;
        FieldInputManager::Instance()->LoadGameObject();
        worn.index = 3;
        worn.item_number = 30;
        worn.isUsed = true;
    }

    void wait(double seconds)
    {
        for (const double end = Time::clock + seconds; Time::clock < end; game.frame(0.25))
            GameTimeManager::Instance()->g_ServerTime += Duration::ofSeconds(0.25);
    }

    Runtime game{{}};
    const Instant now = *parseInstant("260401120000");
    FieldCastleSkinData_DB worn;
    Ref<TownSkinManager> skins = TownSkinManager::Instance();
};

TEST_F(WornSkinTest, EndsOnceThePlayerCanSeeIt)
{
    skins->StartCheckCastleSkinEndTime();
    wait(3);
    worn.endTime = now + 10s;
    skins->haveCastleSkinList = {{}, worn};
    skins->isLoadedHaveCastleSkinList = true;
    wait(4);
    EXPECT_FALSE(skins->isChangeCastleSkin);

    Hold covered = StateManager::Instance()->CoverTown();
    skins->StartCheckCastleSkinEndTime();
    wait(10);
    EXPECT_FALSE(skins->isChangeCastleSkin);
    covered = nullptr;
    wait(2);
    EXPECT_TRUE(skins->isChangeCastleSkin);
    covered = StateManager::Instance()->CoverTown();
    wait(5);
    EXPECT_FALSE(skins->isChangeCastleSkin) << "the shop, opened meanwhile, sells no looks";
}

TEST_F(WornSkinTest, EndedCopiesAreGivenBackOnce)
{
    AskedServer server;
    skins->endTimeCastleSkinList = {worn, worn};
    skins->endTimeCastleSkinList[1].item_number = 31;
    skins->CheckEndTimeCastleSkinList();
    skins->CheckEndTimeCastleSkinList();
    const auto asked = server.asked(); // which come in any order
    EXPECT_EQ(std::set<std::string>(asked.begin(), asked.end()),
              (std::set<std::string>{R"(castledel ["7","3","30"])", R"(castledel ["7","3","31"])"}));
    EXPECT_EQ(asked.size(), 2u);
}

} // namespace
