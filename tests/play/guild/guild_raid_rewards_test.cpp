// What a raid leaves behind: places, boxes, and something for taking part.
#include "guild/guild_requests.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/guild_raid_reward_box.h"
#include "server/game_tables.h"
#include "server/guild/raids.h"
#include "server/social/mailbox.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "tests/play/last_second.h"
#include "town/views/unit_taps.h"

using namespace quillhaven;

namespace
{

class GuildRaidEnd : public InGuild
{
protected:
    // The player has been at it all the time, and nobody is ahead of the guild.
    GuildRaidEnd()
    {
        changeAccount([](Account& account) {
            Raid& raid = ofGuild<Raid>(account);
            raid.points = 9000;
            raid.scores[account.guid] = {.points = 900, .heroes = 20, .attacks = 4};
        });
        enter();
        openRaid();
    }

    void openRaid()
    {
        OpenScreen<UIPanelGuildRaid>()->StartUI({});
        player->wait(3);
    }

    void endRaid()
    {
        pass(72h + 2min);
        enter();
        openRaid();
    }

    void openTab(eRaidUITabType tab)
    {
        FindScreen<UIPanelGuildRaid>()->TabClick(tab);
        player->wait(1);
    }

    void openBox(size_t box)
    {
        player->tap(FindScreen<UIPanelGuildRaid>()->object().getBelow<GuildRaidRewardBox>().at(box)->object());
        player->wait(1);
    }

    static int keysLeft() { return guild()->gGuildRaidRewardData.remainKeyCount; }
};

TEST_F(GuildRaidEnd, BringsAPlaceAndBoxes)
{
    openTab(eRaidUITabType::RANK);
    player->wait(8);
    show("raid_rank");
    EXPECT_TRUE(player->sees("The Early Birds"));
    tap("The Early Birds");
    EXPECT_FALSE(IsOpen(e_UiPanel_GuildHistory)) << "medals are won in races";
    openTab(eRaidUITabType::GLOBAL);
    show("raid_global");
    openTab(eRaidUITabType::LEAGUE);
    show("raid_league");
    EXPECT_EQ(guild()->gGuildRaidLeague, 0);
    tap("gHonrBtn");
    EXPECT_TRUE(player->sees("There is nothing to tell yet.")) << "this is the first one";
    player->pressBack();
    player->wait(0.5);

    endRaid();
    openTab(eRaidUITabType::REWARD);
    show("raid_boxes");
    EXPECT_EQ(keysLeft(), 6);
    for (size_t box = 0; box < 7; ++box)
    {
        openBox(box);
        if (box == 0)
            show("raid_box_open");
        if (player->sees("Thank you!"))
            tap("Thank you!");
        player->wait(1);
    }
    show("raid_boxes_open");
    EXPECT_EQ(keysLeft(), 0);
    EXPECT_EQ(guild()->gGuildRaidLeague, 1);
    expectAgreement();
    enter();
    expectAgreement();
    openRaid();
    tap("gHonrBtn");
    player->wait(1);
    show("raid_honor");
    EXPECT_TRUE(player->sees("The Early Birds"));
    EXPECT_FALSE(player->sees("There is nothing to tell yet."));
}

TEST_F(GuildRaidEnd, LeavesTheGateOpenWhileBoxesWait)
{
    endRaid();
    closeAll();
    AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
    player->waitToSee("Collect rewards within");
    player->wait(1);
    show("guild_floor_raid");
    EXPECT_TRUE(world().find("gOpenCheckObj")->active());
}

TEST_F(GuildRaidEnd, PaysForTakingPart)
{
    const int64_t before = gold();
    tap("gPRBtn");
    player->wait(1);
    show("raid_steps");
    tap("gAcceptBtn");
    player->wait(2);
    show("raid_step_reward");
    closeAll();
    EXPECT_EQ(gold(), before + 200);
    enter();
    expectAgreement();
    EXPECT_EQ(gold(), before + 200);
}

TEST_F(GuildRaidEnd, RemembersATakenStepEvenIfItsListHasClosedMeanwhile)
{
    tap("gPRBtn");
    player->wait(1);
    player->tap("gAcceptBtn");
    UiManager::Instance()->HideAllActiveUiObject();
    player->wait(2);
    EXPECT_EQ(guild()->gGuildRaidParticipateRewardData.rewardAcceptList.front(), 1);
    expectAgreement();
}

// What the letters of a kind hold: [[kind, value, amount], …]
Json goodsOf(Account& account, int title)
{
    Json goods = Json::array();
    for (const auto& [number, letter] : account.part<Mailbox>().letters)
        if (letter.title == title)
            goods.insert(goods.end(), letter.goods.begin(), letter.goods.end());
    return goods;
}

const Json stepsReached = {{e_RewardType::Gold, 0, 200}, {e_RewardType::Mater, 603, 3}}; // by four attacks
constexpr int boxesByPost = 42530, stepsByPost = 42457, prizeByPost = 42450;

TEST_F(GuildRaidEnd, SendsWhatNobodyHasTaken)
{
    closeAll();
    for (int times = 0; times < 2; ++times)
    {
        endRaid();
        server.change(me, [&](Account& account) {
            EXPECT_EQ(goodsOf(account, stepsByPost), stepsReached);
            EXPECT_EQ(goodsOf(account, boxesByPost).size(), times == 0 ? 0u : 6u) << "until the next raid is over";
        });
    }
}

TEST_F(GuildRaidEnd, PaysWhoeverLeavesRightAfterItAndNotAgainWhenTheyComeBack)
{
    closeAll();
    pass(71h + 1s);
    DBSend_OutGuild();
    player->wait(1);
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<Guild>().number, 0);
        EXPECT_EQ(goodsOf(account, stepsByPost), stepsReached);
        EXPECT_EQ(goodsOf(account, boxesByPost).size(), 6u);
        EXPECT_GE(goodsOf(account, prizeByPost).size(), 1u);
    });
    changeAccount([](Account& account) {
        joinGuild(account, *findStandingGuild(earlyBirds, Folder("content/tables")));
        account.part<Guild>().seen = toText(utcNow());
    });
    enter();
    openRaid();
    EXPECT_EQ(guild()->gGuildRaidParticipateRewardData.rewardAcceptList, (std::vector{1, 1, 0, 0, 0}));
}

// It is theirs, or in the post.
using LastStep = AtTheMoment<GuildRaidEnd>;

TEST_P(LastStep, IsTakenOrSent)
{
    const Instant next = readInstant(guild()->FloorOf(GuildFloor::Raid).nextPlayStartTime);
    tap("gPRBtn");
    player->wait(1);
    const int64_t before = purse().gold;
    press(next, [&] { player->tap("gAcceptBtn"); });
    pass(1min);
    enter();
    server.change(me, [&](Account& account) {
        const bool isSent = goodsOf(account, stepsByPost) == stepsReached;
        EXPECT_EQ(account.gold, before + (isSent ? 0 : 200));
    });
}

INSTANTIATE_TEST_SUITE_P(Seconds, LastStep, lastSeconds);

// The list of keys shows these places as one.
TEST(GuildRaidPlaces, AreWorthTheSameInOneRow)
{
    const Folder tables("content/tables");
    const Json& places = tableRows(tables, "server/raid.json", "places");
    for (const size_t first : {5, 7})
        for (const char* worth : {"keys", "rises"})
            EXPECT_EQ(places.at(first - 1).at(worth), places.at(first).at(worth)) << first;
}

struct GuildRaidEndOnABadDay : OnABadDay<GuildRaidEnd>
{
};
TEST_P(GuildRaidEndOnABadDay, PaysOnce)
{
    Purse before = purse(), after = before + Purse{.gold = 200};
    if (day.mode == "raidjoinreward")
    {
        tap("gPRBtn");
        player->wait(1);
        spoil([&] { tap("gAcceptBtn"); });
    }
    else
    {
        endRaid();
        openTab(eRaidUITabType::REWARD);
        const auto& boxes = guild()->gGuildRaidRewardData.rewardBoxDataList;
        const auto goods = std::ranges::find(boxes, e_RewardType::Mater, [](const sGuildRaidRewardBoxData& box) {
            return box.rewardItemData.reward_kind;
        });
        ASSERT_NE(goods, boxes.end());
        const s_RewardItemData find = goods->rewardItemData;
        before = purse();
        after = before + Purse{.materials = {{find.reward_value, find.reward_amount}}};
        spoil([&] { openBox(size_t(goods - boxes.begin())); });
    }
    enter();
    expectAllOrNothing(before, after);
}
INSTANTIATE_TEST_SUITE_P(Taking, GuildRaidEndOnABadDay, badDaysOf("raidjoinreward", "raidfinrewardpick"));

} // namespace
