// The heroes of a player.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/talks.h"

namespace quillhaven
{

namespace
{

struct Hero
{
    int kind = 0, grade = 1;
    std::vector<int> skills;
    // A stored hero that lacks a field keeps the default above instead of failing to load, so a
    // missing grade reads as 1.
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Hero, kind, grade, skills)
};

struct Heroes
{
    static constexpr auto part = "heroes";
    std::map<int64_t, Hero> owned; // by their own numbers
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Heroes, owned)
};

const Json& rowOf(const Folder& tables, int kind)
{
    return tableRow(tableRows(tables, "Character.json"), "index", kind);
}

// Their power at the beginning of a grade.
int pointsOf(const Json& row, int grade)
{
    // Grade 1 reads the first entry. A grade beyond the list reads the last, so grade 7 of five
    // entries gives the fifth, and a row without the list gives 0.
    const auto points = row.value("gradeStartPointList", std::vector<int>());
    return points.empty() ? 0 : points[std::clamp<size_t>(size_t(grade), 1, points.size()) - 1];
}

Reply heroes(const Request& request)
{
    const Json noAccessories{0, 0, 0}, nothing = Json::array();
    // An untouched Json is null, so without this a player who has no heroes would be told null and
    // not an empty list.
    Json rows = Json::array();
    for (const auto& [number, hero] : request.host().part<Heroes>().owned)
    {
        const int points = pointsOf(rowOf(request.tables, hero.kind), hero.grade);
        rows.push_back({number, hero.kind, hero.grade, points, noAccessories, 0, 0, "", 0, hero.skills, 1, 0, nothing});
    }
    return {.data = std::move(rows)};
}

// Given to the player, by a line of a conversation or because they chose this one. Nobody is for hire yet.
Reply giveHero(const Request& request)
{
    const Answer& line = request.data[5];
    const int kind = int(request.data[1].AsInt()), grade = int(request.data[4].AsInt());
    const Json& row = rowOf(request.tables, kind);
    if (row.empty() || grade < 1)
        return {.retcd = Reply::Refused};
    // Comes after the check of kind and grade, so a refused request does not use up the line.
    // insert reports false for a line that has paid before, and no second hero is given.
    if (!line.empty() && !request.player.part<Talks>().paid.insert(line[0].AsInt()).second)
        return {};
    auto& owned = request.player.part<Heroes>().owned;
    // The map is sorted, so its last key is the highest: after 1, 2 and 5 comes 6.
    const int64_t number = owned.empty() ? 1 : owned.rbegin()->first + 1;
    const Hero& hero = owned[number] = {kind, grade, row.value("skillList", std::vector<int>())};
    return {.data = {number, kind, hero.skills, grade}};
}

} // namespace

const Modes heroModes{
    {"myhero", heroes},
    {"buyhero", giveHero},
    {"herocollection", "[[], []]"},
    {"herobuylist", "[]"},
    {"inninfo", R"([[0, 0, 0, "0"], [10, 50, 10, 50, 0, 0, "0", 0, 0, "0", 0, 0, 0, "0"], 0])"},
    {"dungeontimeinfo", "[]"},
};

} // namespace quillhaven
