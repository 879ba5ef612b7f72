// Achievements. The game counts, the server keeps what it is told and pays for each step once.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// What one player has reached in the steps of the achievements. The game's reports set the
// progress, payment sets the paid mark, and a step without an entry counts as untouched.
struct Achievements
{
    static constexpr auto part = "achievements";

    struct Step
    {
        int64_t progress = 0;
        bool isListed = false, isPaid = false;
        NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Step, progress, isListed, isPaid)
    };
    std::map<std::pair<int, int>, Step> steps; // by achievement and step
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Achievements, steps)
};

const Json& stepRows(const Folder& tables)
{
    return tableRows(tables, "ArchiveHV.json");
}

// A step that is not in the rows gives an empty object, which callers can test with empty(). It is
// not null, because value() in rewardsOf would throw on that.
const Json& findStep(const Json& rows, int64_t achievement, int64_t step)
{
    static const Json none = Json::object();
    const auto found = std::ranges::find_if(rows, [&](const Json& row) {
        return row.at("archiv_index") == achievement && row.at("archiv_sub_index") == step;
    });
    return found == rows.end() ? none : *found;
}

Json rewardsOf(const Folder& tables, int achievement, int step)
{
    return findStep(tableRows(tables, "server/achievements.json"), achievement, step).value("rewards", Json::array());
}

// Tells a row for each step in the table, touched or not: achievement, step, progress, paid,
// rewards, listed. It looks steps up with find, as the index operator would store an empty entry
// for each.
Reply tellAchievements(const Request& request)
{
    Json rows = Json::array();
    const auto& steps = request.player.part<Achievements>().steps;
    for (const Json& row : stepRows(request.tables))
    {
        const int achievement = row.at("archiv_index"), number = row.at("archiv_sub_index");
        const auto known = steps.find({achievement, number});
        const auto step = known == steps.end() ? Achievements::Step() : known->second;
        rows.push_back({achievement, number, step.progress, int(step.isPaid),
                        rewardsOf(request.tables, achievement, number), int(step.isListed)});
    }
    return {.data = std::move(rows)};
}

Reply keepStep(const Request& request)
{
    for (const Answer& told : request.data[1])
    {
        const int64_t achievement = told[0].AsInt(), number = told[1].AsInt();
        // Checked before the entry is made, so numbers that no table knows never get into the
        // account. One unknown step refuses the whole report, and the steps already written from
        // it are undone with the refusal.
        if (findStep(stepRows(request.tables), achievement, number).empty())
            return refused();
        auto& step = request.player.part<Achievements>().steps[{int(achievement), int(number)}];
        step.progress = told[2].AsInt();
        step.isListed = told[3].AsInt() == 1;
    }
    return {};
}

Reply payStep(const Request& request)
{
    const int achievement = Number(request.data[1]), number = Number(request.data[2]);
    const Json& row = findStep(stepRows(request.tables), achievement, number);
    auto& step = request.player.part<Achievements>().steps[{achievement, number}];
    // The empty row has to be tested first, as at() would throw on it. With an archiv_value of 10,
    // a progress of 9 is refused and 10 is paid. Step 0 is never paid.
    if (row.empty() || number == 0 || step.isPaid || step.progress < row.at("archiv_value"))
        return refused();
    // Stored together with the rewards, this makes a second request for the same step end in a
    // refusal.
    step.isPaid = true;
    for (const Json& reward : rewardsOf(request.tables, achievement, number))
        credit(request.player, reward);
    return {};
}

} // namespace

const Modes achievementModes{{"myachv", tellAchievements}, {"achvupdate", keepStep}, {"achvreward", payStep}};

} // namespace quillhaven
