/*
 * Reads the neighbours from their files, once for each folder, and sets up accounts for them. The
 * sorted lists stay in memory as long as the program runs, and the references and pointers handed
 * out lead into them. Names are looked up here for each reader, while chances are computed from
 * guid and minute alone, with nothing stored.
 */
#include "server/neighbours.h"

#include <algorithm>

#include "engine/report.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

Words wordsOf(const Json& text)
{
    return {text.at("eng"), text.at("kor")};
}

Neighbour neighbourOf(const Json& file)
{
    // A missing key throws here, so the neighbour isn't added at all rather than half filled. Only
    // the parts may be left out.
    Neighbour who{.guid = file.at("guid"),
                  .name = wordsOf(file.at("name")),
                  .trade = wordsOf(file.at("trade")),
                  .level = file.at("level"),
                  .sex = file.at("sex"),
                  .costumes = file.at("costumes"),
                  .wares = file.at("wares"),
                  .greeting = wordsOf(file.at("greeting")),
                  .stall = wordsOf(file.at("stall")),
                  .thanks = wordsOf(file.at("thanks")),
                  .areas = file.at("areas"),
                  .town = file.at("town"),
                  .parts = file.value("parts", Json::object())};
    for (const Json& text : file.at("talk"))
        who.talk.push_back(wordsOf(text));
    return who;
}

std::vector<Neighbour> readNeighbours(const std::filesystem::path& path)
{
    const Folder folder(path);
    std::vector<Neighbour> all;
    // With an error code a folder that cannot be opened gives an empty list instead of an
    // exception.
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(path, none))
    {
        const std::string file = entry.path().filename();
        // Adding comes last, after reading and parsing, so a file that fails at either leaves no
        // entry.
        guarded("Neighbour " + file,
                [&] { all.push_back(neighbourOf(parseJson(folder.read(file).value(), file).value())); });
    }
    // Folders list their files in no fixed order; sorting makes the list the same each time.
    std::ranges::sort(all, {}, &Neighbour::guid);
    return all;
}

} // namespace

const std::vector<Neighbour>& neighbours(const Folder& tables)
{
    // A map keeps its entries in place when others are added, so references given out for one
    // folder outlive the reading of another. Files that change later are not read again.
    static std::map<std::filesystem::path, std::vector<Neighbour>> known;
    const auto path = tables.path("server/neighbours").value_or("");
    const auto found = known.find(path);
    return found != known.end() ? found->second : known.emplace(path, readNeighbours(path)).first->second;
}

const Neighbour* findNeighbour(int64_t guid, const Folder& tables)
{
    const auto& all = neighbours(tables);
    const auto found = std::ranges::find(all, guid, &Neighbour::guid);
    return found != all.end() ? &*found : nullptr;
}

std::string nameFor(const Account& reader, const Account& who, const Folder& tables)
{
    // The account of a neighbour holds only the English name, so theirs comes from the file, in
    // the reader's language.
    const Neighbour* neighbour = findNeighbour(who.guid, tables);
    return neighbour ? neighbour->name.in(reader.language) : who.nickname;
}

// The two numbers, well stirred (splitmix64).
uint64_t chanceOf(int64_t who, Instant minute)
{
    constexpr int64_t perMinute = 60 * Duration::ticksPerSecond;
    // The division gives all instants of one minute the same number. Multiplying the guid keeps
    // neighbours apart: with a plain sum, guid 5 at minute 10 would have the chances of guid 6 at
    // minute 9. Unsigned numbers may overflow here, they just wrap.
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

void settleNeighbours(Accounts& accounts, const Folder& tables)
{
    const std::string founded = "20250301080000";
    for (const Neighbour& who : neighbours(tables))
        accounts.settle(who.guid, [&](Account& account) {
            account.nickname = who.name.eng;
            account.level = who.level;
            account.profilePicture = int(who.guid);
            account.clearAreas = who.areas;
            account.created = founded;
            // Sex 0 marks a wardrobe that has not begun. One that has keeps its clothes, whatever
            // the file says by now.
            if (Wardrobe& wardrobe = account.part<Wardrobe>(); wardrobe.sex == 0)
                wardrobe.begin(who.sex, who.costumes, tables);
            // Replaces the stored text of each part that the file names; other parts stay as they
            // are.
            for (const auto& [name, part] : who.parts.items())
                account.parts[name] = {.text = part.dump()};
        });
}

} // namespace quillhaven
