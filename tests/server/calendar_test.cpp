#include "server/events/calendar.h"

#include <set>

#include "events/season/event_news.h"
#include "server/events/daily_gifts.h"
#include "server/game_tables.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

struct CalendarTest : ServerTest
{
    CalendarTest() { holdEvents(true); }

    const Folder tables{"content/tables"};
    const Instant newYear = *parseInstant("270101000000");
};

TEST_F(CalendarTest, AYearHasOneEventAfterTheOtherAndNoDullDay)
{
    RunningEvent last = eventAt(tables, newYear);
    std::set<std::pair<EventType, int>> seen;
    for (Instant now = newYear; now < newYear + 365 * 24h; now += 1h)
    {
        const RunningEvent event = eventAt(tables, now);
        ASSERT_TRUE(event.start <= now && now < event.end) << toText(now);
        ASSERT_TRUE(event.start == last.start || event.start == last.end) << toText(now);
        last = event;
        seen.emplace(event.type, event.index);

        const OperationEvent operation = operationEventAt(tables, now);
        ASSERT_LT(now, operation.end) << toText(now);
        const bool isWeekend = operation.start <= now;
        EXPECT_TRUE(event.type != EventType::Always || isWeekend) << "nothing is on at " << toText(now);
        for (const Span& span : {passSeasonAt(tables, now), timeAttackAt(tables, now)})
            ASSERT_TRUE(span.start <= now && now < span.end) << toText(now);
    }

    EXPECT_NE(passSeasonAt(tables, newYear).start, timeAttackAt(tables, newYear).start) << "not all on one morning";
    for (const auto& [type, index] : seen)
    {
        const Instant start = nextStart(tables, type, index, newYear);
        EXPECT_GE(start, newYear);
        const RunningEvent event = eventAt(tables, start);
        EXPECT_EQ(std::tuple(event.type, event.index, event.start), std::tuple(type, index, start));
    }
    for (const Json& row : tableRows(tables, "SeasonEvent.json"))
        EXPECT_TRUE(seen.contains({EventType::Season, row.at(0)})) << row.at(0);
    for (const Json& row : tableRows(tables, "MinigameEvent.json"))
        EXPECT_TRUE(seen.contains({EventType::MiniGame, row.at(0)})) << row.at(0);
}

TEST_F(CalendarTest, StartsAreThoseToComeOrNone)
{
    const Instant season = nextStart(tables, EventType::Season, 1, newYear);
    EXPECT_EQ(nextStart(tables, EventType::Season, 1, season), season);
    EXPECT_EQ(nextStart(tables, EventType::Season, 1, season + 1s), season + 28 * 24h);
    EXPECT_FALSE(nextStart(tables, EventType::Season, 99, newYear).isSet());
}

TEST_F(CalendarTest, PlayersHearOfWhatIsOn)
{
    signIn(beNew());
    const Instant start = nextStart(tables, EventType::MiniGame, 3, newYear);
    setUtcNow(start + 1h);
    const Json told = ask("eventinfo");
    EXPECT_EQ(told.at(0), Json({2, 3, toText(start), toText(start + 3 * 24h), 0, 1, 0}));
    EXPECT_EQ(told.at(4).at(0), Json({2, 3, toText(start), toText(start + 3 * 24h)}));
    std::set<std::pair<int, int>> events;
    for (const Json& event : told.at(4))
        EXPECT_TRUE(events.emplace(event.at(0), event.at(1)).second) << "each stands there once";

    const OperationEvent weekend = operationEventAt(tables, start);
    const int ofSeason = seasonOfYear(tables, start), ofFair = 7;
    EXPECT_EQ(ask("eventbwinfo"),
              Json({toText(weekend.start), toText(weekend.end), weekend.material, Json::array({ofSeason})}));
    setUtcNow(weekend.start + 1h);
    EXPECT_EQ(ask("eventbwinfo").at(3), (Json{ofSeason, ofFair}));
}

TEST_F(CalendarTest, WhatIsNewIsToldOnceAtTheFirstStartThatFindsIt)
{
    const std::string device = beNew(), me = signIn(device).at(0).dump();
    const auto event = [&] { return EventNews(ask("eventinfo").at(0).at(6).get<int>()); };
    const auto isRaceNew = [&] { return ask("myta", {me}).at(3) == 1; };
    const auto isPassNew = [&] { return ask("mybattle", {me}).at(2).at(2).at(0).at(7) == 1; };
    const auto newNotices = [&] {
        signIn(device);
        return tableRows(tables, "noticepopup.json").size() - reply.at("knownNotices").size();
    };
    const Instant games = nextStart(tables, EventType::MiniGame, 3, newYear),
                  season = nextStart(tables, EventType::Season, 1, games);
    setUtcNow(games + 1h);
    server.change(std::stoll(me), [](Account& account) {
        account.level = 12;
        account.part<DailyGifts>().newcomersGifts = DailyGifts::newcomersDays; // or that is enough for one start
    });
    EXPECT_TRUE(!isRaceNew() && !isPassNew()) << "in the middle of play";
    EXPECT_GT(newNotices(), 0u);
    EXPECT_TRUE(isRaceNew() && isPassNew());
    EXPECT_EQ(newNotices(), 0u);
    EXPECT_FALSE(isRaceNew() || isPassNew());
    const std::pair<Instant, EventNews> days[] = {{games + 1h, EventNews::Begun},
                                                  {games + 25h, EventNews::NewDay},
                                                  {season + 1h, EventNews::Begun},
                                                  {season + 25h, EventNews::None}};
    for (const auto& [day, told] : days)
    {
        setUtcNow(day);
        signIn(device);
        EXPECT_EQ(event(), told);
        EXPECT_EQ(event(), EventNews::None);
    }
}

TEST_F(CalendarTest, SeasonsAskForAnotherThingAtEachStep)
{
    const SeasonStep second = stepOf(tables, 1, 2);
    EXPECT_TRUE(second.find && second.product && second.building);
    for (const SeasonStep& none : {stepOf(tables, 1, 0), stepOf(tables, 1, 9), stepOf(tables, 99, 1)})
        EXPECT_EQ(none.find, 0);
}

TEST_F(CalendarTest, ShopsSellWhatFitsTheSeason)
{
    constexpr int beeBox = 2, ofPeriod = 4;
    const std::vector<int> treeOfMonth{17, 17, 1, 1, 1, 15, 15, 15, 16, 16, 16, 17};
    const int64_t player = signIn(beNew()).at(0);
    server.change(player, [](Account& account) {
        account.level = 15;
        account.materials[951] = 10'000;
    });
    for (int month = 1; month <= 12; ++month)
    {
        SCOPED_TRACE(month);
        setUtcNow(*toInstant({2027, month, 15}));
        for (const int tree : {1, 15, 16, 17})
        {
            ask("buyseasonshop", {"1", std::to_string(tree)});
            EXPECT_EQ(reply.at("retcd"), tree == treeOfMonth[size_t(month) - 1] ? Reply::Good : Reply::Ended) << tree;
        }
        const Json offers = ask("checkstatus", {"1", ofPeriod, ""}).at(0).at(1);
        const bool hasBees = std::ranges::any_of(offers, [](const Json& offer) { return offer.at(0) == beeBox; });
        EXPECT_EQ(hasBees, month >= 3 && month < 9) << offers;
    }
}

// Five firs at each fair of the winter, whoever bought them at the last one.
TEST_F(CalendarTest, FairsHaveLimitedThingsAnew)
{
    constexpr int starFir = 20, most = 5;
    const int64_t player = signIn(beNew()).at(0);
    Instant fair = operationEventAt(tables, newYear).start;
    for (int fairs = 0; fairs < 2; ++fairs)
    {
        setUtcNow(fair + 1h);
        server.change(player,
                      [&](Account& account) { account.materials[operationEventAt(tables, utcNow()).material] = 1000; });
        for (int bought = 0; bought <= most; ++bought)
        {
            ask("buyeventbw", {"1", std::to_string(starFir)});
            EXPECT_EQ(reply.at("retcd"), bought < most ? Reply::Good : Reply::Refused);
        }
        EXPECT_EQ(ask("seasonshophistory").at(1).at(0).at(2), most);
        fair = operationEventAt(tables, operationEventAt(tables, fair).end + 1h).start;
    }
}

} // namespace
