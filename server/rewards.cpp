#include "server/rewards.h"

namespace quillhaven
{

void credit(Account& player, e_RewardType kind, int value, int64_t amount)
{
    switch (kind)
    {
    case e_RewardType::Gold:
        player.gold += amount;
        break;
    case e_RewardType::Cash:
        player.cash += amount;
        break;
    case e_RewardType::Exp:
        player.exp += amount;
        break;
    case e_RewardType::SocialPoint:
        player.socialPoint += amount;
        break;
    case e_RewardType::Mater:
        player.materials[value] += amount;
        break;
    default: // of features to come
        break;
    }
}

bool take(Account& player, int material, int64_t count)
{
    const auto held = player.materials.find(material);
    if (count <= 0 || held == player.materials.end() || held->second < count)
        return false;
    held->second -= count;
    return true;
}

} // namespace quillhaven
