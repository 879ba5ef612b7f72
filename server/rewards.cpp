/*
 * Adds to and takes from what a player holds. A credit goes first to the feature that listed its
 * kind in Credits, then to the account's own count that countOf() finds, and is dropped when
 * neither exists. Payments use countOf() alone, so a kind that only a feature counts can't be paid
 * with.
 */
#include "server/rewards.h"

#include <algorithm>

namespace quillhaven
{

namespace
{

int64_t* countOf(Account& player, e_RewardType kind, int value)
{
    switch (kind)
    {
    case e_RewardType::Gold:
        return &player.gold;
    case e_RewardType::Cash:
        return &player.cash;
    case e_RewardType::Exp:
        return &player.exp;
    case e_RewardType::SocialPoint:
        return &player.socialPoint;
    case e_RewardType::CustomMileage:
        return &player.costumeMileage;
    case e_RewardType::Mater:
        // Looking up a material not held yet creates it with 0, so a first credit needs no special
        // case.
        return &player.materials[value];
    default: // of features to come
        return nullptr;
    }
}

} // namespace

void credit(Account& player, e_RewardType kind, int value, int64_t amount)
{
    const auto& credits = Credits::all();
    if (const auto own = std::ranges::find(credits, kind, &Credit::kind); own != credits.end())
        own->give(player, value, amount);
    else if (int64_t* count = countOf(player, kind, value))
        *count += amount;
}

bool pay(Account& player, e_RewardType currency, int64_t price)
{
    int64_t* money = countOf(player, currency, 0);
    // A negative price would add money, so it is refused; a price of 0 passes unless the balance
    // is below 0.
    if (!money || price < 0 || *money < price)
        return false;
    *money -= price;
    return true;
}

void credit(Account& player, const Json& reward)
{
    credit(player, e_RewardType(reward.at(0).get<int>()), reward.at(1), reward.at(2));
}

bool take(Account& player, int material, int64_t count)
{
    const auto held = player.materials.find(material);
    if (count <= 0 || held == player.materials.end() || held->second < count)
        return false;
    // The last piece leaves an entry of 0 behind, which the test above refuses like a missing one.
    held->second -= count;
    return true;
}

} // namespace quillhaven
