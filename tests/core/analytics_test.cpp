#include <gtest/gtest.h>

#include "core/analytics.h"

#include "core/game_time_manager.h"
#include "data/product_type.h"
#include "data/reward_item.h"
#include "engine/json.h"
#include "engine/runtime.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

struct ToldEvent
{
    std::string name;
    OrderedJson values;
};

struct Listener : Analytics
{
    std::vector<ToldEvent>& told;

    explicit Listener(std::vector<ToldEvent>& told) : told(told) {}
    void send(std::string_view event, double, const OrderedJson& values) override
    {
        told.push_back({std::string(event), values});
    }
};

struct AdvertisingListener : Attribution
{
    std::map<std::string, std::map<std::string, std::string>>& told;

    explicit AdvertisingListener(std::map<std::string, std::map<std::string, std::string>>& told) : told(told) {}
    void send(std::string_view event, const std::map<std::string, std::string>& values) override
    {
        told[std::string(event)] = values;
    }
};

struct PricedStore : Store
{
    StorePrice price(std::string_view) const override { return {"$4.99", 4.99, "USD"}; }
};

std::vector<std::string> namesOf(const OrderedJson& values)
{
    std::vector<std::string> names;
    for (const auto& [name, value] : values.items())
        names.push_back(name);
    return names;
}

class AnalyticsTest : public testing::Test
{
protected:
    AnalyticsTest()
    {
        game.services.analytics = std::make_unique<Listener>(told);
        game.services.attribution = std::make_unique<AdvertisingListener>(toldAdvertisers);
        GameTimeManager::Instance()->g_ServerTime = *toInstant({2026, 12, 24, 17, 30, 0}); // a Thursday
    }

    Runtime game{{}};
    std::vector<ToldEvent> told;
    std::map<std::string, std::map<std::string, std::string>> toldAdvertisers;
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(AnalyticsTest, EachEventSaysWhenItHappened)
{
    SendAllAnalyticsCustomEvent("Keyboard_Init");
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(namesOf(told[0].values),
              (std::vector<std::string>{"Event_Time", "Event_Date", "Event_Day", "Build_Version"}));
    EXPECT_EQ(told[0].values["Event_Time"], 17);
    EXPECT_EQ(told[0].values["Event_Date"], "2026/12/24");
    EXPECT_EQ(told[0].values["Event_Day"], "Thu");
    EXPECT_EQ(toldAdvertisers["keyboard_init"]["Event_Time"], "17");
}

TEST_F(AnalyticsTest, ItSaysHowLongThePlayerHasBeenHere)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const std::pair<Instant, int> cases[] = {{now - 90min, 90}, {now - 20s, 1}, {{}, 0}};
    for (const auto& [created, minutes] : cases)
    {
        user->CreateCharDate = created;
        SendAllAnalyticsCustomEvent("USER_LOGIN_STATUS", UserValues());
        EXPECT_EQ(told.back().values["Duration_Time"], minutes);
    }
    user->CreateCharDate = now - 48h;
    SendAllAnalyticsCustomEvent("USER_LOGIN_STATUS", {});
    EXPECT_EQ(told.back().values["ID_Create_Time"], "2026/12/22 Tuesday 17:30:00");
}

TEST_F(AnalyticsTest, AChangeOfCurrencyTellsTheBalanceThatItsSenderMeans)
{
    user->SetGold(1500, true);
    user->SetCash(20, true);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "합성", 3, 1, 500, true);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].name, "GOLD_SPEND");
    EXPECT_EQ(told[0].values["User_Current_Gold"], 2000);
    EXPECT_EQ(told[0].values["Gold_Spend_Type"], "합성");
    EXPECT_EQ(told[0].values["Gold_Spend_Index"], 3);
    EXPECT_EQ(told[0].values["Gold_Spend_Amount"], 1);
    EXPECT_EQ(told[0].values["Gold_Value"], 500);
    EXPECT_TRUE(toldAdvertisers.contains("gold_spend"));

    SendAnalyticsCustomEventGetCurrency(e_RewardType::Cash, "업적", 0, 0, 5, true);
    EXPECT_EQ(told.back().values["User_Current_Cash"], 15);
    SendAnalyticsCustomEventGetCurrency(e_RewardType::Cash, "업적", 0, 0, 5);
    EXPECT_EQ(told.back().values["User_Current_Cash"], 20);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::CustomMileage, "의상 구입", 0, 0, 5, true);
    EXPECT_EQ(told.back().name, "MILEAGE_SPEND");
    EXPECT_EQ(told.back().values["User_Current_Gold"], 1500);

    told.clear();
    SendAnalyticsCustomEventGetCurrency(e_RewardType::Cash, "업적", 0, 0, 0);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Exp, "업적", 0, 0, 7);
    EXPECT_TRUE(told.empty());
}

TEST_F(AnalyticsTest, APurchaseTellsItsPrice)
{
    game.services.store = std::make_unique<PricedStore>();
    SendAllAnalyticsRevenue("1001", "order 7", e_IAPProductType::PERIOD_PACKAGE, 1001, 3, 1);
    EXPECT_TRUE(told.empty());
    auto& values = toldAdvertisers["af_purchase"];
    EXPECT_EQ(values["af_revenue"], "4.99");
    EXPECT_EQ(values["af_quantity"], "1");
    EXPECT_EQ(values["af_currency"], "USD");
    EXPECT_EQ(values["af_content_type"], "PERIOD_PACKAGE");
    EXPECT_EQ(values["Cash_PRODUCT_Type"], "4");
    EXPECT_FALSE(values.contains("Event_Time"));
}

} // namespace
