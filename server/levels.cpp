#include "server/levels.h"

#include "server/game_tables.h"

namespace quillhaven
{

Standing standingOf(const Account& player, const Folder& tables)
{
    Standing standing{player.level, player.exp};
    const Json& levels = tableRows(tables, "levelup.json", "levelup");
    while (true)
    {
        const Json& level = tableRow(levels, "user_lvl", standing.level);
        const int64_t needed = level.value("lvl_xp", 0);
        const bool isLast = tableRow(levels, "user_lvl", standing.level + 1).empty();
        if (isLast || needed <= 0 || standing.exp < needed)
            return standing;
        standing.exp -= needed;
        ++standing.level;
        for (const Json& reward : level.value("Reward_info", Json::array()))
            standing.rewards.push_back(
                {reward.at("Reward_kind"), reward.at("Reward_value"), reward.at("Reward_amount")});
    }
}

} // namespace quillhaven
