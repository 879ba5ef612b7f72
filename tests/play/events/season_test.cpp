// The events of the calendar as the player meets them.
#include "events/places/hv_event_objects_manager.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "events/season/ui_panel_season_event.h"
#include "production/storehouse/inventory.h"
#include "server/events/season.h"
#include "server/modes.h"
#include "server/town/residents.h"
#include "tests/play/bad_day.h"
#include "tests/play/event_days.h"
#include "tests/play/last_second.h"
#include "tests/play/visits.h"
#include "town/ground/season_mood.h"
#include "town/units/unit_roles.h"

namespace
{

using namespace quillhaven;

class Seasons : public EventDays
{
protected:
    Seasons()
    {
        changeAccount([](Account& account) { account.level = 6; });
    }

    static Ref<SeasonEventManager> events() { return SeasonEventManager::Instance(); }

    void moveTo(Instant time) // while the town is played
    {
        setUtcNow(time);
        player->wait(8);
    }

    static std::multiset<int> buildings() // of an event
    {
        std::multiset<int> kinds;
        for (const FieldUnitPtr& unit : town()->_fieldUnitList)
            if (IsSeasonal(unit->unit_type))
                kinds.insert(unit->unit_index);
        return kinds;
    }

    static std::multiset<int> buildingsOf(const s_SeasonEvent_UnitInfo& layout)
    {
        std::multiset<int> kinds;
        for (const s_SeasonEvent_FieldUnitInfo& unit : layout.fieldUnitInfoList)
            if (IsSeasonal(_fieldUnit_DB.find(unit.unit_index).unit_type))
                kinds.insert(unit.unit_index);
        return kinds;
    }

    static Ref<Object> expeditionPlace()
    {
        constexpr int ofSeasons = 230;
        return HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(ofSeasons);
    }

    void expectOnly(EventType type, int index)
    {
        SCOPED_TRACE("event " + std::to_string(index) + " of type " + std::to_string(int(type)));
        EXPECT_EQ(events()->CurrentEventIndex, type == EventType::Season ? index : 0);
        EXPECT_EQ(events()->CurrentMiniGameIndex, type == EventType::MiniGame ? index : 0);
        auto& layouts = type == EventType::MiniGame ? miniGameEventUnitData : seasonEventUnitData;
        EXPECT_EQ(buildings(), buildingsOf(layouts.find(index)));
        EXPECT_EQ(bool(expeditionPlace()), type == EventType::Season);
        EXPECT_EQ(events()->UIShortCutState(), type != EventType::Always) << "the HUD leads there";
    }
};

TEST_F(Seasons, ComeAndGoWhileThePlayerLooks)
{
    const Instant start = nextStart(tables, EventType::MiniGame, 1, utcNow());
    setUtcNow(start - 1h);
    enter();
    closeGreetings();
    show("between");
    Instant time = start - 1h;
    for (const Instant end = start + 28 * 24h; time < end; time = eventAt(tables, time).end + 1min)
    {
        const RunningEvent event = eventAt(tables, time);
        moveTo(time);
        closeGreetings();
        expectOnly(event.type, event.index);
        lookAt({24, 42});
        player->wait(1);
        show("event " + std::to_string(int(event.type)) + "-" + std::to_string(event.index));
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Seasons, GreetOnceAndPayOnce)
{
    const Instant start = nextStart(tables, EventType::Season, 1, utcNow()), end = eventAt(tables, start).end;
    setUtcNow(start + 1min);
    enter();
    EXPECT_TRUE(greets(e_UiPanel_EventStart));
    show("start");

    changeAccount([&](Account& account) {
        auto& guest = account.part<quillhaven::Residents>().byId.rbegin()->second;
        EXPECT_EQ(guest.kind, seasonEventData.find(1).fieldCharacter);
        guest.grade = 2;
        account.part<Season>().points = 5;
    });
    enter();
    EXPECT_FALSE(greets(e_UiPanel_EventStart)) << "it has greeted already";
    closeGreetings();
    EXPECT_EQ(events()->CurrentEventStep, 2);
    EXPECT_EQ(events()->acquiredRewardList, std::vector{1});
    const int64_t before = gold();
    DBSend_EventReward(EventType::Season, 1, 1, 0, 0);
    player->wait(4);
    show("step reward");
    closeGreetings();
    const int64_t paid = gold() - before;
    EXPECT_EQ(paid, events()->GetSeasonEventRewardInfo(1).reward_amount);
    expectAgreement();

    setUtcNow(end + 1s);
    player->wait(2);
    EXPECT_TRUE(greets(e_UiPanel_EventPopup));
    EXPECT_FALSE(player->sees("is yours to keep")) << "there are cherry trees, but the season's own wasn't won";
    show("end");
    EXPECT_TRUE(greets(e_UiPanel_SeasonEventRankReward));
    show("rank reward");
    closeGreetings();
    expectOnly(EventType::Always, 0);
    expectAgreement();
    enter();
    EXPECT_FALSE(greets(e_UiPanel_SeasonEventRankReward)) << "it is paid";
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Seasons, PayWhatTheirTablesSayWhereTheAnswerSaysNothing)
{
    const Instant start = nextStart(tables, EventType::Season, 1, utcNow()), end = eventAt(tables, start).end;
    setUtcNow(start + 1min);
    enter();
    changeAccount([&](Account& account) {
        account.part<quillhaven::Residents>().byId.rbegin()->second.grade = 3;
        account.part<Season>().points = 5;
    });
    for (const char* mode : {"eventreward", "eventrewardrank"})
        server.faults.play({.members = {{"data", Json::array()}}}, mode);
    enter();
    closeGreetings();
    DBSend_EventReward(EventType::Season, 1, 2, 0, 0); // and the one before it
    player->wait(4);
    closeGreetings();
    EXPECT_TRUE(events()->acquiredRewardList.empty());
    expectAgreement();
    setUtcNow(end + 1s);
    player->wait(2);
    EXPECT_TRUE(greets(e_UiPanel_SeasonEventRankReward));
    closeGreetings();
    expectAgreement();
}

TEST_F(Seasons, AreNotAskedForEverWhenNothingFollows)
{
    const Json over{1, 1, toText(utcNow() - 48h), toText(utcNow() - 24h)}, none = Json::array();
    server.faults.play({.members = {{"data", {over, none, none, none, Json::array({over}), 0}}}}, "eventinfo");
    enter();
    asked("");
    player->wait(30);
    EXPECT_EQ(asked("eventinfo"), 0);
}

TEST_F(Seasons, BeginWithOtherWordsWhenTheyReturn)
{
    constexpr auto apart = 28 * 24h;
    std::set<std::string> greetings;
    const Instant december = *toInstant({2027, 12, 1}), start = nextStart(tables, EventType::Season, 4, december);
    for (int times = 0; times < 3; ++times)
    {
        setUtcNow(start + times * apart + 1min);
        enter();
        EXPECT_TRUE(greets(e_UiPanel_EventStart));
        greetings.insert(world().find("descLabel")->get<Label>()->text);
        closeGreetings();
    }
    EXPECT_EQ(greetings.size(), 3u);
}

TEST_F(Seasons, BeginWithTheFirstWordsForWhoHasJustCome)
{
    constexpr auto apart = 28 * 24h;
    const Instant december = *toInstant({2027, 12, 1}), start = nextStart(tables, EventType::Season, 4, december);
    const auto isWelcomed = [&](Instant founded) {
        setUtcNow(start + apart + 1min);
        changeAccount([&](Account& account) {
            account.created = toText(founded, wholeTimeForm);
            account.parts.erase("start");
        });
        enter();
        EXPECT_TRUE(greets(e_UiPanel_EventStart));
        const bool first = player->sees("The nights are long");
        closeGreetings();
        return first;
    };
    EXPECT_TRUE(isWelcomed(start + apart));
    EXPECT_TRUE(isWelcomed(start + 6 * 24h));
    EXPECT_FALSE(isWelcomed(start + 24h));
}

TEST_F(Seasons, LeaveTheTreeThatWasWon)
{
    enterDuring(EventType::Season, 1);
    changeAccount([](Account& account) { account.part<quillhaven::Residents>().byId.rbegin()->second.grade = 4; });
    enter();
    closeGreetings();
    setUtcNow(eventAt(tables, utcNow()).end + 1s);
    player->wait(2);
    EXPECT_TRUE(greets(e_UiPanel_EventPopup));
    EXPECT_TRUE(player->sees("Cherry tree is yours to keep."));
    show("keepsake");
}

TEST_F(Seasons, GiveTreesAndArchesThatCanBePlacedAtOnce)
{
    constexpr int tree = 68, arch = 502, best = 1'000'000;
    enterDuring(EventType::Season, 1);
    changeAccount([](Account& account) {
        account.part<quillhaven::Residents>().byId.rbegin()->second.grade = 4;
        account.part<Season>().paidSteps = 2;
        account.part<Season>().points = best;
    });
    enter();
    closeGreetings();
    tap("Event");
    player->wait(1);
    tap("Collect");
    player->wait(2);
    EXPECT_EQ(BuildingInvenCountByUnitIndex(tree), 1);
    closeAll();
    expectAgreement();

    moveTo(eventAt(tables, utcNow()).end + 1min);
    closeGreetings();
    EXPECT_EQ(BuildingInvenCountByUnitIndex(arch), 1) << "for the first place";
    expectAgreement();
}

TEST_F(Seasons, WaitForTheLevelAndForTheWayHome)
{
    changeAccount([](Account& account) { account.level = 5; });
    enterDuring(EventType::Season, 1);
    closeGreetings();
    expectOnly(EventType::Always, 0);
    server.change(me, [](Account& account) { account.level = 6; });
    UserDataManager::Instance()->UserLevel() = 6;
    events()->CheckActiveEventScheduleByLevelup(6);
    EXPECT_TRUE(greets(e_UiPanel_EventStart));
    closeGreetings();
    expectOnly(EventType::Season, 1);
    enter();
    EXPECT_FALSE(greets(e_UiPanel_EventStart)) << "again";

    visitTown(*player, quilla);
    EXPECT_EQ(buildings(), buildingsOf(seasonEventUnitData.find(0))) << "friends show what comes next";
    setUtcNow(eventAt(tables, utcNow()).end + 1min);
    player->wait(8);
    comeHome(*player);
    closeGreetings();
    expectOnly(EventType::Always, 0);
}

TEST_F(Seasons, FollowTheYear)
{
    std::set<std::string> moods;
    for (const int season : {4, 1, 2, 3})
    {
        const std::string name = "season " + std::to_string(season);
        SCOPED_TRACE(name);
        enterDuring(EventType::Season, season);
        letPeopleOut();
        EXPECT_TRUE(greets(e_UiPanel_EventStart));
        player->wait(1);
        show(name + " greeting");
        closeGreetings();
        expectOnly(EventType::Season, season);
        lookAt({21, 42});
        player->wait(2);
        show(name + " town");
        moods.insert(world().first<SeasonMood>()->object().name);
        OpenScreen<UIPanelSeasonEvent>()->StartSeasonEvent();
        player->wait(1);
        show(name + " screen");
        closeAll();

        setUtcNow(eventAt(tables, utcNow()).end + 1min); // the weather stays
        enter();
        closeGreetings();
        moods.insert(world().first<SeasonMood>()->object().name);
        expectAgreement();
    }
    EXPECT_EQ(moods.size(), 4u);
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(Seasons, EndAsTheyBegan)
{
    enterDuring(EventType::Season, 4);
    changeAccount([](Account& account) { account.part<Season>().index = 1; }); // from when each was the cherry festival
    enter();
    closeGreetings();
    expectOnly(EventType::Season, 1);
    server.change(me, [](Account& account) { EXPECT_EQ(account.part<Season>().index, 1); });
}

// --- What they pay

class SeasonPrize : public EventDays
{
protected:
    SeasonPrize()
    {
        changeAccount([](Account& account) {
            account.level = 6;
            account.part<quillhaven::Residents>().add(
                {.kind = seasonEventData.find(1).fieldCharacter, .grade = 2, .place = Resident::InTown});
        });
        enterDuring(EventType::Season, 1);
        closeGreetings();
        before = purse();
        after = before + Purse{.gold = 500};
    }

    void openSteps()
    {
        tap("Event");
        player->wait(1);
    }

    void beginAnew() // the season greets again
    {
        tap("OK");
        playOn();
        closeGreetings();
        expectAgreement();
    }

    void expectPaidOnceItIsOver()
    {
        setUtcNow(end + 1min);
        player->wait(8);
        closeGreetings();
        expectAgreement();
        EXPECT_EQ(purse(), after);
        enter();
        closeGreetings();
        EXPECT_EQ(purse(), after) << "and only once";
    }

    const Instant end = eventAt(tables, startOf(EventType::Season, 1)).end;
    Purse before, after;
};

using SeasonPrizeOnABadDay = OnABadDay<SeasonPrize>;
TEST_P(SeasonPrizeOnABadDay, IsPaidOnce)
{
    openSteps();
    spoil([&] { tap("Collect"); });
    enter();
    closeGreetings();
    expectAllOrNothing(before, after);
}
INSTANTIATE_TEST_SUITE_P(Asking, SeasonPrizeOnABadDay, badDaysOf("eventreward"));

using SeasonPrizeAtTheEnd = AtTheMoment<SeasonPrize>;
TEST_P(SeasonPrizeAtTheEnd, IsNeitherLostNorPaidTwice)
{
    setUtcNow(end - 1min);
    player->wait(1);
    openSteps();
    press(end, [&] { tap("Collect"); });
    expectPaidOnceItIsOver();
}
INSTANTIATE_TEST_SUITE_P(Seconds, SeasonPrizeAtTheEnd, lastSeconds);
INSTANTIATE_TEST_SUITE_P(TooLate, SeasonPrizeAtTheEnd, testing::Values(Second{"a slow line", 20s, -1s}));

TEST_F(SeasonPrize, WaitsForWhoeverComesBackLater)
{
    player.reset();
    setUtcNow(end + 36h);
    enter();
    expectPaidOnceItIsOver();
}

// The guest was served often enough for another step when the game ended, and the season soon after it.
TEST_F(SeasonPrize, IsDueThoughTheGuestHadNoTimeToRise)
{
    changeAccount([](Account& account) {
        auto& guest = account.part<quillhaven::Residents>().byId.rbegin()->second;
        guest.grade = 1;
        guest.served = 3;
    });
    setUtcNow(end + 1h);
    enter();
    expectPaidOnceItIsOver();
}

} // namespace
