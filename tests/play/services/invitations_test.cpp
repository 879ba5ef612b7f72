// Popups about friends and partners.
#include "data/game_data_manager.h"
#include "server/social/guest_book.h"
#include "server/social/mailbox.h"
#include "services/ui_panel_popup_invite.h"
#include "services/ui_panel_reward_bridge.h"
#include "social/friends/invitation.h"
#include "social/friends/invitation_requests.h"
#include "social/guest_book/guest_book.h"
#include "social/guest_book/ui_panel_popup_block.h"
#include "social/mail/mail_records.h"
#include "tests/play/in_town.h"
#include "ui/localization_manager.h"

namespace
{

using namespace quillhaven;

struct ReceivedLetter : Clipboard
{
    std::string kept;
    std::string text() const override { return kept; }
};

class Invitations : public InTown
{
protected:
    Invitations()
    {
        player->waitUntil([] { return My<InviteInfo>().isLoad_InviteInfo; }, 10, "the server's figures");
        GameDataManager::Instance()->invite_reward_steps = {3, 5, 10};
        invitations = {.invite_count = 6,
                       .invite_reward_step = 1,
                       .reward_list = {{e_RewardType::Gold, 0, 500},
                                       {e_RewardType::Cash, 0, 20},
                                       {e_RewardType::Mater, hammer, 5}},
                       .use_invite_code_flag = true};
    }

    Ref<UIPanelPopupInvite> open()
    {
        const auto popup = OpenScreen<UIPanelPopupInvite>();
        popup->StartPopupInvite();
        player->wait(0.5);
        return popup;
    }

    s_InviteData& invitations = My<InviteInfo>().InviteData;
};

TEST_F(Invitations, ShowWhatFriendsHaveBrought)
{
    const auto popup = open();
    show("invitations");
    const auto rewards = popup->object().child("step_reward_TM");
    const auto shows = [&](size_t step, const char* part) { return rewards->child(step)->child(part)->active(); };
    for (const auto& [step, isTaken, mayTake] : {std::tuple(0u, true, false), {1u, false, true}, {2u, false, false}})
    {
        EXPECT_EQ(shows(step, "rewrad_comp_obj"), isTaken) << step;
        EXPECT_EQ(shows(step, "rewardButton"), mayTake) << step;
    }
    server.change(me, [](Account& account) {
        account.parts["invitations"] = {.text = Json{{"guests", {1, 2, 3}}, {"taken", 1}}.dump()};
    });
    tap("rewardButton");
    player->wait(0.5);
    EXPECT_TRUE(shows(1, "rewrad_comp_obj"));
    EXPECT_TRUE(player->sees("mailbox"));
}

TEST_F(Invitations, TakeOnlyTheCodeOfAFriend)
{
    open();
    for (const std::string& code :
         {std::string("12"), std::string("wheat"), UserDataManager::Instance()->GetInviteCode()})
    {
        tap("input");
        player->type(code);
        tap("UIPanelPopupInvite/okBtn");
        EXPECT_TRUE(player->sees("No friend has this code")) << code;
        player->pressBack();
        player->wait(0.5);
        open(); // the field is empty again
    }
    invitations.use_invite_code = 1;
    open();
    EXPECT_TRUE(player->sees("no code to enter"));
}

TEST_F(Invitations, BringPresentsToBothSides)
{
    expectRefused("friendaddreward");
    const auto letters = [this] {
        size_t count = 0;
        server.change(me, [&](Account& account) { count = account.part<Mailbox>().letters.size(); });
        return count;
    };
    const size_t before = letters();
    const int known = My<MailLists>().newPostCount;
    open();
    auto letter = std::make_unique<ReceivedLetter>();
    letter->kept = Text(1740) + Text(1741) + "2120ab\n\nhttps://quillhaven.example"; // Quilla's
    player->game.services.clipboard = std::move(letter);
    tap("pasteBtn");
    EXPECT_EQ(world().find("input")->get<InputField>()->value(), "2120ab");
    tap("UIPanelPopupInvite/okBtn");
    player->waitToSee("Good company");
    EXPECT_EQ(letters(), before + 1);
    player->waitUntil([=] { return My<MailLists>().newPostCount == known + 1; }, 10, "the mark on the mailbox");
    closeAll();
    DBSend_FriendAddCode("2121ab");
    player->waitToSee("You have used an invitation already");
    closeAll();

    DBSend_FriendAddReward(2); // nobody has come yet
    player->waitToSee("403", 10);
    EXPECT_EQ(letters(), before + 1);
}

TEST_F(Invitations, LetBlockedPlayersWriteAgain)
{
    server.change(me, [](Account& account) { account.part<GuestBook>().banned = {100, 101, 102, 103, 104, 105}; });
    OpenScreen<UIPanelPopupBlock>()->StartPopupBlock();
    EXPECT_FALSE(player->sees("Everybody is welcome")) << "nobody knows yet";
    player->waitToSee("Quilla", 10);
    player->wait(0.5);
    show("blocked");
    for (int left = 6; left > 0; --left)
    {
        ASSERT_TRUE(player->sees("Let in again")) << left;
        tap("Let in again");
        tap("Yes, let in");
        player->wait(0.5);
        EXPECT_FALSE(player->sees("Quilla"));
    }
    EXPECT_TRUE(player->sees("Everybody is welcome"));
    server.change(me, [](Account& account) { EXPECT_TRUE(account.part<GuestBook>().banned.empty()); });
}

TEST_F(Invitations, TellOfThePartnersPoints)
{
    const auto popup = OpenScreen<UIPanelRewardBridge>();
    popup->StartPopupGuideRewardBridge();
    player->wait(0.5);
    show("points-guide");
    EXPECT_TRUE(player->sees("Take part"));
    popup->StartPopupRewardBridge();
    player->wait(0.5);
    show("points");
    EXPECT_TRUE(player->sees("A video brings 2 (0/5)"));
    tap("adBtn"); // nobody is there
    EXPECT_FALSE(IsOpen(e_UiPanel_ADLoadFail));
    closeAll();
}

} // namespace
