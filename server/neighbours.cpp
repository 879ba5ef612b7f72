#include "server/neighbours.h"

#include <algorithm>

#include "engine/joined_files.h"
#include "engine/report.h"
#include "engine/text.h"
#include "server/game_tables.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

Words wordsOf(const Json& text)
{
    return {text.at("eng"), text.at("kor")};
}

Neighbour neighbourOf(int64_t guid, const Json& row, const Json& letters)
{
    Neighbour who{.guid = guid,
                  .name = wordsOf(row.at("name")),
                  .trade = wordsOf(row.at("trade")),
                  .level = row.at("level"),
                  .sex = row.at("sex"),
                  .figure = row.at("figure"),
                  .wares = row.at("wares"),
                  .greeting = wordsOf(row.at("greeting")),
                  .stall = wordsOf(row.at("stall")),
                  .thanks = wordsOf(row.at("thanks")),
                  .areas = row.at("areas"),
                  .town = row.at("town"),
                  .parts = row.value("parts", Json::object())};
    for (const Json& text : row.at("talk"))
        who.talk.push_back(wordsOf(text));
    who.town["letters"] = letters;
    return who;
}

std::vector<Neighbour> readNeighbours(const Folder& tables)
{
    const Json& letters = tableRows(tables, "server/town_letters.json", "letters");
    const OrderedJson rows = readJoinedFiles(tables.path("server/neighbours").value_or(""), 1);
    std::vector<Neighbour> all;
    for (const auto& [guid, row] : rows.items())
        guarded("Neighbour " + guid, [&, &guid = guid, &row = row] {
            all.push_back(neighbourOf(parseNumber<int64_t>(guid).value(), Json(row), letters));
        });
    std::ranges::sort(all, {}, &Neighbour::guid);
    return all;
}

} // namespace

const std::vector<Neighbour>& neighbours(const Folder& tables)
{
    static std::map<std::filesystem::path, std::vector<Neighbour>> known;
    const auto path = tables.path(".").value_or("");
    const auto found = known.find(path);
    return found != known.end() ? found->second : known.emplace(path, readNeighbours(tables)).first->second;
}

const Neighbour* findNeighbour(int64_t guid, const Folder& tables)
{
    const auto& all = neighbours(tables);
    const auto found = std::ranges::find(all, guid, &Neighbour::guid);
    return found != all.end() ? &*found : nullptr;
}

std::string nameFor(const Account& reader, const Account& who, const Folder& tables)
{
    const Neighbour* neighbour = findNeighbour(who.guid, tables);
    return neighbour ? neighbour->name.in(reader.language) : who.nickname;
}

// The two numbers, well stirred (splitmix64).
uint64_t chanceOf(int64_t who, Instant minute)
{
    constexpr int64_t perMinute = 60 * Duration::ticksPerSecond;
    uint64_t number = uint64_t(who) * 0x9e3779b97f4a7c15 + uint64_t(minute.ticks / perMinute);
    for (int i = 0; i < 2; ++i)
    {
        number += 0x9e3779b97f4a7c15;
        number = (number ^ number >> 30) * 0xbf58476d1ce4e5b9;
        number = (number ^ number >> 27) * 0x94d049bb133111eb;
        number ^= number >> 31;
    }
    return number;
}

// Their towns are drawn anew at the first visit.
void settleNeighbours(Accounts& accounts, const Folder& tables)
{
    const std::string founded = "20250301080000";
    for (const Neighbour& who : neighbours(tables))
        accounts.settle(who.guid, [&](Account& account) {
            account.nickname = who.name.eng;
            account.level = who.level;
            account.profilePicture = int(who.guid);
            account.clearAreas = who.areas;
            account.town = {};
            account.created = founded;
            for (const auto& [name, part] : who.parts.items())
                account.parts[name] = {.text = part.dump()};
        });
}

} // namespace quillhaven
