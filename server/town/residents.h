// The people whom a player has invited into the town.
#pragma once

#include "server/account.h"

namespace quillhaven
{

// What somebody asks for, and pays.
struct Wish
{
    int material = 0, amount = 0; // 0: nothing
    int exp = 0, gold = 0;
    std::string end;
    int seconds = 0; // that it stands in all
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Wish, material, amount, exp, gold, end, seconds)
};

struct Resident
{
    enum Place
    {
        InTown,
        Kept,
        Resting,
    };

    int kind = 0, grade = 1;
    int served = 0; // wishes, since the last grade
    int place = Kept;
    std::string rested, taskDone; // when there will be a wish, and a present; empty: now. "yyyyMMddHHmmss"
    Wish wish;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Resident, kind, grade, served, place, rested, taskDone, wish)
};

bool mayRise(const Resident&, const Folder& tables); // they were served often enough

struct Residents
{
    static constexpr auto part = "residents";
    std::map<int64_t, Resident> byId{{1, {.kind = 4, .place = Resident::InTown}}}; // the postwoman is always first
    std::set<int> seen;                                                            // kinds, in the building shop
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Residents, byId, seen)

    bool has(int kind) const;
    int64_t add(Resident); // who is one of a kind: they come once
};

} // namespace quillhaven
