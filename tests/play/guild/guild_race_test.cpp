// How the race ends: places, boxes, and another league.
#include "engine/text.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/race/cowork_race_scroll.h"
#include "guild/raid/race/guild_game_reward_pop.h"
#include "net/db_send_manager.h"
#include "server/guild/missions.h"
#include "server/quests/lessons.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"

using namespace quillhaven;

namespace
{

class GuildRaceEnd : public InGuild
{
protected:
    // The player has done their share, and nobody is ahead of the guild.
    GuildRaceEnd()
    {
        changeAccount([](Account& account) {
            GuildRace& race = ofGuild<GuildRace>(account);
            race.points = 9000;
            race.scores[account.guid] = {.taken = 9, .done = 9, .points = 900};
        });
        enter();
    }

    void openRace(const std::string& tab)
    {
        OpenScreen<UIPanelGuildCoworkScript>()->StartGuildCoworkPanel();
        player->wait(1);
        tap(tab);
        player->wait(1);
    }

    void endRace()
    {
        pass(72h + 2min);
        enter();
    }

    static std::vector<Ref<GuildGameRewardBoxAniScript>> boxes()
    {
        return FindOpenPanel(e_UiPanel_GuildCowork)->getBelow<GuildGameRewardBoxAniScript>();
    }

    void open(size_t box)
    {
        player->tap(boxes().at(box)->object());
        player->wait(0.4);
        if (box == 0)
            show("race_box_bursts");
        player->wait(2.6);
        if (player->sees("You've won"))
            player->pressBack();
        player->wait(0.5);
    }

    static int keysLeft()
    {
        return guild()->coworkMissionData.gm_TotalRewardCnt - guild()->coworkMissionData.gm_takenRewardCnt;
    }
};

TEST_F(GuildRaceEnd, BringsAPlaceAndBoxes)
{
    openRace("rankTab");
    show("race_begins");
    player->wait(10);
    show("race_standing");
    ASSERT_EQ(guild()->coworkMissionRankList.size(), 8u);
    EXPECT_EQ(guild()->coworkMissionRankList.front().gm_GuildIndex, earlyBirds);
    EXPECT_EQ(guild()->coworkMissionRankList.front().gm_rank, 1);
    const int league = guild()->coworkMissionData.gm_LeagueIndex;
    tap("The Early Birds");
    EXPECT_TRUE(IsOpen(e_UiPanel_GuildHistory));
    closeAll();

    endRace();
    EXPECT_TRUE(guild()->Is_GuildMissionReward());
    openRace("rewardTab");
    show("race_boxes");
    const int keys = keysLeft();
    EXPECT_GT(keys, 0);
    for (size_t box = 0; box < boxes().size(); ++box)
        open(box);
    show("race_boxes_open");
    EXPECT_EQ(keysLeft(), 0);
    expectAgreement();

    enter();
    expectAgreement();
    EXPECT_FALSE(guild()->Is_GuildMissionReward());
    EXPECT_EQ(guild()->FloorOf(GuildFloor::Race).floorLevel, league + 1);
    openRace("leagueTab");
    player->wait(1);
    show("race_league");
    tap("rewardInfoBtn");
    EXPECT_TRUE(player->sees(formatText("finish {0} missions", leastMissions(league + 1, Folder("content/tables")))));
}

// Elsewhere the first box may be number 0.
TEST_F(GuildRaceEnd, BringsWhatIsInABoxWhateverItsNumber)
{
    endRace();
    openRace("rewardTab");
    const int keys = keysLeft();
    server.faults.play({.members = {{"data", {0, {1, 0, 50}}}}}, "guildmissionrewardcollect");
    open(0);
    EXPECT_EQ(keysLeft(), keys - 1);
}

TEST_F(GuildRaceEnd, ShowsTheOwnLaneHoweverFarBehind)
{
    pass(70h);
    changeAccount([](Account& account) {
        account.part<Guild>().seen = toText(utcNow());
        ofGuild<GuildRace>(account).points = 1;
    });
    enter();
    OpenScreen<UIPanelGuildCoworkScript>()->StartGuildCoworkPanel();
    player->wait(1);
    tap("rankTab");
    player->wait(1);
    const auto race = FindScreen<UIPanelGuildCoworkScript>();
    const auto lanes = race->object().getBelow<CoworkRaceScroll>(true).at(0);
    for (const auto& other : lanes->object().parent()->parent()->children())
        other->setActive(other == lanes->object().parent());
    lanes->StartCoworkRaceScroll(*race);
    player->wait(3);
    show("race_lanes");
    EXPECT_TRUE(player->sees("The Early Birds"));
}

TEST_F(GuildRaceEnd, ShowsOnTheHouseAlsoAfterABrokenConnection)
{
    const auto isMarked = [] {
        const auto house = PartOf<FieldUnitObject>(town()->GetUnitOfType(FIELD_GUILD));
        return house && house->HasItemBalloon();
    };
    pass(72h + 2min);
    server.faults.play(serverError, "guildmission");
    enter();
    player->waitToSee("Start Menu", 20);
    server.faults.end();
    tap("OK");
    playOn();
    player->waitUntil(isMarked, 20, "the mark");
}

TEST_F(GuildRaceEnd, CanBeLeftWhenABoxCameTooLate)
{
    endRace();
    openRace("rewardTab");
    server.faults.play(returnCode(offerEnded), "guildmissionrewardcollect");
    player->tap(boxes().front()->object());
    player->wait(1);
    server.faults.end();
    closeAll();
}

using GuildRaceEndOnABadDay = OnABadDay<GuildRaceEnd>;
TEST_P(GuildRaceEndOnABadDay, BringsEachBoxOnce)
{
    endRace();
    openRace("rewardTab");
    const int keys = keysLeft();
    const auto& all = guild()->coworkMissionRewardList;
    const auto goods = std::ranges::find(
        all, e_RewardType::Mater, [](const s_CoworkGameRewardData& box) { return box.cmr_RewardItemData.reward_kind; });
    ASSERT_NE(goods, all.end());
    const s_RewardItemData find = goods->cmr_RewardItemData;
    const Purse before = purse();
    spoil([&] { player->tap(boxes().at(size_t(goods - all.begin()))->object()); });
    enter();
    expectAllOrNothing(before, before + Purse{.materials = {{find.reward_value, find.reward_amount}}});
    openRace("rewardTab");
    EXPECT_EQ(keys - keysLeft(), purse() != before);
}
INSTANTIATE_TEST_SUITE_P(Opening, GuildRaceEndOnABadDay, badDaysOf("guildmissionrewardcollect"));

using GuildRaceNews = InGuild;

TEST_F(GuildRaceNews, ComeOnce)
{
    const auto hears = [this] {
        enter();
        bool isTold = false;
        for (int second = 0; second < 10; ++second)
        {
            isTold |= player->sees("The guild race is on!");
            listen();
            player->wait(1);
        }
        return isTold;
    };
    areOffersWelcome = true;
    changeAccount([](Account& account) { account.part<Lessons>() = Lessons::of(true); });
    EXPECT_TRUE(hears());
    EXPECT_FALSE(hears());
}

TEST_F(GuildRaceNews, ReachWhoeverWaitsForTheNextRace)
{
    for (const char* rest : {"The race rests", "No race just now"}) // in the hall, and inside
    {
        const Instant next = readInstant(guild()->FloorOf(GuildFloor::Race).nextPlayStartTime);
        setUtcNow(next - 10min);
        enter();
        guild()->OpenGuildMainUI();
        player->waitToSee("The race rests");
        if (!player->sees(rest))
            tap("The race rests");
        player->waitToSee(rest);
        setUtcNow(next + 1s);
        player->waitUntil([&] { return !player->sees(rest); }, 10, "the race");
        closeAll();
    }
}

} // namespace
