#include "server/guild/chatter.h"

#include <algorithm>

#include "engine/text.h"
#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

enum class Turn // to speak, for any of the members
{
    Nobodys,
    Answers,
    Welcomes,
    MissesSomebody,
};

struct Chatter
{
    static constexpr auto part = "guildChatter";
    std::string guild;
    Turn turn = Turn::Nobodys;
    std::string since; // when somebody began to type
    std::string about; // whom they welcome or miss, by name
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Chatter, guild, turn, since, about)
};

struct Saying
{
    int64_t who = 0;
    std::string text;
};

std::string heardBy(const Account& player, const Json& words)
{
    return words.at(player.language == "KO" ? "kor" : "eng");
}

std::vector<Saying> sayingsOf(const Account& player, const Guild& guild, const Folder& tables, const char* kind)
{
    std::vector<Saying> all;
    for (const Json& row : tableRows(tables, "server/guild_talk.json", "members"))
        if (const int64_t who = row.at("who"); std::ranges::count(guild.members, who) > 0)
            for (const Json& words : row.at(kind))
                all.push_back({who, heardBy(player, words)});
    return all;
}

std::vector<Saying> smallTalk(const Account& player, const Guild& guild, const Folder& tables)
{
    std::vector<Saying> all = sayingsOf(player, guild, tables, "chat");
    for (const int64_t who : guild.members)
        for (const Words& words : findNeighbour(who, tables)->talk)
            all.push_back({who, words.in(player.language)});
    return all;
}

std::vector<Saying> wordsOfParting(const Account& player, const Guild& guild, const Folder& tables,
                                   const std::string& name)
{
    std::vector<Saying> all;
    for (const Json& words : tableRows(tables, "server/guild_talk.json", "missed"))
        for (const int64_t who : guild.members)
            all.push_back({who, formatText(heardBy(player, words), name)});
    return all;
}

// What was not heard for longest; of what was never heard, as fate has it. Who has just spoken lets others speak.
void sayOneOf(Account& player, const Folder& tables, const std::vector<Saying>& all, Instant now)
{
    const std::vector<GuildLine>& lines = ofGuild<GuildChat>(player).lines;
    const int64_t last = lines.empty() ? 0 : lines.back().who;
    const auto heard = [&](const Saying& saying) {
        const auto line = std::ranges::find(lines.rbegin(), lines.rend(), saying.text, &GuildLine::data);
        return std::tuple(saying.who == last, lines.rend() - line, chanceOf(saying.who, now));
    };
    const auto next = std::ranges::min_element(all, {}, heard);
    if (next != all.end())
        say(player, tables, next->who, eChatType::NORMAL, next->text);
}

void giveTurn(Account& player, Turn turn, const std::string& about = {})
{
    Chatter& chatter = ofGuild<Chatter>(player);
    if (chatter.turn == Turn::Nobodys || turn != Turn::Answers)
        chatter = {.guild = chatter.guild, .turn = turn, .since = toText(utcNow()), .about = about};
}

bool isCalled(const Account& player, const Folder& tables, int64_t who, const std::string& name)
{
    return findNeighbour(who, tables)->name.in(player.language) == name;
}

void takeTurn(Account& player, const Folder& tables)
{
    constexpr Duration typing = 5s;
    Chatter& chatter = ofGuild<Chatter>(player);
    const Instant now = utcNow();
    if (chatter.turn == Turn::Nobodys || now - readInstant(chatter.since) < typing)
        return;
    const Guild& guild = player.part<Guild>();
    const Turn turn = std::exchange(chatter.turn, Turn::Nobodys);
    std::vector<Saying> all = turn == Turn::MissesSomebody
                                  ? wordsOfParting(player, guild, tables, chatter.about)
                                  : sayingsOf(player, guild, tables, turn == Turn::Welcomes ? "welcome" : "answers");
    std::erase_if(all, [&](const Saying& saying) { return isCalled(player, tables, saying.who, chatter.about); });
    sayOneOf(player, tables, all, now);
}

// The player's client would have said so itself.
void sayGoodbye(Account& player, const Folder& tables, int64_t member)
{
    const Neighbour* who = findNeighbour(member, tables);
    if (!who)
        return;
    say(player, tables, member, eChatType::EXIT_GUILD, who->name.in(player.language));
    giveTurn(player, Turn::MissesSomebody, who->name.in(player.language));
}

// --- What happens by itself

bool isWithin(Instant time, Instant minute)
{
    return minute - 60s < time && time <= minute;
}

void tellOfGames(Account& player, const Folder& tables, Instant minute)
{
    const GuildPeriod period = guildPeriodAt(player.part<Guild>(), minute);
    const auto tell = [&](eChatType kind) { say(player, tables, 0, kind, ""); };
    if (isWithin(period.start, minute))
    {
        tell(eChatType(int(eChatType::SWIMMING_COMPETITION) + period.number % raceKinds));
        tell(eChatType::RAID_START);
    }
    if (isWithin(period.end, minute))
    {
        tell(eChatType::COMPETITION_OFF);
        tell(eChatType::RAID_END);
    }
}

// What the player hasn't taken by then comes by post.
void endShares(Account& player, const Folder& tables)
{
    constexpr int title = 42207, text = 42208;
    Json goods = Json::array();
    std::erase_if(ofGuild<GuildChat>(player).lines, [&](const GuildLine& line) {
        if (isOpenShare(player, line))
            goods.push_back(tableRows(tables, "server/battle_pass.json", "chat"));
        return line.kind == int(eChatType::BATTLE_PASS);
    });
    sendUntaken(player, {.title = title, .text = text, .goods = std::move(goods)});
}
const GuildFarewells sharesFarewell{{endShares}};

// Each member buys the season's pass at most once, and lets the others share in it until the season ends.
void shareBattlePass(Account& player, const Folder& tables, Instant minute)
{
    constexpr int days = 2, minutesOfDay = 24 * 60;
    const Span season = passSeasonAt(tables, minute);
    if (isWithin(season.start, minute))
        endShares(player, tables);

    const Guild& guild = player.part<Guild>();
    const uint64_t fate = chanceOf(guild.number, minute);
    if (guild.members.empty() || fate % (days * minutesOfDay) != 0)
        return;
    const int64_t buyer = guild.members[fate / (days * minutesOfDay) % guild.members.size()];
    if (std::ranges::none_of(ofGuild<GuildChat>(player).lines, [&](const GuildLine& line) {
            return line.who == buyer && line.kind == int(eChatType::BATTLE_PASS);
        }))
        say(player, tables, buyer, eChatType::BATTLE_PASS, std::to_string(season.number));
}

void talkOfThisAndThat(Account& player, const Folder& tables, Instant minute)
{
    constexpr int pause = 20; // minutes, on average
    const Guild& guild = player.part<Guild>();
    if (chanceOf(guild.number, minute) % pause == 0)
        sayOneOf(player, tables, smallTalk(player, guild, tables), minute);
}

const MemberWorks chatterWorks{{tellOfGames}, {shareBattlePass}, {talkOfThisAndThat}};

} // namespace

void hearPlayer(Account& player, const Folder& tables, const GuildLine& said)
{
    constexpr size_t longest = 400; // bytes
    const eChatType kind = eChatType(said.kind);
    const bool isForPlayers = kind <= eChatType::EMOTICON || kind == eChatType::BATTLE_PASS;
    if (said.kind < 0 || !isForPlayers || said.data.size() > longest)
        return;
    say(player, tables, player.guid, kind, said.data, said.row);
    if (kind == eChatType::NORMAL || kind == eChatType::EMOTICON)
        giveTurn(player, Turn::Answers);
    else if (kind == eChatType::ENTER_GUILD)
        giveTurn(player, Turn::Welcomes, said.data);
    else if (kind == eChatType::TRADE_HELP_DELETE)
        sayGoodbye(player, tables, parseNumber<int64_t>(said.data).value_or(0)); // only who is sent away is a number
}

// Who comes finds them in the middle of something.
bool letMembersTalk(Account& player, const Folder& tables)
{
    constexpr int earlier = 3;
    const int64_t last = ofGuild<GuildChat>(player).last;
    for (int line = 0; line < earlier && last == 0; ++line)
        sayOneOf(player, tables, smallTalk(player, player.part<Guild>(), tables), utcNow());
    const std::string seen = player.part<Guild>().seen;
    letMembersAct(player, tables, utcNow());
    takeTurn(player, tables);
    return ofGuild<GuildChat>(player).last != last || player.part<Guild>().seen != seen;
}

bool isOpenShare(const Account& player, const GuildLine& line)
{
    return line.who != player.guid && line.kind == int(eChatType::BATTLE_PASS) && !line.data.empty();
}

} // namespace quillhaven
