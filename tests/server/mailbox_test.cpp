/*
 * Tests of what reaches a player from the server unasked: letters with goods, seasonal news,
 * shelves on loan and headlines. They sign in a new player, set up the account directly through
 * server.change, and then mostly read the outcome as the game would, through ask. Where dates
 * matter, the test moves the server's clock itself with setUtcNow. The last test needs no server
 * and reads the tables alone.
 */
#include "server/social/mailbox.h"

#include "server/rewards.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

using MailboxTest = ServerTest;

TEST_F(MailboxTest, KeepsLettersUntilTheirGoodsAreTaken)
{
    const std::string me = beNew();
    const int64_t guid = signIn(me).at(0);
    int64_t gold = 0;
    const auto change = [&](auto&& how) { server.change(guid, how); };
    change([&](Account& player) {
        gold = player.gold;
        player.part<Mailbox>().letters.clear(); // there was a welcome
        // {1, 0, 500} is paid as 500 gold and {5, 1, 3} as three of material 1, as the sums after
        // takeMail show.
        sendMail(player, {.title = 478, .text = 60137, .goods = {{1, 0, 500}, {5, 1, 3}}});
        sendMail(player, {.title = 478, .text = 60137, .isRead = true});
    });
    // The first number drops to 0 once the goods are taken, while the second stays at 2: an
    // emptied letter isn't thrown away.
    EXPECT_EQ(ask("postboxstat"), Json({1, 2, 0}));

    change([&](Account& player) {
        const auto wheat = player.materials[1];
        const int number = player.part<Mailbox>().letters.begin()->first;
        EXPECT_TRUE(takeMail(player, number));
        EXPECT_FALSE(takeMail(player, number)) << "once is enough";
        EXPECT_EQ(player.gold, gold + 500);
        EXPECT_EQ(player.materials[1], wheat + 3);
    });
    EXPECT_EQ(ask("postboxstat"), Json({0, 2, 0}));
}

TEST_F(MailboxTest, ShowsAllThatAWholeSeasonHasBrought)
{
    server.change(signIn(beNew()).at(0), [](Account& player) {
        auto& letters = player.part<Mailbox>().letters;
        letters.clear();
        sendUntaken(player, {.goods = Json::array()});
        EXPECT_TRUE(letters.empty());
        // The two sums of gold become one of 1200, which leaves six kinds of goods: five fill the
        // first letter and {5, 4, 1} goes into a second.
        sendUntaken(player,
                    {.goods = {{1, 0, 500}, {2, 0, 5}, {5, 1, 2}, {1, 0, 700}, {5, 2, 1}, {5, 3, 1}, {5, 4, 1}}});
        ASSERT_EQ(letters.size(), 2u) << "of five goods at most";
        EXPECT_EQ(letters.begin()->second.goods, Json({{1, 0, 1200}, {2, 0, 5}, {5, 1, 2}, {5, 2, 1}, {5, 3, 1}}));
        EXPECT_EQ(letters.rbegin()->second.goods, Json::array({{5, 4, 1}}));
    });
}

TEST_F(MailboxTest, HasNewsOfTheFirstSnowInItsFirstDaysOnly)
{
    signIn(beNew());
    std::vector<Instant> told;
    // Asks at noon on each day of a year, so news at a wrong season would be counted too.
    for (Instant day = *toInstant({2026, 9, 1, 12}); day < *toInstant({2027, 9, 1, 12}); day += 24h)
    {
        setUtcNow(day);
        if (ask("communitylist").dump().find("First snow") != std::string::npos)
            told.push_back(day);
    }
    ASSERT_EQ(told.size(), 7u);
    EXPECT_GE(told.front(), *toInstant({2026, 12, 1}));
    EXPECT_LT(told.front(), *toInstant({2026, 12, 9}));
}

TEST_F(MailboxTest, BringsShelvesThatStandForAWhile)
{
    const Instant now = *toInstant({2026, 3, 2, 12});
    setUtcNow(now);
    server.change(signIn(beNew()).at(0), [](Account& player) {
        credit(player, e_RewardType::WareBuff, 1, 1);
        credit(player, e_RewardType::WareBuff, 2, 1);
    });
    // It ends 30 days after 2 March, the small one after 7, so eight days on just this one is
    // left.
    const Json large{2, 1, 150, 0, "260401120000"};
    EXPECT_EQ(ask("buffinfo", {"1"}), Json({{1, 1, 50, 0, "260309120000"}, large}));
    setUtcNow(now + 8 * 24h);
    EXPECT_EQ(ask("buffinfo", {"1"}), Json::array({large}));
}

TEST_F(MailboxTest, AHeadlineIsProclaimedOnce)
{
    const int64_t guid = signIn(beNew()).at(0);
    const auto proclaimed = [&](const char* isAtSignIn) {
        return ask("ingamenotice", {guid, "EN"}, {std::to_string(++lastRequest), isAtSignIn});
    };
    EXPECT_EQ(proclaimed("0"), Json::array()) << "there is no mailbox yet";
    server.change(guid, [](Account& player) { player.level = 3; });
    // An answer at sign-in doesn't use the headline up: the next call still gets it.
    EXPECT_EQ(proclaimed("1"), Json::array());
    const Json lines = proclaimed("0");
    EXPECT_EQ(lines.size(), 1) << lines;
    ASSERT_EQ(lines[0].size(), 1) << lines;
    EXPECT_EQ(lines[0][0].get<std::string>().find("📰 Extra! Extra! "), 0) << lines;
    EXPECT_EQ(proclaimed("0"), Json::array());
}

TEST(Mail, IsWrittenInEveryLanguage)
{
    const Json words = inEachLanguage({478, 60137}, Folder("content/tables"));
    EXPECT_EQ(words, Json::parse(R"([["EN", ["Weekend fair", "Look in every day."]],
                                     ["KO", ["주말 장터", "매일 들러 주세요."]]])"));
}

} // namespace
