// People who live in the town: they ask for goods, bring some, and rise as they are served.
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/material_tables.h"
#include "quests/levels/level_requests.h"
#include "server/coupons.h"
#include "server/town/residents.h"
#include "tests/play/bad_day.h"
#include "tests/play/told_events.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/vip_controller.h"

namespace
{

using namespace quillhaven;

class Residents : public InTown
{
protected:
    static constexpr int postwoman = 4;

    Residents() { letPeopleOut(); }

    static const s_VipData& posy() { return CitizenManager::Instance()->GetVipDataByIndex(postwoman); }
    static Ref<VipController> figure()
    {
        const auto figures = CitizenManager::Instance()->GetVipGroup()->getBelow<VipController>(true);
        return figures.empty() ? nullptr : figures.front();
    }

    void waitForWish()
    {
        player->waitUntil([] { return posy().vipAskData.state == RequestState::Open; }, 60, "a request");
        player->wait(1);
    }
};

TEST_F(Residents, AskForGoodsAndPayForThem)
{
    ASSERT_TRUE(figure());
    const vec3 start = figure()->object().position();
    waitForWish();
    EXPECT_NE(figure()->object().position(), start);
    const s_VipAskData request = posy().vipAskData;
    InsertMaterialInven(request.mtrl, request.amount, false);
    const int held = MaterialInvenCountByIndex(request.mtrl);
    const int64_t before = gold();
    const ToldEvents& told = hearEvents();
    figure()->TouchOnCitizen();
    player->wait(0.5);
    show("resident-help");
    EXPECT_GT(world().find("count_1")->get<Label>()->effectColor.a, 0) << "white on white can't be read";
    tap("helpButton");
    player->wait(3);
    EXPECT_EQ(told.valueOf("FIELDCHAR_REQUEST_STATS", "User_Current_Gold"), before);
    show("resident-pays");
    EXPECT_EQ(gold(), before + request.gold);
    EXPECT_EQ(MaterialInvenCountByIndex(request.mtrl), held - request.amount);
    EXPECT_EQ(posy().vip_get_count, 1);
    enter();
    EXPECT_EQ(posy().vip_get_count, 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Residents, StandStillForThePointer)
{
    const auto place = [] { return figure()->object().position(); };
    const auto isWalking = [&] {
        const vec3 before = place();
        player->wait(0.1);
        return place() != before;
    };
    player->waitUntil(isWalking, 60, "a walk");
    const vec2 seen = mainCamera()->worldToScreen(figure()->object().worldPosition() + vec3(0, 0.4f, 0));
    player->game.input.move(leftButton, seen + vec2(15, 0));
    player->wait(0.1);
    const vec3 before = place();
    player->wait(2);
    EXPECT_EQ(place(), before);
    player->game.input.move(leftButton, {5, 5});
    player->wait(0.1);
    EXPECT_TRUE(isWalking());
}

// Somebody opens their laptop after days: a new season asks who lives here, just as a wish has had its time.
TEST_F(Residents, RestBeforeTheyWishAgainWhateverIsAskedMeanwhile)
{
    waitForWish();
    server.faults.play(silence, "mypeople");
    DBSend_MyPeople();
    setUtcNow(posy().vipAskData.ask_time + std::chrono::hours(50));
    player->wait(2);
    server.faults.end();
    player->wait(60);
    EXPECT_NE(posy().vipAskData.state, RequestState::Open);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Invited, they come at once; served well, they rise; and they may rest.
TEST_F(Residents, AreInvitedRaisedAndLetGoToRest)
{
    constexpr int gardener = 1;
    const auto mina = []() -> const s_VipData& { return CitizenManager::Instance()->GetVipDataByIndex(gardener); };
    const auto openProfile = [this] {
        tap("MenuOpen/Build");
        tap("Visitors and looks");
        tap("vipCitizenToggle");
        show("residents-shop");
        tap("Mina the gardener");
    };
    server.welcomeDevelopers(true);
    DBSend_Get_UserTestLevelUp(8);
    player->wait(1);
    enter();
    openProfile();
    show("resident-offer");
    const int64_t before = gold();
    const ToldEvents& told = hearEvents();
    tap("buttons/buyBtn");
    tap("buttons/buyOkBtn");
    player->wait(3);
    EXPECT_EQ(told.valueOf("FIELDCHAR_BUY_STATS", "User_Current_Gold"), before - 200);
    show("resident-arrives");
    EXPECT_EQ(gold(), before - 200);
    EXPECT_EQ(mina().vip_inven_type, OnField);
    EXPECT_TRUE(mina().is_Create);

    const int64_t id = mina().vip_guid;
    changeAccount([id](Account& account) { account.part<quillhaven::Residents>().byId[id].served = 3; });
    enter();
    openProfile();
    show("resident-can-rise");
    tap("buttons/upgradeBtn");
    show("resident-rises");
    tap("upgradePriceLabel");
    player->wait(2);
    show("resident-risen");
    EXPECT_EQ(mina().vip_grade, 2);
    EXPECT_EQ(gold(), before - 200 - 100);
    tap("buttons/restBtn");
    player->wait(1);
    EXPECT_EQ(mina().vip_inven_type, Resting);
    enter();
    EXPECT_EQ(mina().vip_grade, 2);
    EXPECT_EQ(mina().vip_inven_type, Resting);
    EXPECT_EQ(gold(), before - 200 - 100);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Residents, WaitWhileTheTownIsFull)
{
    constexpr int gardener = 1, baker = 2;
    const auto placeOf = [](int kind) { return CitizenManager::Instance()->GetVipDataByIndex(kind).vip_inven_type; };
    const auto openProfile = [this](const char* name) {
        tap("MenuOpen/Build");
        tap("Visitors and looks");
        tap("vipCitizenToggle");
        tap(name);
    };
    server.welcomeDevelopers(true);
    DBSend_Get_UserTestLevelUp(5);
    player->wait(1);
    enter();
    for (const char* name : {"Mina the gardener", "Bruno the baker"})
    {
        openProfile(name);
        tap("buttons/buyBtn");
        tap("buttons/buyOkBtn");
        show("residents-full");
        player->wait(2);
    }
    EXPECT_EQ(placeOf(gardener), OnField);
    EXPECT_EQ(placeOf(baker), InInventory);
    tap("Bruno the baker");
    tap("buttons/okBtn");
    show("resident-waits");
    EXPECT_EQ(placeOf(baker), InInventory);
    player->pressBack();
    player->wait(0.5);
    tap("Mina the gardener");
    tap("buttons/restBtn");
    player->wait(1);
    tap("Bruno the baker");
    tap("buttons/okBtn");
    player->wait(1);
    EXPECT_EQ(placeOf(gardener), Resting);
    EXPECT_EQ(placeOf(baker), OnField);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

using ResidentsOnABadDay = OnABadDay<Residents>;

// However the server answers and whenever the game ends: goods are given and paid for once, on both sides.
TEST_P(ResidentsOnABadDay, PayOnce)
{
    waitForWish();
    const s_VipAskData request = posy().vipAskData;
    const int held = MaterialInvenCountByIndex(request.mtrl);
    const int64_t before = gold();
    spoil([this] {
        figure()->TouchOnCitizen();
        player->wait(0.5);
        player->tap("helpButton");
        player->wait(1);
    });
    enter();
    const int served = posy().vip_get_count;
    EXPECT_LE(served, 1);
    EXPECT_EQ(gold(), before + served * request.gold);
    EXPECT_EQ(MaterialInvenCountByIndex(request.mtrl), held - served * request.amount);
}

INSTANTIATE_TEST_SUITE_P(Asking, ResidentsOnABadDay, badDaysOf("mtrlpeoplereward"));

// Who makes something brings it after a while.
TEST_F(Residents, BringWhatTheyHaveMade)
{
    constexpr int wheat = 1;
    changeAccount([](Account& account) {
        Resident& posy = account.part<quillhaven::Residents>().byId.begin()->second;
        posy.taskDone = "";
        posy.rested = toText(utcNow() + 1h, "yyyyMMddHHmmss");
    });
    enter();
    const int held = MaterialInvenCountByIndex(wheat);
    player->waitUntil([] { return figure()->IsEmoticon(); }, 60, "a present");
    show("resident-present");
    figure()->TouchOnCitizen();
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 1);
    EXPECT_GT(posy().mtrlMakeTime, utcNow());
    enter();
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Residents, LeaveTheirPresentWhenTheyGoToRest)
{
    constexpr int wheat = 1;
    changeAccount([](Account& account) { account.part<quillhaven::Residents>().byId.begin()->second.taskDone = ""; });
    enter();
    const int held = MaterialInvenCountByIndex(wheat);
    server.faults.play(silence, "peopletimetask");
    DBSend_PeopleTimeTask(posy().vip_guid);
    DBSend_UpdatePeople(posy().vip_guid, Resting);
    player->waitUntil([] { return !figure(); }, 10, "their leave");
    server.faults.end();
    player->wait(1);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 1);
}

TEST_F(Residents, TakeGoodsThatAreBoughtOnTheSpot)
{
    changeAccount([](Account& account) { account.materials.clear(); });
    enter();
    waitForWish();
    const s_VipAskData request = posy().vipAskData;
    const int price = request.amount * materialAllData.find(request.mtrl).cash;
    const int64_t before = gold(), cash = UserDataManager::Instance()->GetCash();
    figure()->TouchOnCitizen();
    player->wait(0.5);
    tap("helpButton");
    show("resident-buys");
    tap("okBtn");
    player->wait(3);
    const auto expectPaid = [&] {
        EXPECT_EQ(gold(), before + request.gold);
        EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash - price);
        EXPECT_EQ(MaterialInvenCountByIndex(request.mtrl), 0);
    };
    expectPaid();
    enter();
    expectPaid();
}

TEST_F(Residents, LeaveGoodsToThePlayerThatWereBoughtTooLate)
{
    changeAccount([](Account& account) { account.materials.clear(); });
    enter();
    waitForWish();
    const s_VipAskData request = posy().vipAskData;
    const int64_t before = gold();
    figure()->TouchOnCitizen();
    player->wait(0.5);
    tap("helpButton");
    setUtcNow(utcNow() + 31min);
    player->wait(2);
    EXPECT_FALSE(IsOpen(e_UiPanel_VipCharHelp));
    tap("okBtn");
    player->wait(2);
    const auto expectKept = [&] {
        EXPECT_EQ(MaterialInvenCountByIndex(request.mtrl), request.amount);
        EXPECT_EQ(gold(), before);
    };
    expectKept();
    enter();
    expectKept();
}

TEST_F(Residents, TakeGoodsThatACouponBrings)
{
    changeAccount([](Account& account) {
        account.part<Coupons>().held = {{Coupons::ForGoods, 2}, {Coupons::ForResidents, 1}};
    });
    enter();
    waitForWish();
    const s_VipAskData request = posy().vipAskData;
    const int held = MaterialInvenCountByIndex(request.mtrl);
    const int64_t before = gold();
    figure()->TouchOnCitizen();
    player->wait(0.5);
    show("resident-coupon");
    tap("couponButton_2");
    EXPECT_TRUE(player->sees("Use a basket?"));
    EXPECT_EQ(gold(), before) << "it asks first";
    tap("couponButton_2");
    player->wait(3);
    const auto expectPaid = [&] {
        EXPECT_EQ(gold(), before + request.gold);
        EXPECT_EQ(MaterialInvenCountByIndex(request.mtrl), held);
        EXPECT_EQ(UserDataManager::Instance()->GetAvailableCoupon(eCouponItem::CITIZEN_MTRL).couponAmount, 0);
    };
    expectPaid();
    enter();
    expectPaid();
}

} // namespace
