// One day among neighbours, from the mail in the morning to a trade at night.
// PICTURES=/tmp ./test GoodNeighbour keeps pictures there.
#include "production/storehouse/material_stock.h"
#include "server/social/care.h"
#include "server/social/gifts.h"
#include "server/social/likes.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/town_shop/town_shop.h"
#include "tests/play/among_neighbours.h"

namespace
{

using namespace quillhaven;

constexpr int64_t ambrose = 102, petra = 112;

class GoodNeighbour : public AmongNeighbours
{
protected:
    GoodNeighbour()
        : AmongNeighbours(
              [](Account& account) {
                  account.level = 12;
                  account.gold = 5000;
                  account.cash = 500;
                  account.hasChosenNickname = account.hasChosenPicture = true;
                  account.materials = {{wheat, 40}};
                  enlargeStorehouse(account);
                  account.town.units[9100] = {.guid = 9100, .kind = marketBuilding, .x = 24, .z = 38};
                  account.town.units[9101] = {.guid = 9101, .kind = townShop, .x = 13, .z = 45};
                  account.town.units[9102] = {.guid = 9102, .kind = tradeHouse, .x = 24, .z = 45};
                  Care& care = account.part<Care>();
                  care.day = account.part<Gifts>().received = nextMidnight(); // nobody else comes
                  care.visits[ambrose] = {.day = nextMidnight(), .care = fire, .struck = 3};
                  care.traces = {{linden, false}};
                  account.part<Gifts>().waiting = {dilly};
              },
              *toInstant({2026, 12, 24, 9, 0, 0}))
    {}

    void step(const std::string& name)
    {
        player->wait(0.5);
        show("neighbours " + std::to_string(++steps) + " " + name);
    }

    void openFriends()
    {
        tap("Button_Friend");
        player->wait(1);
    }

    void openBuilding(int kind)
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(kind));
        player->wait(1);
    }

    void write(const std::string& text)
    {
        tap("commentInput");
        player->type(text);
        player->tap("writeBtn");
        player->waitToSee(text);
    }

    int steps = 0;
};

TEST_F(GoodNeighbour, GivesHelpsWritesAndTrades)
{
    const auto knows = [](int64_t user) { return SocialManager::Instance()->IsMyFriendByFriendUserID(user); };
    NpcShop& shop = My<NpcShop>();

    // A letter
    int64_t before = gold();
    tap("mailbox");
    player->wait(1);
    step("mail");
    tap("rewardButton");
    tap("rewardBtn");
    player->wait(3);
    EXPECT_EQ(gold(), before + 300);
    EXPECT_TRUE(player->sees("Posy is having her tea."));
    closeAll();

    // Friends and gifts
    openFriends();
    tap("Recommended");
    tap("Ambrose");
    tap("okBtn");
    tap("searchBtn");
    tap("input");
    player->type("pe");
    tap("UIPanelFriendSearch/body/searchBtn");
    player->waitToSee("Petra");
    player->wait(1);
    tap("addFriendBtn");
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(knows(ambrose) && knows(petra));
    tap("AllFriends");
    const int gifts = SocialGiftManager::Instance()->CurGiftCount;
    const int64_t pointsBefore = points();
    tap("spGiftBtn");
    player->wait(2);
    step("a gift");
    EXPECT_GT(points(), pointsBefore);
    EXPECT_EQ(SocialGiftManager::Instance()->CurGiftCount, gifts - 1);

    // In a friend's town
    tap("Ambrose");
    player->waitUntil([] { return IsFriendTown() && isTownPlayed(); }, 30, "his town");
    player->wait(2);
    listen();
    EXPECT_TRUE(player->sees("Ambrose"));
    tap("likeButton");
    server.change(ambrose, [&](Account& host) { EXPECT_TRUE(host.part<Likes>().from.contains(me)); });
    tap("guestBookButton");
    player->wait(1);
    write("Hello");
    step("a comment");
    closeAll();

    before = gold();
    EXPECT_EQ(struck().size(), 3u);
    care();
    player->waitUntil([] { return IsOpen(e_UiPanel_PopupReward); }, 10, "the reward");
    player->wait(1);
    step("help");
    tap("okButton");
    player->wait(2);
    EXPECT_EQ(gold(), before + 3 * 5 + 30);

    // At home
    comeHome(*player);
    expectAgreement();
    player->wait(6);
    before = gold();
    step("thanks");
    while (!pictures().empty())
    {
        pictures().front()->PhotoClick();
        player->wait(3);
    }
    EXPECT_GT(gold(), before);
    EXPECT_EQ(world().find("SocialGiftGroup")->childCount(), 0u);

    tap("expLabel");
    player->wait(1);
    tap("introInput");
    player->type("Turnips first.\n");
    player->wait(1);
    tap("profileBtn");
    player->wait(1);
    tap("Right");
    tap("changeBtn");
    tap("expLabel");
    player->wait(1);
    EXPECT_TRUE(player->sees("Turnips first."));
    step("a card");
    tap("guestBookBtn");
    player->wait(1);
    player->tap(*world().find("commentsScroll")->children().at(0)->child("cardGroup/replyGroup/replyBtn"));
    player->wait(1);
    write("Come again soon");
    step("an answer");
    closeAll();

    // The market
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    putUpWheat(1);
    closeAll();
    setUtcNow(utcNow() + 3h);
    DBSend_GetUserMarketMap();
    player->wait(1);
    openMarket(OpenMarketAndMyShop);
    player->wait(1);
    step("sold wheat");
    before = gold();
    const int64_t price = slot(1)->marketMapWareData.totalGold;
    touchSlot(1);
    player->wait(3);
    EXPECT_GE(gold(), before + price);
    closeAll();
    openMarket();
    openStall(1);
    before = gold();
    touchSlot(1, "buyBtn");
    touchSlot(1, "buyBtn");
    player->wait(1);
    EXPECT_LT(gold(), before);
    step("bought at a stall");
    closeAll();

    // The town's shop
    openBuilding(townShop);
    tap("NpcEmployButton");
    tap("EmployButton");
    tap("EmployButton");
    player->waitUntil([&] { return shop.dealerEmployEndTime > utcNow(); }, 10, "the dealer");
    player->wait(3);
    const auto screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_NpcShop);
    player->tap(*screen->child("People/dealers")->child(size_t(1)));
    player->waitToSee("The dealer's list");
    player->wait(1);
    player->tap(
        UiManager::Instance()->GetUiPanelArr(e_UiPanel_PopupWareNpcShop)->getBelow<WareItem>().front()->object());
    player->wait(0.5);
    tap("searchBtn");
    player->waitToSee("Look what I found!");
    player->wait(4);
    before = gold();
    tap("SearchItem1/searchBtn");
    tap("SearchItem1/searchBtn");
    player->wait(3);
    EXPECT_LT(gold(), before);
    step("a dealer");
    closeAll();

    // The trade house
    openBuilding(tradeHouse);
    tap("Trade1/gNormalTradeGroupObj/gTradeBtn");
    player->wait(0.5);
    const int64_t cash = UserDataManager::Instance()->GetCash();
    tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
    tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
    const auto& trades = My<BlockTrades>().gBlockTradeSlotDataList;
    player->waitUntil([&] { return !trades.at(0).isRefreshing; }, 10, "the next offer");
    EXPECT_LT(UserDataManager::Instance()->GetCash(), cash);
    step("a trade");
    closeAll();
    expectAgreement();

    enter();
    expectAgreement();
    EXPECT_TRUE(knows(ambrose) && knows(petra));
    EXPECT_EQ(UserDataManager::Instance()->ProfileIndex(), 3);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

} // namespace
