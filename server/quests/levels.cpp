/*
 * Turns experience into levels by the level table. Each call of rise moves a standing up by one
 * level at most, and standingOf repeats it on a copy, so the account itself stays unchanged.
 */
#include "server/quests/levels.h"

#include "server/game_tables.h"

namespace quillhaven
{

const Json& levelRow(const Folder& tables, int64_t level)
{
    return tableRow(tableRows(tables, "levelup.json", "levelup"), "user_lvl", level);
}

bool rise(Standing& player, const Folder& tables)
{
    const int64_t needed = levelRow(tables, player.level).value("lvl_xp", 0);
    // The last level has no row after it and keeps its experience. A need of 0 must stop here too,
    // or the loop in standingOf might not end.
    if (needed <= 0 || player.exp < needed || levelRow(tables, player.level + 1).empty())
        return false;
    // What is left over counts for the next level: 250 with 100 needed leaves 150.
    player.exp -= needed;
    ++player.level;
    return true;
}

Standing standingOf(const Account& player, const Folder& tables)
{
    Standing standing{player.level, player.exp};
    while (rise(standing, tables))
        ;
    return standing;
}

} // namespace quillhaven
