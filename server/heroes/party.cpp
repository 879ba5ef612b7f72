#include "server/heroes/party.h"

#include <algorithm>

#include "dungeon/stage_rules.h"
#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/heroes/heroes.h"

namespace quillhaven
{

namespace
{

enum Talent
{
    SavesSeconds = 1,
    SavesPercent = 6,
    Strengthens = 8,
};

const Json& skillRow(const Request& request, const Json& index)
{
    static const Json none = {0, "", 0, Json::array()};
    const Json& rows = tableRows(request.tables, "skill.json");
    const auto found = std::ranges::find_if(rows, [&](const Json& row) { return row.at(0) == index; });
    return found != rows.end() ? *found : none;
}

// Some talents are of use on one board only, others on all.
int talentOf(const Request& request, const Hero& hero, Talent talent, int board)
{
    enum
    {
        Kind = 2,
        Grades,
    };
    int sum = 0;
    for (const Json& index : heroRow(request.tables, hero.kind).value("skillList", Json::array()))
    {
        const Json& skill = skillRow(request, index);
        const size_t grade = size_t(hero.grade - 1);
        if (skill.at(Kind) != int(talent) || grade >= skill.at(Grades).size())
            continue;
        const Json& strength = skill.at(Grades)[grade];
        if (strength.at(0) == 0 || strength.at(0) == board)
            sum += strength.at(1).get<int>();
    }
    return sum;
}

bool isFavoured(const Request& request, const Hero& hero)
{
    constexpr int favourites = 13;
    const Season* season = runningSeason(request.player, request.tables);
    for (const Json& row : tableRows(request.tables, "SeasonEvent.json"))
        if (season && row.at(0) == season->index)
            return std::ranges::count(row.at(favourites).get<std::vector<int>>(), hero.kind) > 0;
    return false;
}

} // namespace

int strengthOf(const Request& request, const Hero& hero, const Way& way)
{
    int points = pointsOf(hero, request.tables);
    for (const int weapon : hero.weapons)
        points += tableRow(tableRows(request.tables, "AccessoryData.json"), "index", weapon).value("point", 0);
    return StrengthOnStage(points, talentOf(request, hero, Strengthens, way.board)) +
           (way.isOfSeason && isFavoured(request, hero) ? points : 0);
}

Party partyOf(const Request& request, const std::vector<int64_t>& heroes, const Way& way)
{
    Party party;
    for (const int64_t number : heroes)
    {
        const Hero& hero = *heroesOf(request).find(number);
        party.strength += strengthOf(request, hero, way);
        party.secondsSaved += TimeSavedOnStage(way.seconds, talentOf(request, hero, SavesSeconds, way.board),
                                               talentOf(request, hero, SavesPercent, way.board), party.secondsSaved);
        party.favoured += way.isOfSeason && isFavoured(request, hero);
    }
    return party;
}

// There talents count for all together.
Party raidPartyOf(const Request& request, const std::set<int64_t>& heroes, int seconds)
{
    constexpr int noBoard = 0;
    Party party;
    int saved = 0, percent = 0;
    for (const int64_t number : heroes)
    {
        const Hero& hero = *heroesOf(request).find(number);
        party.strength += strengthOf(request, hero, {});
        saved += talentOf(request, hero, SavesSeconds, noBoard);
        percent += talentOf(request, hero, SavesPercent, noBoard);
    }
    party.secondsSaved = TimeSavedOnStage(seconds, saved, percent, 0);
    return party;
}

namespace
{

int blessingOf(const Request& request)
{
    const auto chapel = std::ranges::find(FloorsNews::all(), GuildFloor::Blessing, &FloorNews::floor);
    const bool isInGuild = request.player.part<Guild>().number != 0;
    return isInGuild ? chapel->tell(request).second : 0;
}

} // namespace

bool isFarTooWeak(const Request& request, const Party& party, int needed)
{
    const bool isLed = request.player.tutorial[0] == 1; // and the lesson waits for a chest
    return !isLed && IsFarTooWeak(party.strength + BlessingOnStage(needed, blessingOf(request)), needed);
}

int rankOf(const Request& request, const Party& party, int needed)
{
    std::vector<float> steps = tableRows(request.tables, "gamedata.json", "RewardStepPercent");
    for (float& step : steps)
        step *= 0.01f;
    return RankOnStage(party.strength, needed, blessingOf(request), steps);
}

} // namespace quillhaven
