// What visitors write, and what others answer to it. PICTURES=/tmp ./test GuestBook keeps pictures there.
#include "server/social/guest_book.h"
#include "social/friends/visit.h"
#include "social/guest_book/open_guest_book.h"
#include "social/guest_book/ui_panel_guest_book.h"
#include "social/market/social_shop_manager.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class GuestBookTest : public InTown
{
protected:
    static constexpr int linden = 101;

    void visit(int64_t neighbour)
    {
        VisitTown({.friendUserId = neighbour, .friendLevel = 18, .friendNickName = "Linden"});
        player->waitUntil(isTownPlayed, 60, "the neighbour's town");
        player->wait(1);
    }

    void comeHome()
    {
        ReturnToOwnTown();
        player->waitUntil(isTownPlayed, 60, "the own town");
        player->wait(1);
    }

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
        tap("writeBtn");
        player->wait(1);
    }

    // From the top; in a talk, the first one is what was answered.
    void touchNote(size_t place, const std::string& button)
    {
        const bool isTalk = world().find("replyGroupObj")->active();
        player->tap(*world().find(isTalk ? "replyScroll" : "commentsScroll")->children().at(place)->child(button));
        player->wait(0.5);
    }
};

TEST_F(GuestBookTest, ANeighbourAnswersWhoWritesThere)
{
    visit(linden);
    openBook();
    show("book-neighbour");
    write("Hey!");
    EXPECT_TRUE(player->sees("Five letters at least!"));
    player->type("!");
    tap("writeBtn");
    player->waitToSee("Hey!!");
    show("book-written");
    EXPECT_EQ(ShownGuestBook().commentsList.front()->guestUserId, me);
    closeAll();

    setUtcNow(utcNow() + 2h);
    comeHome();
    EXPECT_EQ(SocialShopManager::Instance()->gNewPostReplyNewCount, 1);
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
    openBook();
    touchNote(0, "replyGroup/replyBtn");
    player->waitToSee("And I know sweet");
    show("book-talk");
    closeAll();
    comeHome();
    EXPECT_EQ(SocialShopManager::Instance()->gNewPostReplyNewCount, 0);
}

TEST_F(GuestBookTest, ItsOwnerAnswersRemovesAndBlocks)
{
    EXPECT_EQ(SocialShopManager::Instance()->gNewPostGuestbookNewCount, 2);
    openBook();
    show("book-own");
    tap("introInput");
    player->type("Come in, mind the hens");
    tap("introBtn");
    touchNote(0, "replyGroup/replyBtn");
    player->wait(1);
    write("Thank you, neighbour");
    player->waitToSee("Thank you, neighbour");
    show("book-answered");
    EXPECT_EQ(ShownGuestBook().commentsList.front()->replyNumber, 1);
    touchNote(1, "buttonGroup/deleteBtn");
    tap("UIPanelPopup/okBtn");
    player->waitUntil([&] { return !player->sees("Thank you, neighbour"); });
    EXPECT_EQ(ShownGuestBook().commentsList.front()->replyNumber, 0);
    tap("backBtn");

    const std::string writer = ShownGuestBook().commentsList.front()->nickname;
    touchNote(0, "buttonGroup/moreBtn");
    show("book-menu");
    touchNote(0, "buttonGroup/toolTip/blockBtn");
    show("book-block");
    tap("UIPanelHVSpritePopup/okBtn");
    player->wait(1);
    touchNote(0, "buttonGroup/moreBtn");
    touchNote(0, "buttonGroup/toolTip/tearBtn");
    tap("UIPanelPopup/okBtn");
    player->waitUntil([] { return ShownGuestBook().commentsList.size() == 1; });

    tap("UIPanelGuestbook/blockBtn");
    player->waitToSee(writer);
    show("book-blocked");
    tap("unBLockBtn");
    tap("UIPanelPopupBlockList/okBtn");
    player->waitUntil([] { return UserDataManager::Instance()->GuestBookBlockList.empty(); });
    closeAll();

    enter();
    openBook();
    EXPECT_TRUE(player->sees("Come in, mind the hens"));
    EXPECT_EQ(ShownGuestBook().commentsList.size(), 1u);
    EXPECT_EQ(SocialShopManager::Instance()->gNewPostGuestbookNewCount, 0);
}

TEST_F(GuestBookTest, IsReadPageByPage)
{
    visit(linden);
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
