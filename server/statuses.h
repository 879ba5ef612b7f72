// How timed offers and small rewards stand, which the game asks for all at once as the town opens, and one by one
// later. A feature lists its own:
//
//     Reply tellPackages(const Request& request) // data[2] holds what the game tells of them, if it does
//     {
//         return {.data = request.player.part<Packages>().offered};
//     }
//
//     const Statuses packageStatuses{{StatusKind::PeriodPackage, tellPackages}};
#pragma once

#include "net/status_check_requests.h"
#include "server/modes.h"

namespace quillhaven
{

struct Status
{
    StatusKind kind;
    Reply (*tell)(const Request&);
};

using Statuses = Listed<Status>;

} // namespace quillhaven
