// Letters and their goods, notices and news, and what neighbours answer. PICTURES=/tmp ./test Mail keeps pictures.
#include "core/game_res_manager.h"
#include "engine/ui/sprite.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "server/events/daily_gifts.h"
#include "server/modes.h"
#include "server/social/guest_book.h"
#include "server/social/mailbox.h"
#include "social/mail/mail_records.h"
#include "social/mail/ui_popup_post_reward.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

constexpr int title = 77001, text = 77002;

class MailTest : public InTown
{
protected:
    MailTest() : InTown([](Account& account) { account.level = 5; }) {}

    void openMailbox()
    {
        tap("mailbox");
        player->waitUntil([] { return IsOpen(e_UiPanel_Post); });
        player->wait(1);
    }

    void openFirst()
    {
        tap("rewardButton");
        player->wait(0.5);
    }

    void send(const std::vector<Letter>& letters)
    {
        changeAccount([&](Account& account) {
            account.part<Mailbox>().letters.clear();
            for (const Letter& letter : letters)
                sendMail(account, letter);
        });
        enter();
    }

    static MailLists& mail() { return My<MailLists>(); }
    static bool isMarked() { return UiManager::Instance()->GetUiMainScript()->postNewTag->activeSelf(); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(MailTest, WelcomesEverybodyWithAGift)
{
    EXPECT_TRUE(isMarked());
    show("mail-hud");
    const int64_t before = gold();
    openMailbox();
    show("mail-letters");
    openFirst();
    show("mail-letter");
    tap("rewardBtn");
    player->wait(0.3);
    show("mail-taken");
    EXPECT_EQ(gold(), before + 300);
    player->wait(3);
    EXPECT_TRUE(player->sees("Posy is having her tea."));
    show("mail-empty");

    tap("gToggleList/Community");
    player->wait(0.5);
    show("mail-notices");
    tap("gToggleList/News");
    player->wait(0.5);
    show("mail-news");
    for (const char* tab : {"Community", "News"})
    {
        tap(std::string("gToggleList/") + tab);
        tap("gReceieveBtn");
        player->wait(0.5);
        show("mail-notice");
        tap("confirmBtn");
        player->wait(1);
    }
    closeAll();
    EXPECT_FALSE(isMarked()) << "all is read";

    enter();
    EXPECT_FALSE(isMarked());
    EXPECT_EQ(gold(), before + 300);
    expectAgreement();
}

// Newcomers have opened one gift already: the day's own comes without a window.
TEST_F(MailTest, CountsAGiftThatComesByItself)
{
    changeAccount([](Account& account) {
        account.part<Mailbox>().letters.clear();
        account.part<DailyGifts>() = {.newcomersDay = nextMidnight(wholeTimeForm), .newcomersGifts = 1};
    });
    enter();
    player->waitUntil([] { return mail().newPostCount == 1; }, 20, "the gift");
    EXPECT_TRUE(isMarked());
    EXPECT_FALSE(IsOpen(e_UiPanel_DailyBonus));
}

TEST_F(MailTest, GivesMoreThanItHasRoomFor)
{
    send({{.title = title,
           .text = text,
           .goods = {
               {1, 0, 10}, {2, 0, 20}, {5, 1, 3}, {4, 0, 5}, {3, 0, 1}, {1, 0, 1000}, {9, 5, 2}, {7, cottage, 1}}}});
    const int64_t goldBefore = gold(), cashBefore = cash();
    const int wheatBefore = MaterialInvenCountByIndex(wheat);
    const size_t heroes = My<HeroList>().userHeroAllData.size();
    openMailbox();
    show("mail-rich-row");
    openFirst();
    show("mail-rich-letter");
    tap("rewardBtn");
    player->wait(3);
    EXPECT_EQ(gold(), goldBefore + 1010);
    EXPECT_EQ(cash(), cashBefore + 20);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), wheatBefore + 3);
    EXPECT_EQ(My<HeroList>().userHeroAllData.size(), heroes + 1);
    expectAgreement();
}

TEST_F(MailTest, ABellCallsHeroes)
{
    const Json bell{e_RewardType::Summon, 1, 1}, coins{e_RewardType::Gold, 0, 50};
    for (const Json& goods : {Json{bell, coins}, Json{coins, bell}})
    {
        send({{.title = title, .text = text, .goods = goods}});
        const int64_t before = gold();
        openMailbox();
        openFirst();
        tap("rewardBtn");
        player->wait(3);
        show("mail-bell");
        EXPECT_EQ(gold(), before + 50) << "what lies beside it counts, too";
        player->wait(3);
        expectAgreement();
    }
}

TEST_F(MailTest, KeepsAnswersUntilTheyArePutAway)
{
    changeAccount([](Account& account) {
        const Note answer{.writer = 100, .text = "Thank you, Robin!", .time = toText(utcNow())};
        account.part<GuestBook>().letters[1] = {100, answer};
    });
    enter();
    openMailbox();
    tap("gToggleList/Reply");
    EXPECT_TRUE(player->sees("Thank you, Robin!"));
    tap("gReceieveBtn");
    tap("confirmBtn");
    player->wait(1);
    EXPECT_FALSE(player->sees("Thank you, Robin!"));
    EXPECT_TRUE(world().find("emptyMent"));
}

TEST_F(MailTest, SomeLettersPayForAVideo)
{
    const Letter paying{.title = title, .text = text, .goods = {{2, 0, 7}}, .kind = ePostKind::AD};
    send({paying, paying});
    bringVideos(*player);
    EXPECT_EQ(mail().newPostCount, 0);
    const int64_t before = cash();
    openMailbox();
    const auto film = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, "image_icon");
    EXPECT_EQ(world().find("heroSprite")->get<TextureView>()->texture, film);
    openFirst();
    EXPECT_EQ(FindOpenPanel(e_UiPanel_PopupPostReward)->child("body/Stamp/heroSprite")->get<TextureView>()->texture,
              film);
    show("mail-video");
    tap("adBtn");
    player->wait(2);
    EXPECT_EQ(cash(), before + 7);
    openFirst();
    tap("delBtn");
    tap("UIPanelHVPopup/okBtn");
    player->wait(1);
    EXPECT_TRUE(mail().postDataInfoList.empty());
    EXPECT_EQ(cash(), before + 7);
    enter();
    openMailbox();
    EXPECT_TRUE(mail().postDataInfoList.empty());
    expectAgreement();
}

TEST_F(MailTest, WaitsUntilItsTimeIsOver)
{
    const std::string soon = toText(utcNow() + 90s);
    send({{.title = 77003, .text = text, .until = soon},
          {.title = title, .text = text, .kind = ePostKind::TIMESALE_BUY, .until = soon}});
    openMailbox();
    EXPECT_TRUE(player->sees("A gift for your coupon"));
    EXPECT_TRUE(player->sees("No hurry"));
    setUtcNow(utcNow() + 100s);
    player->waitUntil([&] { return !player->sees("A gift for your coupon"); });
    EXPECT_TRUE(player->sees("Welcome, new neighbour!")) << "it was paid for";
}

TEST_F(MailTest, TellsHowLongItWaits)
{
    const Instant noon = readInstant("270301120000");
    setUtcNow(noon);
    for (const auto& [left, told] : {std::pair(184800s, "2d 3h "), {4830s, "1h 20m"}, {83s, "1m 23s"}})
    {
        send({{.title = title, .text = text, .until = toText(noon + left)}});
        setUtcNow(noon);
        openMailbox();
        EXPECT_TRUE(player->sees(told)) << told;
    }
}

TEST_F(MailTest, ScrollsThroughMany)
{
    send(std::vector<Letter>(30, {.title = title, .text = text, .goods = {{1, 0, 5}}}));
    openMailbox();
    player->drag("rewardButton", vec2(0, -300));
    player->wait(1);
    show("mail-many");
    EXPECT_GT(mail().postDataInfoList.size(), 29u);
}

using LetterAtItsEnd = AtTheMoment<MailTest>;

TEST_P(LetterAtItsEnd, PaysUntilThen)
{
    const Instant end = readInstant(toText(utcNow() + 10min));
    send({{.title = title, .text = text, .goods = {{e_RewardType::Gold, 0, 300}}, .until = toText(end)}});
    openMailbox();
    openFirst();
    const Purse before = purse();
    press(end, [&] { player->tap("rewardBtn"); });
    enter();
    expectAllOrNothing(before, before + Purse{.gold = 300});
}

INSTANTIATE_TEST_SUITE_P(Seconds, LetterAtItsEnd, lastSeconds);

using MailOnABadDay = OnABadDay<MailTest>;

TEST_P(MailOnABadDay, PaysOnce)
{
    const int64_t before = gold();
    openMailbox();
    openFirst();
    spoil([&] {
        tap("rewardBtn");
        player->wait(0.5);
    });
    enter();
    openMailbox();
    EXPECT_EQ(gold(), mail().postDataInfoList.empty() ? before + 300 : before);
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Asking, MailOnABadDay, badDaysOf("postboxreward"));

} // namespace
