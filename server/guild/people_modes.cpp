// Guilds to join or found, and who belongs to the player's own.
#include <algorithm>

#include "engine/text.h"
#include "server/guild/chatter.h"
#include "server/guild/missions.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/social/written.h"

namespace quillhaven
{

namespace
{

constexpr int64_t priceOfGuild = 1000;

std::string told(const Account& reader, const Words& words, const std::string& name)
{
    return name + words.in(reader.language);
}

// English first, then Korean. They begin with a space because told() sets them straight behind the
// name: "Owl" becomes "Owl has joined."
const Words hasJoined{" has joined.", " 님이 들어왔습니다."}, hasGone{" had to go.", " 님을 내보냈습니다."},
    hasNewPlace{" has another place now.", " 님의 직책이 바뀌었습니다."},
    hasFounded{" has founded the guild.", " 님이 길드를 세웠습니다."};

// Guilds of other players are nobody else's business.
bool isNameTaken(const Request& request, const std::string& name)
{
    // Capitals don't make a name different: with a guild "Night Owls" around, "night owls" is
    // taken. It is compared with both languages of a guild's name, whichever the player sees.
    const std::string wanted = withoutCapitals(name);
    return std::ranges::any_of(guildsAround(request.player, request.tables), [&](const StandingGuild* each) {
        return withoutCapitals(each->name.eng) == wanted || withoutCapitals(each->name.kor) == wanted;
    });
}

// --- Guilds to join

JoinState joinStateOf(const Guild& player, const StandingGuild& guild)
{
    // The order decides. A guild that was asked stays Asked even when it has filled up since, so
    // askToJoin() answers HasAsked there and not NoSeat. Of the rest, a full one is Closed
    // whatever its join type.
    return player.requests.contains(guild.number) ? JoinState::Asked
           : guild.isFull()                       ? JoinState::Closed
           : guild.joinType == openToAll          ? JoinState::Open
                                                  : JoinState::ByApproval;
}

// Whoever has been there is welcome again.
int levelToJoin(Account& player, const StandingGuild& guild)
{
    // rowOfGuild() shows this and askToJoin() checks it, so the level in the list is the one that
    // counts. With a joinLevel of 30, a player of level 12 who has been there gets 1 and passes.
    return player.part<FormerGuilds>().byNumber.contains(guild.number) ? 1 : guild.joinLevel;
}

Json rowOfGuild(const Request& request, const StandingGuild& guild)
{
    const std::string& language = request.player.language;
    // The first of a standing guild's members is its master. A guild that gets here needs at least
    // that one, and they must be found among the tables' neighbours, as the pointer is followed at
    // once.
    const Neighbour& master = *findNeighbour(guild.members.front(), request.tables);
    return {guild.number,
            guild.name.in(language),
            guild.mark,
            guild.members.size(),
            guild.seats,
            master.level,
            master.name.in(language),
            int(joinStateOf(request.player.part<Guild>(), guild)),
            levelToJoin(request.player, guild),
            guild.intro.in(language)};
}

Reply listGuilds(const Request& request)
{
    Json rows = Json::array();
    for (const StandingGuild* guild : guildsAround(request.player, request.tables))
        rows.push_back(rowOfGuild(request, *guild));
    return {.data = rows};
}

Reply searchGuilds(const Request& request)
{
    // The text may stand anywhere in the name: "owl" finds "Night Owls". Korean letters have no
    // capitals, so that name is searched as it is.
    const std::string wanted = withoutCapitals(request.data[1].AsText());
    Json rows = Json::array();
    for (const StandingGuild* guild : guildsAround(request.player, request.tables))
        if (withoutCapitals(guild->name.eng).find(wanted) != std::string::npos ||
            guild->name.kor.find(wanted) != std::string::npos)
            rows.push_back(rowOfGuild(request, *guild));
    return {.data = rows};
}

// 0, or why they can't have the player, see GuildPopUp.
Reply askToJoin(const Request& request)
{
    enum
    {
        Done,
        NoSeat,
        NotOpen,
        HasGuild,
        HasAsked,
    };
    Account& player = request.player;
    Guild& own = enterGuild(request);
    const StandingGuild* guild = findGuildAround(player, Number(request.data[1]), request.tables);
    // An empty freeFrom means there is nothing to wait for, and isn't read as a time. The
    // tolerance lets a request pass that comes slightly too early.
    const bool mustWait = !own.freeFrom.empty() && utcNow() + tolerance < readInstant(own.freeFrom);
    // The guild is tested first because levelToJoin() needs it. These reasons come before
    // HasGuild, so with both at once the game hears NotOpen.
    if (!guild || mustWait || standingOf(player, request.tables).level < levelToJoin(player, *guild))
        return {.data = {NotOpen}};
    if (own.number != 0)
        return {.data = {HasGuild}};
    const JoinState state = joinStateOf(own, *guild);
    if (state == JoinState::Closed)
        return {.data = {NoSeat}};
    if (state == JoinState::Asked)
        return {.data = {HasAsked}};
    // What is left is Open or ByApproval. A request is written down under the guild's number,
    // which makes joinStateOf() say Asked the next time.
    if (state == JoinState::Open)
        joinGuild(player, *guild);
    else
        own.requests[guild->number] = toText(utcNow());
    return {.data = {Done}};
}

// --- Founding

// What its master can choose.
void choose(Guild& guild, const Answer& mark, const Answer& joinType, const Answer& joinLevel, const Answer& language)
{
    constexpr int64_t marks = 7, highestLevel = 100;
    // Cut to the range as 64 bits and narrowed after that. The other way round, 4294967299 would
    // wrap to 3 and pass for a mark; so it becomes 7.
    guild.mark = int(std::clamp<int64_t>(mark.AsInt(), 1, marks));
    guild.joinType = int(std::clamp<int64_t>(joinType.AsInt(), 1, openToAll));
    guild.joinLevel = int(std::clamp<int64_t>(joinLevel.AsInt(), 1, highestLevel));
    guild.language = language.AsText();
}

bool isTooLong(const Guild& guild)
{
    constexpr size_t name = 10, text = 130, language = 3;
    return textLength(guild.name) > name || textLength(guild.notice) > text || textLength(guild.intro) > text ||
           guild.language.size() > language;
}

Reply checkName(const Request& request)
{
    // 1 for a taken name, 0 for a free one. Nothing is reserved by asking, so found() looks again.
    return {.data = {int(isNameTaken(request, request.data[0].AsText()))}};
}

Reply found(const Request& request)
{
    constexpr int isTaken = 35, hasGuild = 75;
    constexpr size_t shortestName = 3;
    const Answer& data = request.data;
    const std::string name = readableName(data[1].AsText());
    if (enterGuild(request).number != 0)
        return {.retcd = hasGuild};
    if (isNameTaken(request, name))
        return {.retcd = isTaken};
    // pay() stands behind the length, so a name of two letters is refused before the 1000 gold are
    // touched. Having a guild and a taken name were dealt with above, at no cost either.
    if (textLength(name) < shortestName || !pay(request.player, e_RewardType::Gold, priceOfGuild))
        return refused();
    foundGuild(request.player, {.name = name, .intro = readable(data[6].AsText())});
    Guild& guild = request.player.part<Guild>();
    choose(guild, data[2], data[3], data[4], data[5]);
    if (isTooLong(guild))
        return refused();
    writeLog(guild, told(request.player, hasFounded, request.player.nickname));
    return {.data = {guild.number, guild.name, guild.mark}};
}

Reply changeLooks(const Request& request)
{
    Guild& guild = enterGuild(request);
    const Answer& data = request.data;
    if (guild.number == 0 || !guild.isLedBy(request.player.guid))
        return refused();
    choose(guild, data[2], data[3], data[4], data[5]);
    // The notice is at data[6] here and the introduction at data[7], while found() has its
    // introduction at data[6].
    guild.notice = readable(data[6].AsText());
    guild.intro = readable(data[7].AsText());
    if (isTooLong(guild))
        return refused();
    return {.data = {request.player.guid, guild.number, guild.mark, guild.joinType, guild.joinLevel, guild.language,
                     guild.notice, guild.intro}};
}

// --- Members

std::string ago(const Account& reader, Duration absence)
{
    // Whole minutes, rounded down, and no unit above hours: 4 minutes are still "just now", 59
    // give "59m ago", 119 give "1h ago" and three days "72h ago".
    const int64_t minutes = absence.wholeSeconds() / 60;
    const auto say = [&](int64_t count, const Words& words) {
        return std::to_string(count) + words.in(reader.language);
    };
    return minutes < 5    ? Words{"just now", "방금"}.in(reader.language)
           : minutes < 60 ? say(minutes, {"m ago", "분 전"})
                          : say(minutes / 60, {"h ago", "시간 전"});
}

Json memberRow(Account& player, const Guild& guild, int64_t who, int64_t level, const std::string& name)
{
    constexpr Duration newFor = 24h;
    // Without an entry a member isn't new, and without deeds they get zeros. Whoever came exactly
    // 24 hours ago isn't new any more.
    const auto since = guild.newcomers.find(who);
    const bool isNew = since != guild.newcomers.end() && utcNow() - readInstant(since->second) < newFor;
    const auto found = guild.deeds.find(who);
    const MemberDeeds deeds = found != guild.deeds.end() ? found->second : MemberDeeds();
    const Duration absence = who == player.guid ? Duration() : guild.absenceOf(who);
    return {who,
            level,
            name,
            ago(player, absence),
            int(guild.gradeOf(who)),
            int(isNew),
            {deeds.missions, deeds.helps, deeds.gifts}};
}

Reply listMembers(const Request& request)
{
    Account& player = request.player;
    const Guild& guild = enterGuild(request);
    if (guild.number == 0)
        return {};
    // The player's row goes in by hand, because guild.members holds just the others. The braces
    // wrap it in an array; with round brackets members would be the row itself.
    Json members{memberRow(player, guild, player.guid, player.level, player.nickname)}, applicants = Json::array();
    for (const int64_t guid : guild.members)
        if (const Neighbour* who = findNeighbour(guid, request.tables))
            members.push_back(memberRow(player, guild, guid, who->level, who->name.in(player.language)));
    for (const Applicant& each : guild.applicants)
        if (const Neighbour* who = findNeighbour(each.guid, request.tables))
            applicants.push_back({each.guid, who->level, who->name.in(player.language)});
    return {.data = {members, applicants}};
}

Reply expel(const Request& request)
{
    Guild& guild = enterGuild(request);
    const int64_t member = request.data[1].AsInt();
    // The master is protected here from whoever leads beside them, and the player from expelling
    // themselves.
    if (!guild.isLedBy(request.player.guid) || member == guild.master || member == request.player.guid)
        return refused();
    sendAway(guild, member);
    writeLog(guild, told(request.player, hasGone, nameOfMember(request, member)));
    return {.data = {member}};
}

// There is one master and one sub-master.
Reply promote(const Request& request)
{
    Account& player = request.player;
    Guild& guild = enterGuild(request);
    const int64_t member = request.data[2].AsInt();
    const auto grade = GuildGrade(Number(request.data[3]));
    const bool isMaster = guild.master == player.guid;
    if (!guild.isLedBy(player.guid) || (!isMaster && (member == guild.master || grade == GuildGrade::Master)))
        return refused();
    // The member first gives up the sub-master's place, then the master's is settled, and the
    // sub-master's is filled last. If 7 is master and 12 sub-master, and 12 becomes Master,
    // subMaster goes to 0 and master to 12; 7 is left with neither place.
    if (guild.subMaster == member)
        guild.subMaster = 0;
    // A master who takes another grade names no successor, so appointMaster() is called for one.
    if (grade == GuildGrade::Master)
        guild.master = member;
    else if (member == guild.master)
        appointMaster(player, request.tables);
    if (grade == GuildGrade::SubMaster)
        guild.subMaster = member;
    const std::string name = nameOfMember(request, member);
    writeLog(guild, told(player, hasNewPlace, name));
    return {.data = {member, name, int(grade)}};
}

Reply listApplicants(const Request& request)
{
    Json rows = Json::array();
    for (const Applicant& each : enterGuild(request).applicants)
        if (const Neighbour* who = findNeighbour(each.guid, request.tables))
            rows.push_back({each.guid, "", who->name.in(request.player.language), who->level, who->level * 100});
    return {.data = rows};
}

Reply decide(const Request& request)
{
    enum
    {
        Done,
        NoSeat,
        HasGone,
    };
    constexpr int accepts = 1;
    Guild& guild = enterGuild(request);
    const int64_t who = request.data[1].AsInt();
    if (!guild.isLedBy(request.player.guid))
        return refused();
    // The applicant leaves the list before the answer is looked at, so saying no needs nothing
    // more. If nobody was erased, they weren't waiting any longer.
    if (std::erase_if(guild.applicants, [=](const Applicant& each) { return each.guid == who; }) == 0)
        return {.data = {HasGone}};
    if (Number(request.data[3]) != accepts)
        return {.data = {Done}};
    // The one is the player, who isn't in guild.members: with 30 seats, 28 others leave room for
    // one more and 29 don't.
    if (int(guild.members.size()) + 1 >= guild.seats)
        return {.data = {NoSeat}};
    takeIn(guild, who);
    writeLog(guild, told(request.player, hasJoined, nameOfMember(request, who)));
    return {.data = {Done}};
}

Reply tellLog(const Request& request)
{
    constexpr size_t timeLength = 12;
    Json rows = Json::array();
    const auto& log = enterGuild(request).log;
    // The latest line comes first. A line has to begin with 12 characters of time, which are sent
    // behind the text; substr() throws if it is shorter than that.
    for (auto line = log.rbegin(); line != log.rend(); ++line)
        rows.push_back({0, line->substr(timeLength), line->substr(0, timeLength)});
    return {.data = rows};
}

// What others have won before the player came to know them stays what it was.
Reply tellMedals(const Request& request)
{
    constexpr int leagues = 5, places = 3;
    const int guild = Number(request.data[0]);
    std::array<std::array<int64_t, places>, leagues> won{};
    // Results are counted just for the player's own guild. Their league must be 1 to 5, or at()
    // throws.
    if (guild == enterGuild(request).number)
        for (const RaceResult& race : enterRace(request).results)
            if (race.rank >= 1 && race.rank <= places)
                ++won.at(size_t(race.league - 1)).at(size_t(race.rank - 1));
    Json rows = Json::array();
    for (int league = 0; league < leagues; ++league)
    {
        Json row{league + 1};
        for (int place = 0; place < places; ++place)
        {
            // No time goes into chanceOf(), so the same guild, league and place lead to the same
            // number. Higher leagues get fewer: 0 to 8 in the first, 0 to 4 in the fifth.
            const int64_t former = int64_t(chanceOf(guild * 100 + league * 10 + place, {}) % uint64_t(9 - league));
            row.push_back(won[size_t(league)][size_t(place)] + (findStandingGuild(guild, request.tables) ? former : 0));
        }
        rows.push_back(row);
    }
    return {.data = rows};
}

// Word of a new guild gets round: two come at once, a dozen within a week. An open one lets them in.
void knock(Account& player, const Folder& tables, Instant minute)
{
    constexpr size_t atOnce = 2, mostAtDoor = 5;
    Guild& guild = player.part<Guild>();
    // Those at the door count like members, so that there is a seat for them if they are let in.
    // The one added below is the player's own.
    const size_t known = guild.members.size() + guild.applicants.size();
    // With nobody or one known the pause is 1, and no minute fails by chance. From then on it
    // grows with the square: 2 known give 1 chance in 60, 4 give 1 in 240 and 10 give 1 in 1500.
    const uint64_t pause = known < atOnce ? 1 : 15 * known * known, chance = chanceOf(player.guid, minute);
    if (guild.master != player.guid || int(known) + 1 >= guild.seats || guild.applicants.size() >= mostAtDoor ||
        chance % pause != 0)
        return;
    const auto around = guildsAround(player, tables);
    const auto leadsOther = [&](int64_t who) {
        return std::ranges::any_of(around, [&](const StandingGuild* each) {
            return each->number != guild.number && each->members.front() == who;
        });
    };
    std::vector<const Neighbour*> others;
    for (const Neighbour& who : neighbours(tables))
        if (who.level >= guild.joinLevel && !leadsOther(who.guid) &&
            std::ranges::find(guild.members, who.guid) == guild.members.end() &&
            std::ranges::find(guild.applicants, who.guid, &Applicant::guid) == guild.applicants.end())
            others.push_back(&who);
    if (others.empty())
        return;
    // chance is a multiple of pause here, so the quotient does the picking. With a pause of 60, a
    // chance of 420 and 5 others, 420 / 60 is 7, and 7 % 5 takes the third of them.
    const Neighbour& who = *others[chance / pause % others.size()];
    if (guild.joinType != openToAll)
        return guild.applicants.push_back({who.guid, toText(minute)});
    const std::string name = who.name.in(player.language);
    takeIn(guild, who.guid);
    writeLog(guild, told(player, hasJoined, name), minute);
    hearPlayer(player, tables, {.data = name, .kind = int(eChatType::ENTER_GUILD)});
}

struct Leadership
{
    static constexpr auto part = "guildLeadership";
    std::string guild;

    bool wasGiven = false; // to the player, or they have founded it
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Leadership, guild, wasGiven)
};

// Whoever has done more for a guild than its master leads it after a week. Once: they may give it up again.
void handOver(Account& player, const Folder&, Instant minute)
{
    constexpr Duration trial = 7 * 24h;
    Guild& guild = player.part<Guild>();
    // The brackets make an entry of zeros for someone without deeds, so both sides can be
    // compared. Missions, helps and gifts weigh the same, and a draw leaves the master in place.
    const auto deedsOf = [&](int64_t who) {
        const MemberDeeds& theirs = guild.deeds[who];
        return theirs.missions + theirs.helps + theirs.gifts;
    };
    bool& wasGiven = ofGuild<Leadership>(player).wasGiven;
    // Set before the test and kept: a founder who later gives the master's place to another
    // doesn't get it back from here.
    wasGiven |= guild.master == player.guid;
    if (wasGiven || minute - readInstant(guild.joined) < trial || deedsOf(player.guid) <= deedsOf(guild.master))
        return;
    wasGiven = true;
    // exchange() puts the player in and hands back the old master, who becomes sub-master. Whoever
    // was sub-master before loses that place.
    guild.subMaster = std::exchange(guild.master, player.guid);
    writeLog(guild, told(player, hasNewPlace, player.nickname), minute);
}

} // namespace

// The list, the search and the name check look just at the guilds around. The others begin with
// enterGuild(), before they read or change the player's guild.
const Modes peopleModes{
    {"guildlist", listGuilds},          {"searchguild", searchGuilds}, {"reqjoinguild", askToJoin},
    {"checkguildnm", checkName},        {"createguild", found},        {"updateguild", changeLooks},
    {"guildmlist", listMembers},        {"kickoutguildm", expel},      {"setguildmgrade", promote},
    {"reqjoinguildli", listApplicants}, {"confirmjoinguild", decide},  {"guildlog", tellLog},
    {"missionhistory", tellMedals},
};
const MemberWorks applicantsWork{{knock}, {handOver}};

} // namespace quillhaven
