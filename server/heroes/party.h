// What a party is worth on an expedition, reckoned as the game shows it before they set out.
#pragma once

#include <set>
#include <vector>

#include "server/modes.h"

namespace quillhaven
{

struct Hero;

// A stage, as far as it matters to whoever goes there.
struct Way
{
    int board = 0;
    int seconds = 0;
    bool isOfSeason = false; // which favours some
};

struct Party
{
    int strength = 0;
    int secondsSaved = 0;
    int favoured = 0; // heroes
};

int strengthOf(const Request&, const Hero&, const Way&); // with what it carries and what it is good at
Party partyOf(const Request&, const std::vector<int64_t>& heroes, const Way&);
Party raidPartyOf(const Request&, const std::set<int64_t>& heroes, int seconds); // against a guild's monster
bool isFarTooWeak(const Request&, const Party&, int needed);                     // never while a lesson leads
int rankOf(const Request&, const Party&, int needed);                            // 0 "A", 1 "S", 2 "SS"

} // namespace quillhaven
