#include "server/modes.h"
#include "server/rewards.h"
#include "server/social/friends.h"

namespace quillhaven
{

namespace
{

// The asker's town or that of a friend.
Reply units(const Request& request)
{
    Account& host = request.host();
    enterTown(request, host);
    Json rows = Json::array();
    for (const auto& [guid, unit] : townOf(host, request.tables).units)
        rows.push_back(rowOf(unit));
    return {.data = std::move(rows)};
}

Reply stored(const Request& request)
{
    Json rows = Json::array();
    for (const auto& [guid, kind] : request.player.town.stored)
        rows.push_back({std::to_string(guid), kind});
    return {.data = std::move(rows), .members = {{"keepsRoads", 1}}};
}

void store(Account& player, int kind, int64_t count)
{
    while (count-- > 0)
        player.town.stored[player.town.nextGuid++] = kind;
}

} // namespace

const Credits buildingCredits{{e_RewardType::Building, store}};

const Modes townModes{
    {"map", units},
    {"inven", stored},
    {"funitunlock", "[]"},
};

} // namespace quillhaven
