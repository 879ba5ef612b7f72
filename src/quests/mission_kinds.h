// What the player does, as quests, missions and achievements count it.
#pragma once

#include "core/game.h"

namespace quillhaven
{

// What quests and missions ask for. Behind each stands what a report of it tells: a value and, after a comma, the
// amount where that isn't 1; without a word the value is 0. Some wait for their features, and nobody reports them yet.
enum class eMissionKind
{
    BUILDING_BUILD_COUNT = 1,        // the shop's tab
    BUILDING_HAVE_COUNT = 2,         // the shop's tab
    BUILDING_SPECIAL_HAVE_COUNT = 3, // the building
    FIVE = 5,
    BUILDING_SPECIAL_LEVEL = 6,             // the building, its level in all
    EIGHT = 8,                              // the level that a workshop has reached
    ACQUIRE_GOLD = 9,                       // where it comes from, how much
    SPEND_GOLD_FOR_BUILD = 10,              // the shop's tab, how much
    INN_GOLD_SPEND = 11,                    // 0, how much
    HARVESTING_SPECIAL_COUNT = 12,          // the material, how many
    PRODUCTION_COUNT = 13,                  // the shop's tab
    HARVESTING_COUNT = 14,                  // the shop's tab
    SPECIAL_BUILDING_PRODUCTION_COUNT = 15, // the building
    SPECIAL_BUILDING_HARVESTING_COUNT = 16, // the building
    DELETE_EVENT_UNIT = 18,                 // the place in the town
    DRAGON_TRADE = 19,
    HERO_BUY = 20, // the job
    HERO_REINFORCE = 21,
    HERO_EVOLUTION = 23,     // the new grade
    HERO_FIRED = 25,         // the hero's kind
    TWENTY_SIX = 26,         // the grade of a hero
    ACQUIRE_HERO = 27,       // the hero
    STAGE_CLEAR = 28,        // the board
    STAGE_REWARD_COUNT = 32, // the board
    STAGE_BOSS = 33,         // the board
    WARE_MAT_SELL = 34,      // the material
    WARE_MAT_SELL_GOLD = 35, // the material, how much
    WARE_CAPACITY = 36,      // 0, how many goods fit in all
    STORY_EVENT_STEP = 37,   // the place in the town, its step in all
    POPULATION_COUNT = 38,   // 0, how many more
    FOG_UNLOCK = 39,
    FORTY = 40,                // the place in the town, its steps in all
    LAB_RESEARCH_COUNT = 41,   // the lab
    LAB_NIGHT_ACTION = 42,     // the lab
    MARKET_MAP_REGISTER = 46,  // the material
    MARKET_MAP_BUY = 47,       // the material
    MARKET_MAP_SELL_GOLD = 48, // 0, how much
    MARKET_MAP_BUY_GOLD = 49,  // the material, how much
    NIGHT_ACTION = 50,         // the night's play
    EQUIP_EQUIPMENT = 53,
    PRODUCTION_SPECIAL_COUNT = 54, // the material, how many
    NPC_SHOP = 55,
    INN_GOLD_BUY = 57,                           // 1: one hero, 2: ten
    INN_CASH_BUY = 58,                           // the same
    HERO_SYNTHESIS = 59,                         // the grade that comes of it
    SPECIAL_STAGE_SPECIAL_OUTBREAK = 60,         // the board
    LAB_NIGHT_ACTION_GOLD = 62,                  // the lab, how much
    SPECIAL_DUNGEON_SPECIAL_STAGE = 63,          // the stage's type
    SPECIAL_DUNGEON_SPECIAL_STAGE_OUTBREAK = 64, // the stage
    SPECIAL_STAGE = 65,                          // the stage's look
    SPECIAL_STAGE_OUTBREAK = 66,                 // its place on the board, from 1
    ADD_FRIEND = 67,
    FRIEND_WHALE_QUEST = 68,
    VISIT_FRIEND_FIELD = 69,
    HELP_FRIEND_FIELD = 70,      // the care
    WHALE_REWARD_GOLD = 71,      // 0, how much
    MASTERY_BUILDING_LEVEL = 72, // the building, what its workers have learnt
    CRAFTING_COUNT = 73,         // the thing, how many
    ROULETTE = 75,
    GUILD_JOIN = 76,
    GUILD_GOLD_DONATION = 77, // 0, how much
    WHALE_ITEM_CARRY_COUNT = 78,
    MINIGAME_PLAY_COUNT = 79,
    ELEPHANT_ITEM_CARRY_COUNT = 81,
    MARKET_MAP_MARKET_BUY = 82,
    MARKET_MAP_EMPLOY = 83,
    COSTUME_BUY = 84,
    SECOND_PRODUCTION_SLOT_ADD = 85,      // the building
    THIRD_PRODUCTION_MANAGER_CHANGE = 86, // the building
    BUILDING_UPGRADE = 88,                // the building; only the server counts these
    FIELD_CHARACTER_BUY = 89,             // who
    AD = 90,
    POPUP_NOTICE = 91,
    MINI_GAME_LOBBY = 92,
};

// Whether what was done counts for a goal.
bool CountsFor(eMissionKind done, int value, int wantedKind, int wantedValue);

// What achievements count.
enum e_ArchiveKind
{
    ARCHIVE_None = 0,
    ARCHIVE_FieldUnitGet = 1,
    ARCHIVE_FieldUnitHave = 2,
    ARCHIVE_FieldUnitUpgrade = 3,
    ARCHIVE_FieldUnitUpgradeLevel = 4,
    ARCHIVE_FieldUnitUpgradeLevelCategory = 5,
    ARCHIVE_GoldGet = 10,
    ARCHIVE_MtrlProduct = 11,
    ARCHIVE_EventObjClear = 12,
    ARCHIVE_Craft = 13,
    ARCHIVE_HeroGetByJob = 15,
    ARCHIVE_HeroGetGradeByJob = 16,
    ARCHIVE_HeroReinforcement = 17,
    ARCHIVE_HeroSynthesis = 18,
    ARCHIVE_HeroEvolution = 19,
    ARCHIVE_DungeonPlay = 20,
    ARCHIVE_DungeonBossKill = 21,
};

} // namespace quillhaven
