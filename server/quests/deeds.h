// What the server books for players also counts for their quests and missions: the game may never hear of it. The game
// counts the same, and tells how far it has come, sometimes before the deed itself arrives. So each keeps its own count
// of the same deeds, the higher one holds, and nothing counts twice.
#pragma once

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

void countForQuests(Account&, const Folder& tables, const Deed&);
void countForMissions(Account&, const Folder& tables, const Deed&);
void countForPass(Account&, const Folder& tables, const Deed&);
void countForTimeAttack(Account&, const Folder& tables, const Deed&);
void countForGuild(Account&, const Folder& tables, const Deed&);

inline void countDeed(Account& player, const Folder& tables, const Deed& deed)
{
    countForQuests(player, tables, deed);
    countForMissions(player, tables, deed);
    countForPass(player, tables, deed);
    countForTimeAttack(player, tables, deed);
    countForGuild(player, tables, deed);
}

// Whoever signs in goes on from the higher count: nothing from before is under way any more.
void evenQuestCounts(Account&);
void evenMissionCounts(Account&);
void evenPassCounts(Account&);
void evenTimeAttackCounts(Account&);

int shopTabOf(const Folder& tables, int building);

} // namespace quillhaven
