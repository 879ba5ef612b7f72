// Heroes at work: in labs, which rest after each of them, and for the castle.
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// Somebody begins to work there, or the lab rests.
Reply setHero(const Request& request, int hero, const char* span)
{
    const auto lab = request.player.town.units.find(request.data[2].AsInt());
    if (lab == request.player.town.units.end())
        return refused();
    auto& [guid, unit] = *lab;
    const Json& row = tableRow(tableRows(request.tables, "fieldunitdata.json", "fieldunit"), "unit_index", unit.kind);
    unit.hero = hero;
    unit.labDone = toText(utcNow() + std::chrono::seconds(row.value(span, 0)));
    return {.data = {guid, 0, unit.labDone}};
}

Reply beginWork(const Request& request)
{
    const int64_t hero = request.data[3].AsInt();
    if (!request.player.part<Heroes>().owned.contains(hero))
        return refused();
    const Reply reply = setHero(request, int(hero), "lab_activetime");
    if (reply.retcd == Reply::Good)
        countDeed(request.player, request.tables,
                  {eMissionKind::LAB_RESEARCH_COUNT, request.player.town.units.at(request.data[2].AsInt()).kind});
    return reply;
}

Reply endWork(const Request& request)
{
    constexpr int nobody = 0;
    return setHero(request, nobody, "lab_resttime");
}

Reply endRest(const Request& request)
{
    const auto lab = request.player.town.units.find(request.data[1].AsInt());
    if (lab == request.player.town.units.end())
        return refused();
    const std::string& end = lab->second.labDone;
    const int64_t price = isDue(end) ? 0 : cashForTime(readInstant(end) - utcNow(), request.tables);
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    lab->second.labDone.clear();
    return {.data = {lab->first, price}};
}

} // namespace

// The castle's screen keeps its works itself.
const Modes labModes{{"setlabhero", beginWork},     {"unsetlabhero", endWork}, {"instantdonelabrest", endRest},
                     {"towncareli", "[]"},          {"settowncare", "[]"},     {"cleartowncare", "[]"},
                     {"updatetowncareunlock", "[]"}};

} // namespace quillhaven
