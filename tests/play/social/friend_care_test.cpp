// Help in a friend's town, and what friends leave in the player's own.
// PICTURES=/tmp ./test FriendCare keeps pictures there.
#include "adventures/night_action/night_action_char_script.h"
#include "rewards/panel_reward_script.h"
#include "server/neighbours.h"
#include "server/social/care.h"
#include "server/social/friends.h"
#include "server/social/gifts.h"
#include "server/social/likes.h"
#include "shops/orders/order_boards.h"
#include "social/friends/care_requests.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_popup_help.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/bad_day.h"
#include "tests/play/told_events.h"
#include "tests/play/videos.h"
#include "town/scenes/field_touch_object.h"

namespace
{

using namespace quillhaven;

class FriendCare : public AmongNeighbours
{
protected:
    // As the list of friends has told, and the game knows it from there.
    void visit(int64_t host, const CareVisit& trouble)
    {
        server.change(me, [&](Account& account) { account.part<Care>().visits[host] = trouble; });
        visitTown(*player, {.friendUserId = host,
                            .careIndex = trouble.care,
                            .careType = trouble.byDay().state,
                            .burstIndex = trouble.night,
                            .burstType = trouble.atNight().state});
    }
};

TEST_F(FriendCare, PaysForEachWorkshopAndReturnsAnotherDay)
{
    const int64_t before = gold(), pointsBefore = points();
    const ToldEvents& told = hearEvents();
    visit(quilla, {.care = fire, .struck = 3, .cared = 1});
    player->wait(2);
    show("care_1_fire");
    EXPECT_EQ(struck().size(), 2u);
    EXPECT_EQ(pictures().size(), 1u);
    care();
    player->waitUntil([] { return IsOpen(e_UiPanel_PopupReward); }, 10, "the reward");
    player->wait(1);
    show("care_3_reward");
    tap("okButton");
    player->wait(2);
    show("care_4_done");
    EXPECT_EQ(gold(), before + 2 * 5 + 30);
    EXPECT_EQ(points(), pointsBefore + 2);
    EXPECT_EQ(told.valueOf("GOLD_GET", "Gold_Value"), 5);
    comeHome(*player);
    expectAgreement();
    EXPECT_TRUE(pictures().empty()) << "nobody has come yet";

    setUtcNow(utcNow() + 24h);
    enter();
    player->wait(2);
    show("care_5_home");
    const int64_t now = gold();
    ASSERT_EQ(pictures().size(), 1u);
    const auto workshop = pictures().front()->Shown()->object().getAbove<FieldUnitObject>()->fieldUnit;
    town()->ChangeTownSkin({workshop->unit_index}, 0, false);
    player->wait(0.5);
    show("care_5_behind_its_curtain");
    ASSERT_EQ(pictures().size(), 1u) << "it hangs over the new look, too";
    pictures().front()->PhotoClick();
    setUtcNow(utcNow() + 3s);
    player->wait(1);
    EXPECT_EQ(gold(), now);
    pictures().front()->PhotoClick();
    pictures().front()->PhotoClick();
    player->wait(1);
    show("care_6_thanks");
    player->wait(2);
    EXPECT_EQ(gold(), now + 20);
    EXPECT_TRUE(pictures().empty());
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(FriendCare, BringsNothingOnceTheTroubleIsOver)
{
    visit(quilla, {.care = fire, .struck = 1});
    player->wait(1);
    server.change(me, [](Account& account) { account.part<Care>().visits[quilla] = {}; });
    care();
    EXPECT_TRUE(player->sees("That has just ended"));
    player->wait(3);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupReward));
    closeAll();
    comeHome(*player);
    expectAgreement();
}

TEST_F(FriendCare, LooksDifferentInRainAndStorm)
{
    visit(dilly, {.care = rain, .struck = 4});
    player->wait(3);
    show("care_rain");
    touch(struck().front()->object());
    player->wait(1.5);
    show("care_rain_mended");
    visit(linden, {.care = storm, .struck = 5});
    player->wait(3);
    show("care_storm");
    touch(struck().front()->object());
    player->wait(1.5);
    show("care_storm_swept");
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(FriendCare, IsPaidTwiceForAVideo)
{
    bringVideos(*player);
    server.change(me, [](Account& account) { account.level = Care::videosLevel; });
    enter();
    bringVideos(*player);
    SocialManager::Instance()->AdView_CareCount = 1;
    const int64_t before = gold();
    visit(quilla, {.care = fire, .struck = 3, .cared = 2});
    player->wait(1);
    care();
    player->waitToSee("Double it!", 10);
    tap("adButton");
    player->wait(3);
    EXPECT_EQ(gold(), before + 5 + 2 * 30);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupReward));
    comeHome(*player);
    expectAgreement();
}

// The next one takes the place of a picture that was touched.
TEST_F(FriendCare, ShowsAllWhoWereHere)
{
    changeAccount([](Account& account) {
        const auto isWorkshop = [](const auto& unit) {
            return IsFactory(_fieldUnit_DB.find(unit.second.kind).unit_type);
        };
        std::erase_if(account.town.units,
                      [&, workshops = 0](const auto& unit) mutable { return isWorkshop(unit) && ++workshops > 2; });
        const auto site = std::ranges::find_if(account.town.units, isWorkshop); // where there is nothing to help with
        site->second.built = toText(utcNow() + 1h);
        Care& care = account.part<Care>();
        for (const Trace& trace : {Trace{quilla, false}, {quilla, false}, {dilly, true}}) // she came on two days
            care.leaveTrace(trace);
    });
    enter();
    player->wait(3);
    show("home_guests");
    const int64_t before = gold();
    for (int left = 3; left > 0; --left)
    {
        ASSERT_EQ(pictures().size(), size_t(std::min(left, 2)));
        pictures().front()->PhotoClick();
        player->wait(1);
    }
    player->wait(2);
    EXPECT_EQ(gold(), before + 3 * 20);
    EXPECT_TRUE(pictures().empty());
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// Wherever somebody has built
TEST_F(FriendCare, GiftsStandInTheTown)
{
    constexpr int bench = 71;
    changeAccount([](Account& account) {
        account.part<Gifts>().waiting = {quilla, linden, dilly, 115};
        for (const s_SocialGiftItem& place : socialGiftTypeDB)
        {
            const int64_t guid = 9100 + place.index;
            account.town.units[guid] = {
                .guid = guid, .kind = bench, .x = int(place.position.x), .z = int(-place.position.z)};
        }
    });
    enter();
    player->wait(6);
    const auto gifts = world().find("SocialGiftGroup");
    ASSERT_TRUE(gifts);
    ASSERT_EQ(gifts->childCount(), 4u);
    for (const auto& gift : gifts->children())
    {
        lookAt(cellUnder(gift->worldPosition()));
        player->wait(0.5);
        show("gift_" + gift->name);
    }
    touch(*gifts->child(size_t(0)), {0.5f, 0.3f, -0.5f});
    player->wait(1);
    show("gift_opened");
    pictures().back()->PhotoClick();
    player->wait(4);
    EXPECT_EQ(gifts->childCount(), 2u);
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// What comes while the player is at home waits until the town is loaded again.
TEST_F(FriendCare, ComesWithTheTown)
{
    const auto gifts = [] {
        const auto all = world().find("SocialGiftGroup");
        return all ? all->childCount() : 0;
    };
    changeAccount([](Account& account) {
        account.level = 12;
        account.part<Care>().day = account.part<Gifts>().received = nextMidnight(); // nobody comes by chance
    });
    enter();
    player->wait(3);
    server.change(me, [](Account& account) {
        account.part<Gifts>().waiting.push_back(quilla);
        account.part<Care>().leaveTrace({quilla, false});
    });
    tap("Button_Friend");
    player->wait(3);
    closeAll();
    EXPECT_EQ(gifts(), 0u);
    enter();
    player->wait(3);
    EXPECT_EQ(gifts(), 1u);
    EXPECT_EQ(pictures().size(), 2u) << "hers, over a workshop and over the gift";
}

TEST_F(FriendCare, MonstersOfTheNightWaitThere)
{
    constexpr int firstNight = 1;
    visit(quilla, {.night = firstNight, .monsters = 3, .drivenOff = 2});
    const int64_t before = points();
    const auto monsters = [] { return world().find("NightCharGroup")->getBelow<NightActionCharScript>(); };
    player->waitUntil([&] { return monsters().size() == 1; }, 15, "a monster");
    player->wait(1.5);
    show("night_troll");
    touch(monsters().front()->object(), {0, 0.4f, 0});
    player->wait(6);
    EXPECT_EQ(points(), before + 1);
    player->waitUntil([] { return bool(world().find("actionBtn")); }, 10, "the host");
    comeHome(*player);
    expectAgreement();
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(FriendCare, AHeartIsCountedAndRemembered)
{
    const auto hearts = [] { return world().find("likeCountLabel")->get<Label>()->text; };
    for (const bool isNew : {true, false})
    {
        visitTown(*player, linden);
        EXPECT_EQ(bool(world().find("likeButton")), isNew);
        if (isNew)
        {
            DBSend_GetFriendInfo(quilla, 0, 0); // looking somebody up changes nothing here
            player->wait(0.5);
            tap("likeButton");
        }
        player->waitUntil([&] { return hearts() == "1"; }, 5, "the heart");
        show("heart");
        comeHome(*player);
    }
    server.change(linden, [this](Account& host) { EXPECT_TRUE(host.part<Likes>().from.contains(me)); });
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(FriendCare, AHeartMakesNobodysDayWhoHasMovedAway)
{
    visitTown(*player, linden);
    server.change(linden, [](Account& host) { host = {.guid = host.guid, .isWithdrawn = true}; });
    tap("likeButton");
    player->waitToSee("They have moved away");
    EXPECT_FALSE(player->sees("day!"));
    EXPECT_FALSE(world().find("likedMark"));
}

TEST_F(FriendCare, HelpersWithAnOrderCanBecomeFriends)
{
    constexpr int firstElephant = 301;
    auto& helpers = My<OrderBoards>().elephantHelpFriendInfoList;
    helpers = {{"0", "Quilla", 32, quilla, firstElephant}, {"0", "Linden", 18, linden, firstElephant}};
    OpenScreen<UIPopupHelp>()->UIPopupHelpStart(helpers);
    player->wait(1);
    show("helpers");
    tap("Left/addFriendBtn");
    show("helpers_ask");
    tap("UIPanelHVSpritePopup/okBtn");
    player->wait(0.5);
    EXPECT_FALSE(player->sees("The server couldn't do that."));
    EXPECT_TRUE(SocialManager::Instance()->IsMyFriendByFriendUserID(quilla));
    EXPECT_FALSE(world().find("Left")->child("addFriendBtn")->active());
    tap("body/okBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_HelpPopup));
    EXPECT_TRUE(helpers.empty());
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// --- Whatever may happen to a request

class FriendCareOnABadDay : public OnABadDay<FriendCare>
{
protected:
    // What leads to a request of that mode.
    std::function<void()> prepare()
    {
        const std::string& mode = day.mode;
        if (mode == "carecnt")
        {
            visit(quilla, {.care = storm, .struck = 5, .cared = 4}); // its last reward is a thing
            player->wait(1);
            return [this] { care(); };
        }
        changeAccount([](Account& account) {
            account.part<Friends>().added = {quilla};
            account.part<Care>().traces = {{quilla, false}};
            account.part<Care>().helpers = {quilla};
            account.part<Care>().visits[quilla] = {.day = nextMidnight(), .monsters = 3};
            account.part<Gifts>().waiting = {quilla};
            account.part<Care>().day = account.part<Gifts>().received = nextMidnight(); // nobody else comes
        });
        enter();
        player->wait(2);
        if (mode == "unexpectcnt")
            return [] { DBSend_FriendUnexpectCnt(quilla, 1); };
        if (mode == "helpreturnpost")
            return [] { DBSend_HelpReturnPost(quilla); };
        if (mode == "spgift")
            return [] { DBSend_SendSocialGift(quilla); };
        return [this, isGift = mode == "spgiftget"] {
            for (const auto& picture : pictures())
                if (bool(picture->Shown()->object().getAbove<FieldTouchObject>()) == isGift)
                    picture->PhotoClick();
        };
    }
};

TEST_P(FriendCareOnABadDay, BringsWhatItBringsOnce)
{
    constexpr int milk = 102;
    const int quillasOwn = findNeighbour(quilla, Folder("content/tables"))->wares.front();
    struct Gains
    {
        Purse purse;
        int points = 0;
    };
    const std::map<std::string, Gains> gains{
        {"carecnt", {{.gold = 5, .materials = {{milk, 1}}}, 1}},
        {"unexpectcnt", {{}, 1}},
        {"mycarereward", {{.gold = 20}}},
        {"helpreturnpost", {{}, 2}},
        {"spgift", {{}, 1}},
        {"spgiftget", {{.materials = {{quillasOwn, 2}}}}},
    };
    const auto act = prepare();
    const Gains& gained = gains.at(day.mode);
    const Purse before = purse();
    const int64_t pointsBefore = points();
    spoil([&] {
        act();
        player->wait(1);
    });
    enter();
    expectAgreement();
    expectAllOrNothing(before, before + gained.purse);
    if (points() != pointsBefore)
        EXPECT_EQ(points(), pointsBefore + gained.points);
}

INSTANTIATE_TEST_SUITE_P(Asking, FriendCareOnABadDay,
                         badDaysOf("carecnt", "unexpectcnt", "mycarereward", "helpreturnpost", "spgift", "spgiftget"));

} // namespace
