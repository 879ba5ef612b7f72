// What stands in a player's town, and what of it lies in storage, as the server keeps it.
#pragma once

#include <map>
#include <string>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"

namespace quillhaven
{

struct Account;

struct Product
{
    int material = 0;
    std::string end; // "yyMMddHHmmss"
    int cut = 0;     // seconds saved
    int count = 0, exp = 0;
    int extra = 0, extraExp = 0, extraKind = 0;

    bool isDoubled() const { return extraKind % 2 == 1; } // the second half is among the extra pieces

    bool operator==(const Product&) const = default;
};

struct TownUnit
{
    int64_t guid = 0;
    int kind = 0, level = 1;
    int x = 0, height = 0, z = 0; // its first cell
    int look = 0;                 // quarter turns; of roads and walls, which neighbours they join
    std::string built;            // when its construction ends; empty once the player has seen it finished
    int cut = 0;                  // seconds saved
    int slots = 0;
    std::map<int, Product> products; // by slot, from 1
    int hero = 0;
    std::string labDone;
    int mastery = 0;
    bool isMerged = false; // into another one: not shown, but its people live on

    bool operator==(const TownUnit&) const = default;
};

struct Town
{
    std::map<int64_t, TownUnit> units;
    std::map<int64_t, int> stored; // kinds
    int64_t nextGuid = 1;

    bool isFounded() const { return nextGuid > 1; }
    bool operator==(const Town&) const = default;
};

// As "map" lists a unit, and as it is stored.
Json rowOf(const TownUnit&);
TownUnit unitOf(const Json& row);

// As the answers about production list a slot.
Json slotRow(const TownUnit&, int slot);

void to_json(Json&, const Town&);
void from_json(const Json&, Town&);

// The player's town; it is founded at the first call.
Town& townOf(Account&, const Folder& tables);

} // namespace quillhaven
