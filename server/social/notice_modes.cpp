// What hangs on the notice board and stands in the newspaper. Each hangs for some days, one after the other, as the
// table "server/notices" says.
#include "data/constants.h"
#include "engine/text.h"
#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

// A set keeps each number once, so reading a notice twice changes nothing. A page that comes back
// in a later turn has another number and counts as unread again.
struct ReadNotices
{
    static constexpr auto part = "readNotices";
    std::set<int> opened, confirmed, proclaimed; // by number
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ReadNotices, opened, confirmed, proclaimed)
};

// The page points into the table's own rows, so a Notice is good only as long as those tables stay
// in place.
struct Notice
{
    int number = 0; // another one each time that it hangs there
    int kind = 0;
    const Json* page = nullptr;
    Instant end;
};

// Some belong to a season, and some to its first days.
const Json& pageOf(const Json& pages, int turn, int season, bool hasJustBegun)
{
    // A page without a season fits whichever one is asked for, as that is its default. Pages
    // marked isFirst hang only when the season has just begun, and then the others give way to
    // them.
    std::vector<const Json*> ofFirstDays, others;
    for (const Json& page : pages)
        if (page.value("season", season) == season)
            (page.value("isFirst", false) ? ofFirstDays : others).push_back(&page);
    const auto& fitting = hasJustBegun && !ofFirstDays.empty() ? ofFirstDays : others;
    // With three pages, turn 2857 takes 2857 % 3 = 1, the second page. The list must not be empty,
    // since there is no remainder by zero, so the table needs an ordinary page for each season.
    return *fitting.at(size_t(turn) % fitting.size());
}

std::vector<Notice> noticesNow(const Folder& tables)
{
    constexpr int perKind = 100'000;
    std::vector<Notice> notices;
    for (const Json& board : tableRows(tables, "server/notices.json"))
    {
        const int kind = board.at("kind");
        const Duration lasts = 24h * board.at("days").get<int>();
        // Turns are counted from the start of the clock. With 7 days to a turn, day 20000 falls in
        // turn 2857, which began on day 19999 and ends on day 20006.
        const int turn = int(utcNow().ticks / lasts.ticks);
        // The season is asked for the start of the turn, not for now, so that a page does not
        // change while it hangs.
        const int season = seasonOfYear(tables, {turn * lasts.ticks});
        const bool hasJustBegun = season != seasonOfYear(tables, {(turn - 1) * lasts.ticks});
        // Kind 2 in turn 2857 gets the number 202857. The kinds keep apart only while turns stay
        // below perKind.
        notices.push_back({kind * perKind + turn,
                           kind,
                           &pageOf(board.at("pages"), turn, season, hasJustBegun),
                           {(turn + 1) * lasts.ticks}});
    }
    return notices;
}

Reply countNotices(const Request& request)
{
    const auto& opened = request.player.part<ReadNotices>().opened;
    int notices = 0, news = 0;
    for (const Notice& notice : noticesNow(request.tables))
        (notice.kind == sPostNoticeData::news ? news : notices) += !opened.contains(notice.number);
    return {.data = {0, notices, 0, news}};
}

Reply listNotices(const Request& request)
{
    const ReadNotices& read = request.player.part<ReadNotices>();
    Json rows = Json::array();
    for (const auto& [number, kind, page, end] : noticesNow(request.tables))
        rows.push_back({number, kind, page->at("hero"),
                        inEachLanguage({page->at("title"), page->at("text")}, request.tables),
                        Json{int(sPostNoticeData::OfGame), page->at("picture")}, page->value("link", ""), toText(end),
                        int(!read.opened.contains(number)), int(read.confirmed.contains(number))});
    return {.data = std::move(rows)};
}

Reply readNotice(const Request& request)
{
    ReadNotices& read = request.player.part<ReadNotices>();
    const int notice = Number(request.data[1]);
    read.opened.insert(notice);
    if (Number(request.data[2]) == 1)
        read.confirmed.insert(notice);
    return {};
}

// A new headline is cried over the town once, for those who have a mailbox to read on.
Reply proclaimNews(const Request& request)
{
    constexpr int cry = 77058;
    const bool isAtSignIn = Number(request.ping[1]) == 1; // where nobody would see it
    // Leaving before the loop matters: nothing is marked as proclaimed, so the headline can still
    // be cried later.
    if (isAtSignIn || request.player.level < UnlockLevels::mailboxBtnLevel)
        return {};
    Json lines = Json::array();
    // The second of what insert returns is true only for a number that was not there yet, which
    // lets a headline through once. The kind is checked first, or other notices would be marked
    // too. Only the language that the request names is told, and its first text is the pattern
    // that takes in the title.
    for (const Notice& notice : noticesNow(request.tables))
        if (notice.kind == sPostNoticeData::news &&
            request.player.part<ReadNotices>().proclaimed.insert(notice.number).second)
            for (const Json& words : inEachLanguage({cry, notice.page->at("title")}, request.tables))
                if (words[0] == request.data[1].AsText())
                    lines.push_back(
                        Json::array({formatText(words[1][0].get<std::string>(), words[1][1].get<std::string>())}));
    return {.data = std::move(lines)};
}

} // namespace

const Modes noticeModes{
    {"ingamenotice", proclaimNews},
    {"communitystat", countNotices},
    {"communitylist", listNotices},
    {"communityread", readNotice},
};

} // namespace quillhaven
