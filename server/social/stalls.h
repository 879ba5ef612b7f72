// The stalls of the market: each player has one, and so has every neighbour. Neighbours buy what players put up, and
// have other wares themselves, as time goes by.
#pragma once

#include "server/account.h"
#include "server/neighbours.h"

namespace quillhaven
{

struct Ware
{
    int material = 0, count = 0;
    int gold = 0;           // for all
    bool isWanted = false;  // the market paid more for it on that day
    bool isThanked = false; // and the buyer was thanked
    std::string since;      // it was put up
    int64_t buyer = 0;      // 0: nobody yet
    int64_t bonus = 0;      // beside the gold, once it is sold

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Ware, material, count, gold, isWanted, isThanked, since, buyer, bonus)
};

struct Stall
{
    static constexpr auto part = "stall";
    static constexpr int plainLook = 1;

    std::map<int, Ware> wares; // by slot, from 1
    int look = plainLook, clerk = 0, line = 0;
    std::string lookEnds, clerkEnds; // "": never
    std::string words;               // over it
    int boughtSlots = 0;

    enum Notice
    {
        LookEnded = 1,
        ClerkEnded = 2,
    };
    int notice = 0; // of both, as bits

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Stall, wares, look, clerk, line, lookEnds, clerkEnds, words,
                                                boughtSlots, notice)
};

int slotsOf(const Stall&, const Folder& tables);
int mostInSale(const Json& good);                                                   // a row of material.json
void changeLook(Account&, int look, const std::string& ends, const Folder& tables); // what loses its slot is sent home

// What has happened there until now: sales, and looks and clerks that have ended.
void settleStall(Account&, const Folder& tables);

// Also those of a neighbour, who brings others a few times a day.
std::map<int, Ware> waresOf(Account&, const Folder& tables);
bool isOnSale(const Ware&);
void sell(Stall&, int slot, Ware, int64_t buyer, const Folder& tables, Instant when = utcNow());

// Materials for which the market pays more on that day
std::vector<int> wantedOn(Instant day, const Account&, const Folder& tables);

} // namespace quillhaven
