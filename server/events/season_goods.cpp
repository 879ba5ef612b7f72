#include "server/events/season_goods.h"

#include <algorithm>

#include "server/events/season.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/town/residents.h"

namespace quillhaven
{

namespace
{

int gradeOfGuest(Account& player, const Folder& tables)
{
    int grade = 1; // also of one who has yet to come
    for (const auto& [id, resident] : player.part<Residents>().byId)
        if (isSeasonGuest(tables, resident.kind))
            grade = std::max(grade, resident.grade);
    return grade;
}

constexpr size_t productsColumn = 8;

bool isMadeBy(const Folder& tables, int season, int lastGrade, int building, int material)
{
    for (int grade = lastGrade; grade > 0; --grade)
        if (const SeasonStep step = stepOf(tables, season, grade);
            step.building == building && step.product == material)
            return true;
    return false;
}

} // namespace

int seasonAt(const Folder& tables, Instant time)
{
    const RunningEvent event = eventAt(tables, time);
    return event.type == EventType::Season ? event.index : 0;
}

bool isSeasonGuest(const Folder& tables, int residentKind)
{
    constexpr int ofSeason = 1;
    return tableRow(tableRows(tables, "FieldCharacter.json"), "index", residentKind).value("event_type", 0) == ofSeason;
}

SeasonStep currentStep(Account& player, const Folder& tables)
{
    const Season* season = runningSeason(player, tables);
    return season ? stepOf(tables, season->index, gradeOfGuest(player, tables)) : SeasonStep();
}

bool isSeasonGood(Account& player, const Folder& tables, int building, int material)
{
    const Season* season = runningSeason(player, tables);
    return season && isMadeBy(tables, season->index, gradeOfGuest(player, tables), building, material);
}

bool isOfPastSeason(Account& player, const Folder& tables, int building, int material)
{
    return !runningSeason(player, tables) &&
           std::ranges::any_of(tableRows(tables, "SeasonEvent.json"), [&](const Json& season) {
               return isMadeBy(tables, season.at(0), int(season.at(productsColumn).size()), building, material);
           });
}

} // namespace quillhaven
