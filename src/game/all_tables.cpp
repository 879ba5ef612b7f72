// All tables of the game. A folder with tables declares its list in a header of its own and is added here:
//
//     // heroes/hero_tables.h
//     TableList heroTables(); // returns {&SummonAllData, &skillAllData, ...}
#include "adventures/animal_tables.h"
#include "buildings/building_tables.h"
#include "custom/custom_tables.h"
#include "data/data_tables.h"
#include "data/shared_tables.h"
#include "data/table_loading.h"
#include "dungeon/dungeon_tables.h"
#include "events/event_tables.h"
#include "guild/guild_tables.h"
#include "heroes/hero_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "production/production_tables.h"
#include "quests/levels/level_reward_tables.h"
#include "quests/quest_tables.h"
#include "shops/package_tables.h"
#include "social/friends/friend_tables.h"
#include "social/market/market_tables.h"
#include "town/ground/map_tables.h"
#include "town/people/citizen_tables.h"
#include "town/scenes/input_tables.h"
#include "tutorial/tutorial_tables.h"
#include "ui/ui_tables.h"

namespace quillhaven
{

TableList allTables()
{
    const std::vector<TableList> folders = {
        // clang-format off
        dataTables(),
        sharedTables(),
        townMapTables(),
        townInputTables(),
        inhabitantTables(),
        productionTables(),
        buildingTables(),
        marketTables(),
        friendTables(),
        heroTables(),
        customTables(),
        guildTables(),
        dungeonTables(),
        shopTables(),
        adventureTables(),
        miniGameTables(),
        tutorialTables(),
        questTables(),
        userTables(),
        eventTables(),
        uiTables(),
        // clang-format on
    };
    TableList all;
    for (const TableList& folder : folders)
        all.insert(all.end(), folder.begin(), folder.end());
    return all;
}

} // namespace quillhaven
