#include "services/offerwall.h"

#include "account/auth_manager.h"
#include "engine/services.h"
#include "tests/engine/ui/touch_screen.h"
#include "tests/user/asked_server.h"

namespace
{

using namespace quillhaven;

struct TestOfferwall : Offerwall
{
    bool isConnected = false;
    std::set<std::string, std::less<>> offers;
    std::vector<std::string> done;

    bool connected() const override { return isConnected; }
    bool ready(std::string_view place) const override { return offers.contains(place); }
    void load(std::string_view place) override { done.push_back("load " + std::string(place)); }
    void show(std::string_view place) override { done.push_back("show " + std::string(place)); }
    void askBalance() override { done.push_back("balance"); }
    void spend(int amount) override { done.push_back("spend " + std::to_string(amount)); }
    void completeRequest(std::string_view place) override { done.push_back("complete " + std::string(place)); }
};

class OfferwallTest : public TouchScreen
{
protected:
    OfferwallTest()
    {
        auto made = std::make_unique<TestOfferwall>();
        partner = made.get();
        services().offerwall = std::move(made);
        AuthManager::Instance()->StartPreLoadPlacement();
    }

    std::vector<std::string> after(double seconds)
    {
        player.wait(seconds);
        return std::exchange(partner->done, {});
    }

    using Done = std::vector<std::string>;
    AskedServer server;
    TestOfferwall* partner;
};

TEST_F(OfferwallTest, LoadsItsPlacesOnceItIsConnected)
{
    EXPECT_EQ(after(5), Done());
    partner->isConnected = true;
    EXPECT_EQ(after(0.1), (Done{"load OfferWall", "load loading_finish1", "load loading_finish2",
                                "load loading_finish3", "load loading_finish4", "load loading_finish5"}));
}

TEST_F(OfferwallTest, ShowsOneOfferAfterTheOther)
{
    partner->isConnected = true;
    AuthManager::Instance()->ShowPlacement("loading_finish1");
    after(3);
    partner->offers = {"loading_finish1", "loading_finish2", "loading_finish4", "loading_finish5"};
    EXPECT_EQ(after(0.1), Done{"show loading_finish1"});
    partner->offers.erase("loading_finish2");
    const std::pair<const char*, Done> closed[] = {{"loading_finish1", {"show loading_finish4"}},
                                                   {"loading_finish4", {"show loading_finish5"}},
                                                   {"loading_finish5", {}},
                                                   {"elsewhere", {}}};
    for (const auto& [place, next] : closed)
    {
        partner->onClosed(place);
        EXPECT_EQ(after(0.1), next) << place;
    }
}

TEST_F(OfferwallTest, AsksForWhatWasEarnedAndSpendsIt)
{
    partner->isConnected = true;
    partner->offers = {"OfferWall"};
    after(0.1);
    partner->onClosed("OfferWall");
    EXPECT_EQ(after(3.4), Done());
    EXPECT_EQ(after(0.2), Done{"balance"});
    EXPECT_EQ(after(0.5), Done{"balance"});
    EXPECT_EQ(after(5), Done());

    server.asked();
    partner->onEarned("acorns", 30);
    partner->onRewardRequest("OfferWall");
    EXPECT_EQ(after(0.1), (Done{"spend 30", "complete OfferWall"}));
    const auto asked = server.asked();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].find("offerwallreward [\"0\",\"30\""), 0u) << asked[0];
}

} // namespace
