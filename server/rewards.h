// What players are given, and what they give.
#pragma once

#include "data/reward_item.h"
#include "engine/listed.h"
#include "server/account.h"

namespace quillhaven
{

// By the numbers that the game's tables give to currencies. False: the player has less.
bool pay(Account&, e_RewardType currency, int64_t price);
void credit(Account&, e_RewardType, int value, int64_t amount); // what the server keeps no count of yet is left out
void credit(Account&, const Json& reward);                      // [kind, value, amount]
bool take(Account&, int material, int64_t count);               // false: the player has less

// A feature that keeps count of a kind by itself lists it beside its answers:
//
//     void addStars(Account& player, int, int64_t amount)
//     {
//         player.part<Wheel>().stars += amount;
//     }
//
//     const Credits wheelCredits{{e_RewardType::RouletteStar, addStars}};
struct Credit
{
    e_RewardType kind;
    void (*give)(Account&, int value, int64_t amount);
};

using Credits = Listed<Credit>;

} // namespace quillhaven
