// What visitors write, and what others answer to it. PICTURES=/tmp ./test GuestBook keeps pictures there.
#include <algorithm>

#include "server/social/guest_book.h"
#include "social/guest_book/guest_book.h"
#include "social/guest_book/guest_book_requests.h"
#include "social/guest_book/open_guest_book.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "social/mail/mail_records.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"

namespace
{

using namespace quillhaven;

class GuestBookTest : public InTown
{
protected:
    const s_FriendData linden{.friendUserId = 101, .friendLevel = 18, .friendNickName = "Linden"};

    GuestBookTest()
        : InTown([](Account& account) {
              account.level = 8;
              account.hasChosenNickname = account.hasChosenPicture = true;
          })
    {}

    void openBook()
    {
        OpenGuestBook();
        player->waitUntil([] { return !ShownGuestBook().update; });
        player->wait(1);
    }

    void write(const std::string& text)
    {
        tap("commentInput");
        player->type(text);
        player->tap("writeBtn");
    }

    // From the top; in a talk, the first one is what was answered.
    void touchNote(size_t place, const std::string& button)
    {
        const bool isTalk = bool(world().find("replyGroupObj"));
        player->tap(*world().find(isTalk ? "replyScroll" : "commentsScroll")->children().at(place)->child(button));
        player->wait(0.5);
    }
};

TEST_F(GuestBookTest, ANeighbourAnswersWhoWritesThere)
{
    visitTown(*player, linden);
    openBook();
    show("book-neighbour");
    write("Hey!");
    player->waitToSee("Five letters at least!");
    write("!");
    player->waitToSee("Just now");
    show("book-written");
    EXPECT_EQ(ShownGuestBook().commentsList.front()->guestUserId, me);
    closeAll();

    setUtcNow(utcNow() + 15h);
    comeHome(*player);
    EXPECT_EQ(My<MailLists>().gNewPostReplyNewCount, 1);
    player->wait(2);
    tap("mailbox");
    player->wait(1);
    tap("gToggleList/Reply");
    player->waitToSee("And I know sweet");
    show("mail-answers");
    tap("gReceieveBtn");
    player->wait(0.5);
    show("mail-answer");
    tap("detailBtn");
    player->waitUntil([] { return IsFriendTown() && isTownPlayed(); }, 60, "the neighbour's town");
    player->wait(1);
    listen();
    openBook();
    const auto& notes = ShownGuestBook().commentsList; // somebody else has written since
    const auto own = std::ranges::find(notes, me, [](const auto& note) { return note->guestUserId; });
    touchNote(size_t(own - notes.begin()), "cardGroup/replyGroup/replyBtn");
    player->waitToSee("And I know sweet");
    show("book-talk");
    closeAll();
    comeHome(*player);
    EXPECT_EQ(My<MailLists>().gNewPostReplyNewCount, 0);
}

TEST_F(GuestBookTest, ItsOwnerAnswersRemovesAndBlocks)
{
    EXPECT_EQ(My<GuestBookLists>().gNewPostGuestbookNewCount, 2);
    openBook();
    show("book-own");
    tap("introInput");
    player->type("Come in, mind the hens");
    tap("introBtn");
    touchNote(0, "cardGroup/replyGroup/replyBtn");
    player->wait(1);
    write("Thank you, neighbour");
    player->waitToSee("Thank you, neighbour");
    show("book-answered");
    EXPECT_EQ(ShownGuestBook().commentsList.front()->replyNumber, 1);
    touchNote(1, "cardGroup/deleteBtn");
    tap("OK");
    player->waitUntil([&] { return !player->sees("Thank you, neighbour"); });
    EXPECT_EQ(ShownGuestBook().commentsList.front()->replyNumber, 0);
    tap("backBtn");

    const std::string writer = ShownGuestBook().commentsList.front()->nickname;
    touchNote(0, "cardGroup/moreBtn");
    show("book-menu");
    touchNote(0, "cardGroup/toolTip/blockBtn");
    show("book-block");
    tap("OK");
    player->wait(1);
    touchNote(0, "cardGroup/moreBtn");
    touchNote(0, "cardGroup/toolTip/tearBtn");
    tap("OK");
    player->waitUntil([] { return ShownGuestBook().commentsList.size() == 1; });

    tap("Blocked");
    player->waitToSee(writer);
    show("book-blocked");
    tap("Let in again");
    tap("Yes, let in");
    player->waitUntil([] { return My<GuestBookLists>().GuestBookBlockList.empty(); });
    closeAll();

    enter();
    openBook();
    EXPECT_TRUE(player->sees("Come in, mind the hens"));
    EXPECT_EQ(ShownGuestBook().commentsList.size(), 1u);
    EXPECT_EQ(My<GuestBookLists>().gNewPostGuestbookNewCount, 0);
}

// Where the answer doesn't tell who is left
TEST_F(GuestBookTest, LetsOneGuestInAndKeepsTheOthersOut)
{
    auto& blocked = My<GuestBookLists>().GuestBookBlockList;
    blocked = {{.userGuid = 101, .nickName = "Bertie"}, {.userGuid = 102, .nickName = "Fern"}};
    server.faults.play({.members = {{"data", Json::array()}}}, "bbsbanlist");
    DBSend_BlockList_GuestBook(101);
    player->wait(1);
    ASSERT_EQ(blocked.size(), 1u);
    EXPECT_EQ(blocked.front().userGuid, 102);
}

TEST_F(GuestBookTest, IsClosedToWhomItsOwnerBlocksMeanwhile)
{
    visitTown(*player, linden);
    openBook();
    server.change(linden.friendUserId, [this](Account& owner) { owner.part<GuestBook>().banned.insert(me); });
    write("Isn't it lovely?");
    player->waitToSee("takes no notes from you");
    show("book-closed");
    EXPECT_TRUE(player->sees("Isn't it lovely?")) << "the text is lost";
}

TEST_F(GuestBookTest, TellsWhoWritesThatItsOwnerHasMovedAwayMeanwhile)
{
    visitTown(*player, linden);
    openBook();
    server.change(linden.friendUserId, [](Account& owner) { owner = {.guid = owner.guid, .isWithdrawn = true}; });
    write("Isn't it lovely?");
    player->waitToSee("They have moved away");
    EXPECT_TRUE(player->sees("Isn't it lovely?")) << "the text is lost";
    closeAll();
    openBook();
    player->wait(1);
    EXPECT_TRUE(player->sees("They have moved away"));
    EXPECT_FALSE(player->sees("Who begins?"));
}

TEST_F(GuestBookTest, TellsWhoAnswersWhatItsOwnerTearsOutMeanwhile)
{
    visitTown(*player, linden);
    openBook();
    touchNote(0, "cardGroup/replyGroup/replyBtn");
    server.change(linden.friendUserId, [](Account& owner) { owner.part<GuestBook>().pages.clear(); });
    write("How true that is!");
    player->waitToSee("has just been taken out");
    EXPECT_FALSE(player->sees("All notes")) << "there is nothing to answer";
    EXPECT_TRUE(player->sees("How true that is!")) << "the text is lost";
}

TEST_F(GuestBookTest, IsReadPageByPage)
{
    visitTown(*player, linden);
    openBook();
    const int all = ShownGuestBook().comment_totalCount;
    EXPECT_GT(all, 40);
    for (int tries = 0; int(ShownGuestBook().commentsList.size()) < all; ++tries)
    {
        ASSERT_LT(tries, 60);
        player->drag("notesView", vec2(0, -500));
        player->wait(0.5);
    }
    show("book-end");
    std::set<int> numbers;
    for (const auto& note : ShownGuestBook().commentsList)
        numbers.insert(note->guestBookId);
    EXPECT_EQ(int(numbers.size()), all) << "each once";
}

} // namespace
