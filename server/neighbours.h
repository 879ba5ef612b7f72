// The people whom every player can meet, from the first day on: each is a file of content/tables/server/neighbours,
// with a trade, a way to talk and a town. They have accounts as players do, so features need not tell them apart.
//
// Nobody acts for them while nobody looks. What a neighbour has done is reckoned when somebody asks, from the time that
// has passed: it is the same for all who ask, and at each call.
//
//     const bool hasBaked = chanceOf(baker.guid, minute) % 30 == 0;
#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/files.h"
#include "engine/time_values.h"
#include "server/accounts.h"

namespace quillhaven
{

struct Words
{
    std::string eng, kor;

    const std::string& in(std::string_view language) const { return language == "KO" ? kor : eng; } // of an account
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Words, eng, kor)
};

struct Neighbour
{
    int64_t guid = 0; // also the number of the portrait, see profile.json
    Words name, trade;
    int level = 1;
    int sex = 1;               // 1: man, 2: woman
    std::vector<int> costumes; // head, body and skin, see CharCustomData.json
    std::vector<int> wares;    // materials, from the one that they are proudest of

    Words greeting; // on their card
    Words stall;    // over what they sell
    Words thanks;
    std::vector<Words> talk; // of this and that

    std::set<int> areas; // of their town, without fog
    Json town;           // its map; the letters stand in town_letters.json
    Json parts;          // of their account, by name: the looks of their houses, say
};

const std::vector<Neighbour>& neighbours(const Folder& tables);
const Neighbour* findNeighbour(int64_t guid, const Folder& tables); // none for a player

// As the reader's language has it. Players have one name for all.
std::string nameFor(const Account& reader, const Account& who, const Folder& tables);

uint64_t chanceOf(int64_t who, Instant minute); // any number

void settleNeighbours(Accounts&, const Folder& tables);

} // namespace quillhaven
