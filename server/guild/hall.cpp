#include "server/guild/hall.h"

#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/chatter.h"
#include "server/social/mailbox.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

constexpr Duration minute = 60s, hour = 3600s;

Words wordsIn(const Json& row, const char* column)
{
    return {row.at(column).at("eng"), row.at(column).at("kor")};
}

bool leadsGuild(int64_t who, const Folder& tables)
{
    return std::ranges::any_of(tableRows(tables, "server/guilds.json"),
                               [who](const Json& row) { return row.at("master") == who; });
}

// The master, and as many others as fate has sent there.
std::vector<int64_t> drawMembers(int guild, int64_t master, size_t count, const Folder& tables)
{
    std::vector<std::pair<uint64_t, int64_t>> drawn;
    for (const Neighbour& who : neighbours(tables))
        if (!leadsGuild(who.guid, tables))
            drawn.emplace_back(chanceOf(who.guid * 1000 + guild, {}), who.guid);
    std::ranges::sort(drawn);
    std::vector<int64_t> members{master};
    for (const auto& [chance, guid] : drawn)
        if (members.size() < count)
            members.push_back(guid);
    return members;
}

std::vector<StandingGuild> readGuilds(const Folder& tables)
{
    std::vector<StandingGuild> all;
    for (const Json& row : tableRows(tables, "server/guilds.json"))
        all.push_back({.number = row.at("number"),
                       .mark = row.at("mark"),
                       .name = wordsIn(row, "name"),
                       .intro = wordsIn(row, "intro"),
                       .notice = wordsIn(row, "notice"),
                       .joinType = row.at("joinType"),
                       .joinLevel = row.at("joinLevel"),
                       .seats = row.at("seats"),
                       .members = drawMembers(row.at("number"), row.at("master"), row.at("members"), tables)});
    return all;
}

std::vector<int> wornCostumes(Account& player)
{
    std::vector<int> worn;
    for (const auto& [key, item] : player.part<Wardrobe>().items)
        if (item.isWorn)
            worn.push_back(item.kind);
    return worn;
}

// Those who consider a request take a minute for it.
void hearOfRequests(Account& player, const Folder& tables)
{
    for (const auto& [number, since] : player.part<Guild>().requests)
        if (const StandingGuild* asked = findGuildAround(player, number, tables);
            asked && utcNow() - readInstant(since) >= minute)
        {
            joinGuild(player, *asked);
            player.part<Guild>().isAccepted = true;
            letMembersTalk(player, tables);
            hearPlayer(player, tables, {.data = player.nickname, .kind = int(eChatType::ENTER_GUILD)});
            return;
        }
}

// Players' guilds bear the number of their founder. Where that one still stands, the next has one that nobody has.
int numberOfNextGuild(Account& founder)
{
    constexpr int players = 1'000'000;
    int number = int(founder.guid);
    while (founder.part<FormerGuilds>().byNumber.contains(number))
        number += players;
    return number;
}

bool isOneOf(const Words& words, const std::string& text)
{
    return text == words.eng || text == words.kor;
}

// Players change their language. What a guild's leaders have written themselves stays as it is.
void speakTheirLanguage(Account& player, const Folder& tables)
{
    Guild& guild = player.part<Guild>();
    const StandingGuild* known = findGuildAround(player, guild.number, tables);
    if (!known)
        return;
    const auto say = [&](std::string& text, const Words& words) {
        if (isOneOf(words, text))
            text = words.in(player.language);
    };
    say(guild.name, known->name);
    say(guild.notice, known->notice);
    say(guild.intro, known->intro);
}

// The guild goes on without the player, unless nobody stays.
void letStandOn(Account& player, const Folder& tables)
{
    Guild& guild = player.part<Guild>();
    auto& former = player.part<FormerGuilds>().byNumber;
    if (guild.members.empty())
    {
        former.erase(guild.number);
        return;
    }
    if (guild.master == player.guid)
        appointMaster(player, tables);
    std::stable_partition(guild.members.begin(), guild.members.end(), [&](int64_t who) { return who == guild.master; });

    const StandingGuild* before = findGuildAround(player, guild.number, tables);
    StandingGuild left = before ? *before : StandingGuild{.number = guild.number, .since = toText(utcNow())};
    const auto update = [](Words& words, const std::string& now) {
        if (!isOneOf(words, now))
            words = {now, now};
    };
    update(left.name, guild.name);
    update(left.intro, guild.intro);
    update(left.notice, guild.notice);
    left.mark = guild.mark;
    left.language = guild.language;
    left.joinType = guild.joinType;
    left.joinLevel = guild.joinLevel;
    left.seats = guild.seats;
    left.members = guild.members;
    former[guild.number] = std::move(left);
}

// Races and raids end without the player, too.
const BooksToClose guildBooks{{[](Account& player, const Folder& tables) { letMembersAct(player, tables, utcNow()); }}};

} // namespace

const std::vector<StandingGuild>& standingGuilds(const Folder& tables)
{
    static std::map<std::filesystem::path, std::vector<StandingGuild>> known;
    const auto path = tables.path("server").value_or("");
    const auto found = known.find(path);
    return found != known.end() ? found->second : known.emplace(path, readGuilds(tables)).first->second;
}

const StandingGuild* findStandingGuild(int number, const Folder& tables)
{
    const auto& all = standingGuilds(tables);
    const auto found = std::ranges::find(all, number, &StandingGuild::number);
    return found != all.end() ? &*found : nullptr;
}

std::vector<const StandingGuild*> guildsAround(Account& player, const Folder& tables)
{
    const auto& former = player.part<FormerGuilds>().byNumber;
    std::vector<const StandingGuild*> around;
    for (const auto& [number, guild] : former)
        around.push_back(&guild);
    for (const StandingGuild& guild : standingGuilds(tables))
        if (!former.contains(guild.number))
            around.push_back(&guild);
    return around;
}

const StandingGuild* findGuildAround(Account& player, int number, const Folder& tables)
{
    const auto& former = player.part<FormerGuilds>().byNumber;
    const auto found = former.find(number);
    return found != former.end() ? &found->second : findStandingGuild(number, tables);
}

GuildGrade Guild::gradeOf(int64_t who) const
{
    return who == master ? GuildGrade::Master : who == subMaster ? GuildGrade::SubMaster : GuildGrade::Member;
}

Duration Guild::absenceOf(int64_t who) const
{
    const auto theirs = deeds.find(who);
    return theirs != deeds.end() && !theirs->second.last.empty() ? utcNow() - readInstant(theirs->second.last)
                                                                 : Duration();
}

Guild& enterGuild(const Request& request)
{
    Account& player = request.player;
    if (player.part<Guild>().number == 0)
        hearOfRequests(player, request.tables);
    speakTheirLanguage(player, request.tables);
    letMembersAct(player, request.tables, utcNow());
    return player.part<Guild>();
}

void joinGuild(Account& player, const StandingGuild& joined)
{
    constexpr uint64_t day = 24 * 60;
    const std::string now = toText(utcNow()), &language = player.language;
    Guild& guild = player.part<Guild>();
    guild = {.number = joined.number,
             .name = joined.name.in(language),
             .notice = joined.notice.in(language),
             .intro = joined.intro.in(language),
             .language = joined.language,
             .mark = joined.mark,
             .joinType = joined.joinType,
             .joinLevel = joined.joinLevel,
             .seats = joined.seats,
             .master = joined.members.front(),
             .members = joined.members,
             .newcomers = {{player.guid, now}},
             .joined = now,
             .seen = now,
             .departures = guild.departures};
    for (const int64_t who : guild.members)
        guild.deeds[who].last = toText(utcNow() - std::chrono::minutes(chanceOf(who, utcNow()) % day));
}

void foundGuild(Account& player, Guild founded)
{
    Guild& guild = player.part<Guild>();
    founded.number = numberOfNextGuild(player);
    founded.master = founded.knownMaster = player.guid;
    founded.joined = founded.seen = toText(utcNow());
    founded.departures = guild.departures;
    guild = std::move(founded);
}

void leaveGuild(Account& player, const Folder& tables)
{
    for (const GuildFarewell& farewell : GuildFarewells::all())
        farewell.send(player, tables);
    letStandOn(player, tables);
    Guild& guild = player.part<Guild>();
    const int departures = guild.departures + 1;
    guild = {.departures = departures, .freeFrom = toText(utcNow() + waitAfterDepartures(departures))};
}

void takeIn(Guild& guild, int64_t newcomer)
{
    guild.members.push_back(newcomer);
    guild.deedOf(newcomer);
    guild.newcomers[newcomer] = toText(utcNow());
}

void sendAway(Guild& guild, int64_t member)
{
    std::erase(guild.members, member);
    guild.newcomers.erase(member);
    if (guild.subMaster == member)
        guild.subMaster = 0;
}

void writeLog(Guild& guild, const std::string& line, Instant at)
{
    constexpr size_t longest = 50;
    guild.log.push_back(toText(at) + line);
    if (guild.log.size() > longest)
        guild.log.erase(guild.log.begin());
}

Duration waitAfterDepartures(int count)
{
    constexpr int most = 6;
    return std::chrono::minutes(10) * std::min(count, most);
}

// The sub-master, or who has come furthest of the others.
void appointMaster(Account& player, const Folder& tables)
{
    Guild& guild = player.part<Guild>();
    const auto levelOf = [&](int64_t who) {
        const Neighbour* member = findNeighbour(who, tables);
        return member ? member->level : 0;
    };
    guild.master = std::exchange(guild.subMaster, 0);
    if (guild.master == 0)
        guild.master = guild.members.empty() ? player.guid : *std::ranges::max_element(guild.members, {}, levelOf);
}

// The hour in which the player has joined begins the first one.
GuildPeriod guildPeriodAt(const Guild& guild, Instant now)
{
    constexpr Duration round = 72 * 3600s;
    Instant first = readInstant(guild.joined);
    first.ticks -= first.ticks % hour.ticks + Duration(std::chrono::seconds(guild.ahead)).ticks;
    const int64_t number = std::max<int64_t>(0, (now - first).ticks / round.ticks);
    const Instant start = first + Duration(number * round.ticks);
    return {int(number), start, start + round - hour, start + round, start + round + round - hour};
}

// Of a long absence, the last days are enough. Where the machine's clock was ahead, they go on from now.
void letMembersAct(Account& player, const Folder& tables, Instant now)
{
    constexpr Duration longest = 3 * 24 * 3600s;
    Guild& guild = player.part<Guild>();
    if (guild.number == 0)
        return;
    if (readInstant(guild.seen) > now)
        guild.seen = toText(now);
    Instant at = std::max(readInstant(guild.seen), now - longest);
    for (at += minute; at <= now; at += minute)
    {
        guild.seen = toText(at);
        for (const MemberWork& work : MemberWorks::all())
            work.act(player, tables, at);
    }
}

void say(Account& player, const Folder& tables, int64_t who, eChatType kind, const std::string& data, int row)
{
    constexpr size_t most = 200;
    GuildChat& chat = ofGuild<GuildChat>(player);
    GuildLine line{.number = ++chat.last, .who = who, .data = data, .kind = int(kind), .row = row};
    if (const Neighbour* member = findNeighbour(who, tables))
    {
        player.part<Guild>().deedOf(who);
        line.name = member->name.in(player.language);
        line.level = member->level;
    }
    else if (who == player.guid)
    {
        line.name = player.nickname;
        line.level = int(player.level);
    }
    else
        line.name = player.part<Guild>().name;
    chat.lines.push_back(std::move(line));
    if (chat.lines.size() > most)
        chat.lines.erase(
            std::ranges::find_if_not(chat.lines, [&](const GuildLine& each) { return isOpenShare(player, each); }));
}

std::string nameOfMember(const Request& request, int64_t guid)
{
    const Neighbour* who = findNeighbour(guid, request.tables);
    return who ? who->name.in(request.player.language) : request.player.nickname;
}

std::vector<Rival> rivalsAt(Account& player, const Folder& tables, GuildFloor game, const GuildPeriod& period,
                            Instant now, int64_t usual, int64_t ownPoints, size_t count)
{
    const Guild& guild = player.part<Guild>();
    const auto seed = [&](int rival) { return chanceOf(rival * 10 + int(game), period.start); };
    std::vector<const StandingGuild*> others;
    for (const StandingGuild* other : guildsAround(player, tables))
        if (other->number != guild.number)
            others.push_back(other);
    std::ranges::sort(others, {}, [&](const StandingGuild* other) { return seed(other->number); });
    others.resize(std::min(others.size(), count - 1));

    const double passed =
        std::clamp((std::min(now, period.end) - period.start).totalSeconds() / (71 * 3600.0), 0.0, 1.0);
    std::vector<Rival> rivals{{.number = guild.number,
                               .mark = guild.mark,
                               .name = guild.name,
                               .costumes = wornCostumes(player),
                               .points = ownPoints,
                               .isOwn = true}};
    for (size_t keenness = 0; const StandingGuild* other : others)
    {
        const double pace = 0.4 + 0.2 * double(keenness++); // from sleepy to ambitious
        rivals.push_back({.number = other->number,
                          .mark = other->mark,
                          .name = other->name.in(player.language),
                          .costumes = findNeighbour(other->members.front(), tables)->costumes,
                          .points = int64_t(double(usual) * pace * passed)});
    }
    std::ranges::stable_sort(rivals, std::greater(), &Rival::points);
    return rivals;
}

int ownPlace(const std::vector<Rival>& rivals)
{
    return int(std::ranges::find(rivals, true, &Rival::isOwn) - rivals.begin()) + 1;
}

} // namespace quillhaven
