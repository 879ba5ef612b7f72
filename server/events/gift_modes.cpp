// Gifts for those who come back each day, which arrive as letters.
#include "server/days.h"
#include "server/events/daily_gifts.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/sign_in.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

const Json& gifts(const Request& request, const char* whose)
{
    return tableRows(request.tables, "server/daily_gifts.json", whose);
}

// Newcomers have opened one already. This one lies beside it in the mailbox, and needs no window of its own.
bool comesQuietly(const Request& request)
{
    constexpr int byPlayer = 1; // or as the game starts
    const bool hasOpenedOne = request.player.part<DailyGifts>().newcomersDay == nextMidnight(wholeTimeForm);
    return hasOpenedOne && Number(request.ping[1]) != byPlayer;
}

// The third day in a row brings one thing, and all that stands behind it.
Reply giveOfTheDay(const Request& request)
{
    constexpr int title = 79110, text = 79111, inRow = 3, bonus = inRow;
    const Json& days = gifts(request, "days");
    auto& given = request.player.part<DailyGifts>();
    const std::string today = nextMidnight();
    Json goods = Json::array();
    if (given.day < today)
    {
        const bool cameYesterday = toText(utcNow(), "yyMMdd") == given.day.substr(0, 6);
        given.inRow = cameYesterday ? given.inRow % inRow + 1 : 1;
        given.day = today;
        goods = days.at(size_t(given.inRow) - 1);
        if (given.inRow == inRow)
            goods.insert(goods.end(), days.at(bonus).begin(), days.at(bonus).end());
        sendMail(request.player, {.title = title, .text = text, .goods = goods});
        if (comesQuietly(request))
            goods = Json::array();
    }
    return {.data = {given.inRow, given.day, days, std::move(goods)}};
}

Reply giveNewcomer(const Request& request)
{
    constexpr int title = 79112, text = 79113;
    const Json& days = gifts(request, "newcomers");
    auto& given = request.player.part<DailyGifts>();
    Json goods = Json::array();
    if (given.newcomersGifts < DailyGifts::newcomersDays && beginsAnew(given.newcomersDay, true, wholeTimeForm))
    {
        goods.push_back(days.at(size_t(given.newcomersGifts++)));
        sendMail(request.player, {.title = title, .text = text, .goods = goods});
    }
    return {.data = {days, given.newcomersGifts, std::move(goods), nextMidnight(wholeTimeForm)}};
}

// For tests: it is as if the last ones had come yesterday.
Reply goBackADay(const Request& request)
{
    auto& given = request.player.part<DailyGifts>();
    given.day = toText(utcNow(), "yyMMdd") + "000000";
    given.newcomersDay.clear();
    return {};
}

Json tellDayInRow(Account& player, const Folder&)
{
    return player.part<DailyGifts>().inRow;
}

// From 1 on; above the last day there is nothing left.
Json tellNewcomersNext(Account& player, const Folder&)
{
    return player.part<DailyGifts>().newcomersGifts + 1;
}

} // namespace

const Modes dailyGiftModes{
    {"dailybonusinfo", giveOfTheDay},
    {"dailynewinfo", giveNewcomer},
    {"dailybonusinfotest", goBackADay, Mode::Developer},
    {"dailynewtest", goBackADay, Mode::Developer},
    {"dailyreward", "[]"},
    {"dailyrewardrefresh", "[]"},

    // Nobody asks players for their opinion here.
    {"surveyinfo", "[]"},
    {"surveyreward", "[]"},
};

const ToldAtSignIn dailyGiftsTold{{34, tellDayInRow}, {42, tellNewcomersNext}};

} // namespace quillhaven
