// Two players, each with a game of their own, at one server.
#include "production/storehouse/material_stock.h"
#include "server/social/care.h"
#include "server/social/guest_book.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_manager.h"
#include "social/market/market_requests.h"
#include "tests/play/among_neighbours.h"
#include "tests/play/second_game.h"

namespace
{

using namespace quillhaven;

constexpr auto hostsName = "HOST";

class Host : private OneEvening, public AmongNeighbours // something has befallen the host's town
{
};

class Guest : private AtTheHostsServer, public AmongNeighbours
{
};

// A part of the next test, which starts it.
TEST_F(Guest, DISABLED_BuysWritesAndHelps)
{
    const int64_t host = std::atoll(std::getenv(hostsName));
    openMarket();
    const auto& shops = GetMarketMapDataByMapIndex(1).shopList;
    const auto stall = std::ranges::find_if(shops, [=](const auto& shop) { return shop.userGameId == host; });
    ASSERT_NE(stall, shops.end());
    openStall(int(stall - shops.begin()));
    const int64_t before = gold();
    const int had = MaterialInvenCountByIndex(wheat);
    touchSlot(1, "buyBtn");
    touchSlot(1, "buyBtn");
    player->waitUntil([=] { return MaterialInvenCountByIndex(wheat) == had + 5; });
    EXPECT_EQ(gold(), before - 20);
    closeAll();

    ASSERT_TRUE(Befriend({.friendUserId = host}, 0));
    player->wait(1);
    visitTown(*player, *SocialManager::Instance()->myFriendsTable.find(host));
    player->wait(2);
    ASSERT_FALSE(struck().empty());
    care();
    player->waitUntil([] { return IsOpen(e_UiPanel_PopupReward); }, 10, "the reward");
    closeAll();
    tap("guestBookButton");
    player->wait(1);
    tap("commentInput");
    player->type("I was here");
    player->tap("writeBtn");
    player->waitToSee("Just now");
    closeAll();
    comeHome(*player);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Host, PlaysOnWhileAGuestBuysWritesAndHelps)
{
    changeAccount([](Account& account) {
        account.level = 12;
        account.materials = {{wheat, 20}};
        account.hasChosenNickname = account.hasChosenPicture = true;
        account.town.units[9100] = {.guid = 9100, .kind = marketBuilding, .x = 24, .z = 38};
        enlargeStorehouse(account);
    });
    enter();
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    putUpWheat(1);
    closeAll();

    setenv(hostsName, std::to_string(me).c_str(), 1);
    playBeside(server, "Guest.*", [this] {
        openMarket();
        openStall(1);
        closeAll();
    });

    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    EXPECT_EQ(slot(1)->marketMapWareData.wareType, WareSold);
    const int64_t before = gold();
    touchSlot(1);
    player->wait(1);
    EXPECT_GE(gold(), before + 20);
    expectAgreement();
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<Care>().traces.size(), 1u);
        EXPECT_EQ(account.part<GuestBook>().pages.rbegin()->second.note.text, "I was here");
    });
}

} // namespace
