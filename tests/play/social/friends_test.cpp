// Friends: made, looked for, given to and visited.
#include "account/auth_manager.h"
#include "core/game_time_manager.h"
#include "server/neighbours.h"
#include "server/social/friends.h"
#include "server/social/likes.h"
#include "social/friends/friend_requests.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_care_photo_script.h"
#include "social/friends/ui_panel_friend_list.h"
#include "tests/account/platforms.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "ui/field_hud.h"

namespace
{

using namespace quillhaven;

// The player's account there, and one friend.
struct Network : TestNetwork
{
    void ask(std::string_view query, std::function<void(std::string)> done) override
    {
        const std::string picture = R"("picture": {"data": {"is_silhouette": true}})";
        if (query.starts_with("/me/friends"))
            done(R"({"data": [{"id": "Facebook-8", "name": "Petra Stone", )" + picture + "}]}");
        else
            done(R"({"id": "Facebook-7", )" + picture + "}");
    }
};

class Friendship : public InTown
{
protected:
    Friendship() // while all is well at Quilla's and at Ambrose's
        : InTown([](Account& account) { account.level = 12; }, *toInstant({2026, 12, 24, 18, 0, 0}))
    {
        openList();
    }

    void comeBack()
    {
        enter();
        openList();
    }

    void openList()
    {
        closeAll();
        tap("Button_Friend");
        player->wait(1);
    }

    void befriend(const std::string& name)
    {
        tap("Recommended");
        tap(name);
        tap("okBtn");
        player->wait(0.5);
    }

    static bool knows(int64_t user) { return SocialManager::Instance()->IsMyFriendByFriendUserID(user); }
    static int64_t points() { return UserDataManager::Instance()->GetSocialPoint(); }
};

TEST_F(Friendship, BeginsWithWhomOneMeetsOrLooksFor)
{
    constexpr int64_t petra = 112;
    show("friends-nobody");
    tap("Recommended");
    show("friends-recommended");
    befriend("Quilla");
    EXPECT_TRUE(knows(quilla));
    EXPECT_FALSE(player->sees("Quilla")) << "she is no stranger any more";

    tap("searchBtn");
    player->wait(0.5);
    show("friends-search");
    tap("input");
    player->type("p");
    tap("UIPanelFriendSearch/body/searchBtn");
    EXPECT_FALSE(player->sees("Petra")) << "one letter is too few";
    tap("input");
    player->type("e");
    tap("UIPanelFriendSearch/body/searchBtn");
    player->waitToSee("Petra");
    player->wait(1);
    show("friends-found");
    tap("addFriendBtn");
    EXPECT_TRUE(knows(petra));
    player->pressBack();
    player->wait(1);
    tap("searchBtn");
    tap("input");
    player->type("sir g");
    tap("UIPanelFriendSearch/body/searchBtn");
    player->waitToSee("Sir Godwin");
    player->pressBack();
    player->wait(1);
    tap("AllFriends");
    EXPECT_TRUE(player->sees("Quilla") && player->sees("Petra"));
    show("friends-two");

    comeBack();
    EXPECT_TRUE(player->sees("Quilla") && player->sees("Petra")) << "the server has forgotten them";
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Friendship, LivesOnSmallGifts)
{
    befriend("Quilla");
    tap("AllFriends");
    const int64_t before = points();
    const int gifts = SocialGiftManager::Instance()->CurGiftCount;
    ASSERT_GT(gifts, 0);
    tap("spGiftBtn");
    show("friends-gift");
    player->wait(2);
    show("friends-given");
    EXPECT_GT(points(), before);
    EXPECT_EQ(SocialGiftManager::Instance()->CurGiftCount, gifts - 1);
    EXPECT_TRUE(player->sees("X" + std::to_string(gifts - 1)));
    EXPECT_FALSE(player->sees("Gift")) << "one a day for each";
    server.change(me, [](const Account& account) { EXPECT_EQ(points(), account.socialPoint); });

    comeBack();
    EXPECT_EQ(SocialGiftManager::Instance()->CurGiftCount, gifts - 1);
    EXPECT_FALSE(player->sees("Gift"));
}

TEST_F(Friendship, HasOneGiftADayAlsoAfterAQuarrel)
{
    befriend("Ambrose");
    tap("AllFriends");
    tap("spGiftBtn");
    player->wait(2);
    tap("delBtn");
    tap("UIPanelHVSpritePopup/okBtn");
    EXPECT_FALSE(player->sees("Ambrose"));
    tap("searchBtn");
    tap("input");
    player->type("ambr");
    tap("UIPanelFriendSearch/body/searchBtn");
    player->waitToSee("Ambrose");
    player->wait(1);
    tap("addFriendBtn");
    player->pressBack();
    player->wait(1);
    tap("AllFriends");
    EXPECT_TRUE(player->sees("Ambrose"));
    EXPECT_FALSE(world().find("spGiftBtn")) << "he has had today's";
}

TEST_F(Friendship, KeepsTheGiftsOfAllDays)
{
    constexpr int64_t ambrose = 102;
    constexpr int days = 3, inEach = 2;
    const int ware = findNeighbour(ambrose, Folder("content/tables"))->wares.front();
    befriend("Ambrose");
    for (int day = 0; day < days; ++day) // he returns each of them on the next one
    {
        tap("AllFriends");
        tap("spGiftBtn");
        player->wait(2);
        setUtcNow(utcNow() + 24h);
        comeBack();
    }
    closeAll();
    player->wait(days + 2);
    const auto gifts = world().find("SocialGiftGroup");
    ASSERT_TRUE(gifts);
    ASSERT_EQ(gifts->childCount(), size_t(days));
    const Purse before = purse();
    for (int opened = 0; opened < days; ++opened)
    {
        const auto pictures = GetFieldHudGroup(e_FieldBalloonGroup::ItemDropHUD)->getBelow<UICarePhotoScript>();
        ASSERT_FALSE(pictures.empty());
        pictures.front()->PhotoClick();
        player->wait(3);
    }
    EXPECT_EQ(purse(), before + (Purse{.materials = {{ware, days * inEach}}}));
    expectAgreement();
}

TEST_F(Friendship, HasAnOpenDoorAlsoAfterMidnight)
{
    closeAll();
    SocialGiftManager::Instance()->ResetGiftTime = GameTimeManager::Instance()->g_ServerTime; // the game ran on
    tap("Button_Friend");
    player->wait(2);
    EXPECT_TRUE(IsOpen(e_UiPanel_FriendList));
    EXPECT_GT(SocialGiftManager::Instance()->ResetGiftTime, GameTimeManager::Instance()->g_ServerTime);
}

TEST_F(Friendship, LeadsToTheirTowns)
{
    constexpr int64_t ambrose = 102;
    befriend("Ambrose");
    tap("AllFriends");
    tap("Ambrose");
    player->waitUntil(isTownPlayed, 30, "his town");
    player->wait(2);
    EXPECT_TRUE(IsFriendTown());
    EXPECT_FALSE(IsOpen(e_UiPanel_FriendList));
    listen(); // he lacks something
    EXPECT_TRUE(player->sees("Ambrose"));
    tap("likeButton");
    show("friends-visit");
    server.change(ambrose, [&](Account& host) { EXPECT_TRUE(host.part<Likes>().from.contains(me)); });

    tap("Button_Friend");
    player->wait(1);
    EXPECT_TRUE(player->sees("You are here"));
    tap("Ambrose");
    EXPECT_TRUE(IsOpen(e_UiPanel_FriendList)) << "the player is there already";
    closeAll();
    comeHome(*player);
    EXPECT_TRUE(IsOwnTown());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Friendship, CountsVisitsThatBeginHere)
{
    constexpr int threeVisits = 804;
    befriend("Ambrose");
    closeAll();
    takeOn(threeVisits);
    visitTown(*player, {.friendUserId = quilla}); // as from a guest book
    comeHome(*player);
    EXPECT_EQ(doneFor(threeVisits), 0);
    player->wait(3);
    openList();
    tap("AllFriends");
    tap("Ambrose");
    player->waitUntil(isTownPlayed, 30, "his town");
    player->wait(2);
    listen();
    comeHome(*player);
    EXPECT_EQ(doneFor(threeVisits), 1);
    enter();
    EXPECT_EQ(doneFor(threeVisits), 1) << "the server knows no other visits";
}

TEST_F(Friendship, RecommendsPeopleAtEachOpening)
{
    const auto isMarked = [] { return bool(world().find("nominationAlramDot")); };
    EXPECT_TRUE(isMarked());
    tap("Recommended");
    EXPECT_FALSE(isMarked());
    tap("AllFriends");
    EXPECT_FALSE(isMarked()) << "the player has seen them";
    openList();
    EXPECT_TRUE(isMarked());
}

TEST_F(Friendship, CallsForAVisit)
{
    changeAccount([](Account& account) { account.part<Friends>().added = {100, 101, 102, 103, 104}; });
    enter();
    closeAll();
    player->waitToSee("Your friends could use a hand!");
    player->wait(1);
    show("friends-notice");
    tap("alramGroup");
    player->wait(1);
    show("friends-five");
    tap("InNeed");
    show("friends-in-need");
    EXPECT_TRUE(player->sees("Visit"));
    closeAll();
    player->wait(10);
    EXPECT_FALSE(player->sees("Your friends could use a hand!"));
    EXPECT_TRUE(world().find("alramDot")) << "they still could";
}

TEST_F(Friendship, KnowsAtOnceWhoseNightIsBad)
{
    for (int64_t who = 101; who <= 105; ++who) // of five towns, one
        ASSERT_TRUE(Befriend({.friendUserId = who}, 0));
    player->wait(1);
    const auto isHaunted = [](const auto& known) { return known.second.burstType == 1; };
    EXPECT_EQ(std::ranges::count_if(SocialManager::Instance()->myFriendsTable, isHaunted), 1);
}

TEST_F(Friendship, ComesAlongFromASocialNetwork)
{
    constexpr int64_t petra = 112;
    closeAll();
    server.change(petra, [](Account& account) { account.platforms["0"] = "Facebook-8"; });
    useTestPlatforms().users["Facebook"] = "Facebook-7";
    services().socialNetwork = std::make_unique<Network>();
    AuthManager::Instance()->GetFacebookFriends();
    player->wait(1);
    setUtcNow(utcNow() + 2min); // the list is asked for again
    tap("Button_Friend");
    player->wait(1);
    EXPECT_TRUE(player->sees("Petra Stone"));
    const s_FriendData* known = SocialManager::Instance()->myFriendsTable.find(petra);
    ASSERT_TRUE(known);
    EXPECT_EQ(known->friendSocialType, 1);
    EXPECT_EQ(known->socialPlatformID, "Facebook-8");
    show("friends-network");
}

TEST_F(Friendship, IsToldAnewEachDay)
{
    befriend("Quilla");
    tap("AllFriends");
    setUtcNow(utcNow() + 24h);
    player->wait(3);
    EXPECT_FALSE(IsOpen(e_UiPanel_FriendList)) << "the gifts of the day before are over";
    tap("Button_Friend");
    player->wait(1);
    EXPECT_TRUE(player->sees("Quilla"));
}

TEST_F(Friendship, GivesPlayersAFaceWhereverTheyAreSeen)
{
    constexpr int64_t somebody = 5000, stranger = 5001;
    constexpr int hen = 3;
    SocialManager::Instance()->AddFriend({.friendUserId = somebody, .profileIndex = hen});
    const TexturePtr face = GetProfileTexture(somebody, {}, "0");
    EXPECT_EQ(face, GetProfileTexture(hen, somebody));
    const TexturePtr nobody = GetProfileTexture(stranger, {}, "0");
    EXPECT_NE(face, nobody);
    for (const int unchosen : {1, 2})
    {
        SocialManager::Instance()->AddFriend({.friendUserId = somebody, .profileIndex = unchosen});
        EXPECT_EQ(GetProfileTexture(somebody, {}, "0"), nobody);
        EXPECT_EQ(GetProfileTexture(unchosen, somebody), nobody);
    }
}

} // namespace
