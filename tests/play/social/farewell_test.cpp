// Two players at one server, one of whom deletes their account while the other has to do with them.
#include "server/shops/orders.h"
#include "server/social/friends.h"
#include "server/town/town.h"
#include "shops/orders/elephant_item.h"
#include "social/friends/social_manager.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

constexpr int wheatBoard = 302;

class Farewell : public InTown, private Caller
{
protected:
    Farewell()
        : InTown([](Account& account) {
              account.level = 15;
              account.materials = {{wheat, 9}};
              account.hasChosenNickname = account.hasChosenPicture = true;
              account.town.units[9000] = {.guid = 9000, .kind = wheatBoard, .x = 13, .z = 45};
          }),
          Caller(server)
    {}

    static BoardOrder& order(Account& account)
    {
        BoardOrder& order = account.part<Orders>().elephants[wheatBoard];
        order = {1, std::vector<OrderedGoods>(2, {.material = wheat, .amount = 1, .gold = 40}), toText(utcNow())};
        return order;
    }

    // Wanda, who has asked for wheat, and is a friend or would like to be one.
    void meet(bool isFriend)
    {
        key = beNew("Wanda's device " + std::to_string(++meetings));
        wanda = signIn(key).at(0);
        server.change(wanda, [this](Account& account) {
            account.nickname = "Wanda";
            account.level = 15;
            townOf(account, Folder("content/tables")).units[9000] = {
                .guid = 9000, .kind = wheatBoard, .x = 13, .z = 45};
            order(account).goods[0].isHelpWanted = true;
            account.part<Friends>().added = {me};
        });
        changeAccount([&](Account& account) {
            account.part<Friends>().followers.insert(wanda);
            if (isFriend)
                account.part<Friends>().added.insert(wanda);
            OrderedGoods& brought = order(account).goods[0];
            brought.helper = wanda;
            brought.isDelivered = true;
        });
        enter();
    }

    void leave() { leaveForGood(wanda, key); }

    void openFriends(const char* tab)
    {
        tap("Button_Friend");
        player->wait(1);
        tap(tab);
    }

    void openElephant()
    {
        player->waitUntil([] { return town()->elephantshop_DB.contains(wheatBoard); }, 10, "the orders");
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(wheatBoard));
        player->wait(2.5);
    }

    int64_t wanda = 0;

private:
    int meetings = 0;
    std::string key;
};

struct Meeting
{
    const char* name;
    bool isFriend;
    std::function<void()> before, after;
    bool isTold = true; // that she has moved away
};

TEST_F(Farewell, ThrowsNobodyElseOut)
{
    const auto find = [this] {
        openFriends("Recommended");
        tap("searchBtn");
        tap("input");
        player->type("wanda");
        tap("UIPanelFriendSearch/body/searchBtn");
        player->waitToSee("Wanda");
        player->wait(1);
    };
    const auto goThere = [this] { visitTown(*player, wanda); };
    const Meeting meetings[]{
        {"found", false, find, [this] { tap("addFriendBtn"); }},
        {"asked for", false, [this] { openFriends("Followers"); },
         [this] {
             tap("Wanda");
             tap("okBtn");
         }},
        {"given something", true, [this] { openFriends("AllFriends"); }, [this] { tap("spGiftBtn"); }},
        {"parted from", true, [this] { openFriends("AllFriends"); },
         [this] {
             tap("delBtn");
             tap("UIPanelHVSpritePopup/okBtn");
         },
         false},
        {"visited", true, [this] { openFriends("AllFriends"); },
         [this] {
             tap("Wanda");
             player->waitUntil([] { return IsFriendTown() && isTownPlayed(); }, 30, "her town");
             player->wait(2);
             listen();
         },
         false},
        {"liked", true, goThere, [this] { tap("likeButton"); }},
        {"written to", true,
         [&] {
             goThere();
             tap("guestBookButton");
         },
         [this] {
             tap("commentInput");
             player->type("Hello");
             tap("writeBtn");
         }},
        {"helped", true,
         [&] {
             goThere();
             openElephant();
             player->tap(
                 *FindOpenPanel(e_UiPanel_ElephantShop)->getBelow<ElephantItem>().front()->object().child("boxBack"));
             player->wait(0.5);
         },
         [this] { tap("loadButton"); }, false},
        {"thanked", false, [this] { openElephant(); },
         [this] {
             tap("addFriendBtn");
             tap("UIPanelHVSpritePopup/okBtn");
         }},
    };
    for (const Meeting& meeting : meetings)
    {
        SCOPED_TRACE(meeting.name);
        meet(meeting.isFriend);
        meeting.before();
        leave();
        meeting.after();
        player->wait(1);
        show(std::string("farewell-") + meeting.name);
        EXPECT_FALSE(IsOpen(e_UiPanel_HVPopupError));
        EXPECT_EQ(player->sees("They have moved away"), meeting.isTold);
        closeAll();
        if (IsFriendTown())
            comeHome(*player);
        expectAgreement();
        EXPECT_FALSE(SocialManager::Instance()->IsMyFriendByFriendUserID(wanda));
        enter();
        openElephant();
        EXPECT_FALSE(IsOpen(e_UiPanel_HelpPopup)) << "nobody is there to be thanked";
        closeAll();
    }
}

} // namespace
