#include <algorithm>
#include <map>
#include <set>

#include "server/events/calendar.h"
#include "server/events/daily_gifts.h"
#include "server/events/news.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/sign_in.h"

namespace quillhaven
{

namespace
{

// Who the player was as they signed in, and what has greeted them.
struct Start
{
    static constexpr auto part = "start";

    int64_t level = 0;
    std::string time;
    std::map<std::string, std::string> told; // since when it has been on
    std::set<int> notices;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Start, level, time, told, notices)
};

// The season's hangs on the board all the time, and that of the weekend fair while it is on.
Json popupNotices(Account&, const Folder& tables)
{
    constexpr int ofFair = 7;
    Json notices{seasonOfYear(tables, utcNow())};
    if (operationEventAt(tables, utcNow()).start <= utcNow())
        notices.push_back(ofFair);
    return notices;
}

bool isFor(const Account& player, const Json& notice, const Json& hanging)
{
    enum
    {
        Index,
        HasToHang,
        LowestLevel = 10,
        HighestLevel,
    };
    const bool isShown = notice.at(HasToHang) == 0 || std::ranges::count(hanging, notice.at(Index)) > 0;
    return isShown && player.level >= notice.at(LowestLevel) && player.level <= notice.at(HighestLevel);
}

// Who opens a newcomers' gift at this start has enough to read.
bool isWelcomed(Account& player)
{
    const auto& gifts = player.part<DailyGifts>();
    return gifts.newcomersGifts < DailyGifts::newcomersDays && gifts.newcomersDay != nextMidnight(wholeTimeForm);
}

// All others greet the player now.
Json knownNotices(Account& player, const Folder& tables)
{
    auto& start = player.part<Start>();
    start.level = player.level;
    start.time = toText(utcNow());
    constexpr int firstGreeted = 5; // what greets younger players ends before the notices
    const bool mayGreet = player.level >= firstGreeted && !isWelcomed(player);
    const std::set<int> read = mayGreet ? std::exchange(start.notices, {}) : std::set<int>();
    const Json hanging = popupNotices(player, tables);
    Json known = Json::array();
    for (const Json& notice : tableRows(tables, "noticepopup.json"))
    {
        const int index = notice.at(0);
        const bool greets = mayGreet && isFor(player, notice, hanging);
        if (greets)
            start.notices.insert(index);
        if (!greets || read.contains(index))
            known.push_back(index);
    }
    return known;
}

// And the notices: a fair may have begun since the player signed in.
Reply tellOperationEvent(const Request& request)
{
    const OperationEvent event = operationEventAt(request.tables, utcNow());
    return {
        .data = {toText(event.start), toText(event.end), event.material, popupNotices(request.player, request.tables)}};
}

} // namespace

bool isNewTo(Account& player, const std::string& what, Instant since, int64_t level)
{
    auto& start = player.part<Start>();
    const std::string begun = toText(since);
    return start.level >= level && start.time >= begun && std::exchange(start.told[what], begun) != begun;
}

bool isNewTo(Account& player, const std::string& what, const Span& season, int64_t level)
{
    constexpr auto farewell = 72h;
    return utcNow() < season.end - farewell && isNewTo(player, what, season.start, level);
}

const Modes operationEventModes{{"eventbwinfo", tellOperationEvent}};
const ToldAtSignIn popupNoticesTold{{51, popupNotices}, {"knownNotices", knownNotices}};

} // namespace quillhaven
