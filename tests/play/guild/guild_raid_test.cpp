#include "data/cash_prices.h"
#include "guild/raid/raid_party.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "heroes/user_heroes.h"
#include "server/guild/raids.h"
#include "server/heroes/heroes.h"
#include "server/social/mailbox.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "tests/play/last_second.h"

using namespace quillhaven;

namespace
{

constexpr int forest = 1; // the first stage, for guards

class GuildRaid : public InGuild
{
protected:
    GuildRaid()
    {
        changeAccount([](Account& account) {
            account.part<Guild>().seen = toText(utcNow());
            for (const int guard : {1, 1, 1, 7, 10})
                account.part<Heroes>().add(guard, 2, true);
        });
        enter();
    }

    void weaken() // one blow will do
    {
        changeAccount([](Account& account) { account.part<Raid>().stages.front().hp = 1; });
        enter();
    }

    void goToForest()
    {
        OpenScreen<UIPanelGuildRaid>()->StartUI({});
        player->waitToSee("Forest troll");
        player->wait(1);
        tap("Forest troll");
        tap("To the fight");
    }

    void choose() // who goes there
    {
        goToForest();
        tap("Send heroes");
        tap("Choose for me");
        player->wait(2);
    }

    // The server takes its time, and the player leaves before it answers.
    void leaveDuring(const std::string& mode, const std::function<void()>& act)
    {
        server.faults.play(silence, mode);
        act();
        player->wait(0.5);
        UiManager::Instance()->AllPanelClose(); // as when an event ends: the back key would wait
        player->wait(2);
        server.faults.end();
        player->wait(2);
    }

    static long lettersWithSpoils(Account& account)
    {
        constexpr int spoils = 42530;
        return std::ranges::count(account.part<Mailbox>().letters, spoils,
                                  [](const auto& letter) { return letter.second.title; });
    }

    static const sGuildRaidStageServerData& stage() { return guild()->GetRaidStageServerData(forest); }
    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(GuildRaid, SendsFourHeroesWhoHurtTheMonsterAndRest)
{
    choose();
    show("raid_party");
    const UserHeroes party = SelectDungeonUserHeroDataList();
    ASSERT_EQ(party.size(), 4u);
    tap("Charge!");
    player->wait(4);
    show("raid_fight");
    EXPECT_LT(stage().remainHP, stage().maxHP);
    EXPECT_EQ(stage().myCharIdxList.size(), 4u);
    EXPECT_GT(guild()->gPersonalRaidPoint, 0);

    const int64_t before = cash();
    tap("End it now");
    tap("End it now");
    tap("Yes, end it");
    player->wait(1);
    EXPECT_LT(cash(), before);
    EXPECT_TRUE(stage().myCharIdxList.empty());
    for (const s_UserHeroData& hero : party)
        EXPECT_GT(GetUserHeroDataByUserIndex(hero.index).raidCoolTime, utcNow());

    const int left = stage().remainHP;
    enter();
    expectAgreement();
    choose();
    EXPECT_EQ(stage().remainHP, left);
    EXPECT_EQ(world().find("gStageHPLabel")->get<Label>()->text, std::to_string(stage().maxHP));
    for (const s_UserHeroData& hero : SelectDungeonUserHeroDataList())
        EXPECT_FALSE(std::ranges::count(party, hero.index, &s_UserHeroData::index)) << "who has to rest";

    // While they are being chosen, others bring it down.
    const UserHeroes late = SelectDungeonUserHeroDataList();
    ASSERT_FALSE(late.empty());
    server.change(me, [](Account& account) {
        RaidStage& stage = account.part<Raid>().stages.front();
        stage.hp = 0;
        stage.opens = toText(utcNow() + 3600s);
    });
    tap("Charge!");
    player->wait(2);
    EXPECT_FALSE(IsOpen(e_UiPanel_GuildRaidLobby));
    EXPECT_LE(GetUserHeroDataByUserIndex(late.front().index).raidCoolTime, utcNow());
}

// A slow device draws few frames, and its player is no more patient.
TEST_F(GuildRaid, HearsWhoChargesRightAfterChoosing)
{
    constexpr double slow = 0.2;
    goToForest();
    tap("Send heroes");
    player->tap("Choose for me");
    for (int frames = 0; frames < 4; ++frames)
        player->game.frame(slow);
    player->tap("Charge!");
    player->waitToSee("End it now");
}

// The server knows them, whatever it is told.
TEST_F(GuildRaid, CountsWhatTheHeroesAreWorth)
{
    constexpr int shield = 1, boast = 1'000'000, best = 3;
    changeAccount([](Account& account) { account.part<Heroes>().owned.rbegin()->second.weapons = {shield}; });
    enter();
    choose();
    const UserHeroes party = SelectDungeonUserHeroDataList();
    DBSend_GuildRaidStageEnter(forest, GetDungeonHeroUserIndexList(), boast, best, boast);
    player->wait(1);
    EXPECT_EQ(stage().maxHP - stage().remainHP, RaidPowerOf(party));
    EXPECT_EQ(guild()->gPersonalRaidPoint, RaidGrade(RaidPowerOf(party), guild()->GetGuildRaidPersonalHP()));
    const Duration left = stage().currentRaidTime - utcNow();
    EXPECT_EQ(left.wholeSeconds(), stage().raidTime - RaidSecondsSaved(party, stage().raidTime));
}

TEST_F(GuildRaid, PaysOnceWhenAMonsterFalls)
{
    weaken();
    const int64_t before = gold();
    choose();
    tap("Charge!");
    player->waitToSee("One monster less!");
    show("raid_won");
    EXPECT_EQ(gold(), before + 300);
    enter();
    expectAgreement();
    OpenScreen<UIPanelGuildRaid>()->StartUI({});
    player->wait(4);
    show("raid_map");
    EXPECT_FALSE(player->sees("One monster less!"));
    EXPECT_EQ(gold(), before + 300);
}

TEST_F(GuildRaid, AgreesWithWhoeverLeavesTooEarly)
{
    choose();
    const int hero = SelectDungeonUserHeroDataList().front().index;
    leaveDuring("raidstageenter", [&] { player->tap("Charge!"); });
    EXPECT_GT(GetUserHeroDataByUserIndex(hero).raidCoolTime, utcNow());

    goToForest();
    const int64_t before = cash();
    tap("End it now");
    tap("End it now");
    leaveDuring("raidstageinstantdone", [&] { player->tap("Yes, end it"); });
    EXPECT_LT(cash(), before);
    expectAgreement();
}

TEST_F(GuildRaid, PaysWhoeverLeavesTooEarly)
{
    weaken();
    choose();
    const int64_t before = gold();
    leaveDuring("raidstageenter", [&] { player->tap("Charge!"); });
    EXPECT_EQ(gold(), before + 300);

    changeAccount([](Account& account) { account.part<Raid>().stages[1].isOwed = true; });
    enter();
    leaveDuring("raidstageinfo", [] { OpenScreen<UIPanelGuildRaid>()->StartUI({}); });
    EXPECT_EQ(gold(), before + 300 + 400);
    expectAgreement();
}

TEST_F(GuildRaid, SendsEverybodyHomeWhilePointsAreCounted)
{
    goToForest();
    pass(readInstant(guild()->FloorOf(GuildFloor::Raid).nowPlayEndTime) + 30s - utcNow());
    tap("Send heroes");
    player->wait(1);
    for (const e_UiPanel screen : {e_UiPanel_GuildRaidEnter, e_UiPanel_GuildRaidLobby, e_UiPanel_GuildRaid})
        EXPECT_FALSE(IsOpen(screen)) << screen;
}

TEST_F(GuildRaid, EndsWithBoxesAndSendsWhatNobodyFetched)
{
    changeAccount([](Account& account) {
        RaidStage& stage = account.part<Raid>().stages.front();
        for (int times = 0; times < 2; ++times)
        {
            stage.hp = 1;
            attackStage(account, Folder("content/tables"), stage, {.who = account.guid, .power = 1}, utcNow());
        }
        EXPECT_EQ(lettersWithSpoils(account), 1) << "from the first time";
    });
    setUtcNow(utcNow() + 73 * 3600s);
    enter();
    server.change(me, [](Account& account) { EXPECT_EQ(lettersWithSpoils(account), 2); });

    OpenScreen<UIPanelGuildRaid>()->StartUI({});
    player->wait(2);
    show("raid_boxes");
    EXPECT_GT(guild()->gGuildRaidPoint, 0); // the next one is under way
    const int keys = guild()->gGuildRaidRewardData.remainKeyCount;
    ASSERT_GT(keys, 0);
    player->tap(*engine::world().find("gRaidRewardBoxList")->child(size_t(0)));
    player->waitToSee("Thank you!");
    show("raid_find");
    tap("Thank you!");
    EXPECT_EQ(guild()->gGuildRaidRewardData.remainKeyCount, keys - 1);
    enter();
    expectAgreement();
}

using RaidAtItsEnd = AtTheMoment<GuildRaid>;

TEST_P(RaidAtItsEnd, TakesHeroesUntilThenAndLosesNone)
{
    changeAccount([](Account& account) {
        account.part<Guild>().joined = toText(utcNow() - 70h); // an hour is left
        account.part<Guild>().seen = toText(utcNow());
    });
    enter();
    choose();
    const int hero = SelectDungeonUserHeroDataList().front().index;
    press(readInstant(guild()->FloorOf(GuildFloor::Raid).nowPlayEndTime), [&] { player->tap("Charge!"); });
    enter();
    server.change(me, [=](Account& account) {
        const bool hasGone = account.part<RaidHeroes>().byNumber.contains(hero);
        EXPECT_EQ(GetUserHeroDataByUserIndex(hero).raidCoolTime > utcNow(), hasGone);
    });
}

INSTANTIATE_TEST_SUITE_P(Seconds, RaidAtItsEnd, lastSeconds);

using FightAtItsEnd = AtTheMoment<GuildRaid>;

TEST_P(FightAtItsEnd, CanBeEndedForCashUntilThen)
{
    choose();
    tap("Charge!");
    player->wait(4);
    tap("End it now");
    tap("End it now");
    const Purse before = purse();
    press(stage().currentRaidTime, [&] {
        if (player->sees("Yes, end it"))
            player->tap("Yes, end it");
    });
    EXPECT_TRUE(IsOpen(e_UiPanel_GuildRaid)) << "the raid goes on";
    expectAllOrNothing(before, before + Purse{.cash = -Get_Instant_Cash3(1, e_InstatntCashType::DUNGEON)});
}

INSTANTIATE_TEST_SUITE_P(Seconds, FightAtItsEnd, lastSeconds);

using GuildRaidOnABadDay = OnABadDay<GuildRaid>;

TEST_P(GuildRaidOnABadDay, GivesAndTakesOnce)
{
    constexpr int log = 700;
    const bool isForCash = GetParam().mode == "raidstageinstantdone";
    if (!isForCash)
        weaken();
    choose();
    Purse change{.gold = 300, .exp = 20, .materials = {{log, 1}}};
    if (isForCash)
    {
        tap("Charge!");
        player->wait(4);
        tap("End it now");
        tap("End it now");
        change = {.cash = -Get_Instant_Cash3(int((stage().currentRaidTime - utcNow()).wholeSeconds()),
                                             e_InstatntCashType::DUNGEON)};
    }
    const Purse before = purse();
    spoil([&] { player->tap(isForCash ? "Yes, end it" : "Charge!"); });
    enter();
    expectAllOrNothing(before, before + change);
}

// Who is told that there is nothing to end goes on playing.
std::vector<BadDay> raidDays()
{
    std::vector<BadDay> days = listBadDays({"raidstageenter", "raidstageinstantdone"});
    for (BadDay& day : days)
        if (day.mode == "raidstageinstantdone" && day.name == "refused")
            day.ending = BadDay::Late;
    return days;
}

INSTANTIATE_TEST_SUITE_P(Fighting, GuildRaidOnABadDay, testing::ValuesIn(raidDays()));

} // namespace
