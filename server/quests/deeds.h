// What the server books for players also counts for their quests and missions: the game may never hear of it. The game
// counts the same, and tells how far it has come, sometimes before the deed itself arrives. So each keeps its own count
// of the same deeds, the higher one holds, and nothing counts twice.
//
// Whatever counts deeds lists itself beside its modes:
//
//     const DeedCounts questCount{{countForQuests, evenQuestCounts}};
#pragma once

#include "engine/listed.h"
#include "quests/mission_kinds.h"
#include "server/account.h"

namespace quillhaven
{

struct Deed
{
    eMissionKind kind;
    int value = 0; // see mission_kinds.h
    int64_t amount = 1;

    bool isFor(const Json& wantedKind, const Json& wantedValue) const
    {
        return CountsFor(kind, value, wantedKind, wantedValue);
    }
};

struct DeedCount
{
    void (*count)(Account&, const Folder& tables, const Deed&);
    void (*even)(Account&) = [](Account&) {}; // at sign-in, where the game counts, too
};
using DeedCounts = Listed<DeedCount>;

inline void countDeed(Account& player, const Folder& tables, const Deed& deed)
{
    for (const DeedCount& each : DeedCounts::all())
        each.count(player, tables, deed);
}

// Whoever signs in goes on from the higher count: nothing from before is under way any more.
inline void evenDeedCounts(Account& player)
{
    for (const DeedCount& each : DeedCounts::all())
        each.even(player);
}

int shopTabOf(const Folder& tables, int building);

} // namespace quillhaven
