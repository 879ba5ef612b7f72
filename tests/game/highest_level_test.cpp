// Some tables end before the game does. Whatever is looked up by a level, a step or a grade is found up to the highest
// that players reach.
#include <gtest/gtest.h>

#include <algorithm>

#include "adventures/night_action/night_action_manager.h"
#include "buildings/building_tables.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/runtime.h"
#include "events/places/event_object_tables.h"
#include "events/season/season_event_tables.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "heroes/hero_tables.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/step_rows.h"
#include "minigames/tail_catch_tables.h"
#include "quests/levels/level_up_manager.h"
#include "server/account.h"
#include "server/events/calendar.h"
#include "server/game_tables.h"
#include "server/shops/purchases.h"
#include "shops/store_tables.h"
#include "town/people/visitor_tables.h"
#include "town/units/unit_tables.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class UpToTheHighest : public testing::Test
{
protected:
    // The members are built before this body runs, so the Runtime already exists when the tables
    // are loaded.
    UpToTheHighest() { GameDataManager::Instance()->Load_GameData(); }

    Runtime game{{}};
    const Folder tables{"content/tables"};
};

TEST_F(UpToTheHighest, LevelOfThePlayer)
{
    // These are the bounds of the loops below. Boards and night actions count from 1, while
    // concepts, ranks and leagues count from 0. The last one is no bound but the type of the goods
    // to compare.
    constexpr int boards = 4, concepts = 3, ranks = 3, leagues = 5, nightActions = 3, gold = 1;
    const auto dungeons = DungeonManager::Instance();
    // A reference to the player's own level: the loop below raises the player himself. Most of the
    // calls inside are handed no level and depend on that.
    int& level = UserDataManager::Instance()->UserLevel();
    for (level = 1; level <= GameDataManager::Instance()->user_max_level; ++level)
    {
        SCOPED_TRACE(level);
        EXPECT_GT(LevelUpManager::Instance()->getMaxExp(level), 0);

        // The server's side knows the player only by this account, so it gets the same level. Both
        // sides must then name the same amount of gold for a good, or the player would be shown
        // one amount and given another.
        Account account{.level = level};
        for (const Json& good : tableRows(tables, "CashStoreData.json"))
            if (good.at("type") == gold)
            {
                EXPECT_GT(GetCashStoreGoldData(good.at("index")), 0);
                EXPECT_EQ(GetCashStoreGoldData(good.at("index")), amountOfGood(good, account, tables));
            }

        for (int board = 1; board <= boards; ++board)
            for (int kind = 0; kind < concepts; ++kind)
                for (int rank = 0; rank < ranks; ++rank)
                {
                    EXPECT_GT(dungeons->GetRewardBoxAmount(board, rank, kind, false), 0);
                    EXPECT_GE(dungeons->GetRewardExpRateList(board, rank, kind).first, 1);
                    EXPECT_GE(dungeons->GetRewardRewardRateList(board, rank, kind).first, 1);
                }

        for (int action = 1; action <= nightActions; ++action)
            EXPECT_GT(NightActionManager::Instance()->GetNightActionRewardAllData(action).reward_gold.front(), 0);

        // The counter is the manager's own league, since GetGuildRaidPersonalHP takes no argument.
        // It is set back to 0 for each level of the player.
        for (int& league = HVGuildManager::Instance()->gGuildRaidLeague = 0; league < leagues; ++league)
            EXPECT_GT(HVGuildManager::Instance()->GetGuildRaidPersonalHP(), 0);
    }
}

TEST_F(UpToTheHighest, StepOfAMiniGame)
{
    // Tells whether some row's range includes the step, with both ends counted. A row from 3 to 5
    // serves step 5 but not step 6, so a gap between two rows fails. The range is passed as a
    // pointer to a member because the two tail catch tables name it differently.
    const auto comes = [](auto& rows, auto ranks, int step) {
        return std::ranges::any_of(rows,
                                   [&](const auto& row) { return (row.*ranks)[0] <= step && step <= (row.*ranks)[1]; });
    };
    const s_CrossGameData& road = gCrossGameData.first();
    const s_TowerGameData& tower = gTowerGameData.first();
    // A list of points leads to one step more than it has entries: with four points, steps 1 to 5
    // are tried.
    for (const s_MiniGameEventData& event : miniGameEventData)
        for (int step = 1; step <= int(event.stepPointList.size()) + 1; ++step)
        {
            SCOPED_TRACE(step);
            // RowOfStep is given rows but no step, so the current step has to be set before the
            // lookups.
            SeasonEventManager::Instance()->CurrentMiniGameStep = step;
            for (const auto& tiles : {road.groundTileList, road.waterTileList})
                EXPECT_FALSE(RowOfStep(tiles, &s_CrossMapTileVariation::gameMinStep).tileNameArr.empty());
            EXPECT_GT(RowOfStep(gBinaryGameData.first().missionDataList).missionCount, 0);
            EXPECT_GT(RowOfStep(tower.blockPropertiesDataList).blockSpeed, 0);
            EXPECT_GT(RowOfStep(tower.blockProbabilityList).normalDice, 0);
            EXPECT_FALSE(RowOfStep(tower.backTexList).backTexName.empty());
            EXPECT_TRUE(comes(tailCatchObjDataList, &s_TailCatchObjData::objStep, step));
            EXPECT_TRUE(comes(tailCatchCharDataList, &s_TailCatchCrtData::charStep, step));
        }
}

TEST_F(UpToTheHighest, GradeOfAGuest)
{
    for (const s_SeasonEventData& season : seasonEventData)
        for (int grade = 1; grade <= s_VipInfoData::grades; ++grade)
        {
            SCOPED_TRACE(grade);
            EXPECT_TRUE(season.dungeonMtrlData.contains(grade));
            EXPECT_TRUE(season.productData.contains(grade));
            // The two checks above read the season's own row. This one asks the server's side for
            // the same season and grade, which must find a step with both its product and its
            // building.
            const SeasonStep step = stepOf(tables, season.index, grade);
            EXPECT_TRUE(step.find && step.product && step.building);
        }
}

TEST_F(UpToTheHighest, GradeOfAHero)
{
    for (const s_HeroData& hero : charAllDataTable)
    {
        SCOPED_TRACE(hero.name);
        // Each skill needs an entry for each grade up to the hero's highest. A hero with gradeMax
        // 5 fails if one of his skills has only four.
        for (const int skill : hero.skillList)
            EXPECT_GE(int(skillAllData.find(skill).grade_data.size()), hero.gradeMax);
        // A hero without grade points is passed over. For the others the shorter of the two lists
        // decides: six points beside five start points are enough for grade 5, not for 6.
        if (!hero.gradePointList.empty())
            EXPECT_GE(int(std::min(hero.gradePointList.size(), hero.gradeStartPointList.size())), hero.gradeMax);
    }
}

TEST_F(UpToTheHighest, LevelOfABuildingAndStepOfAPlace)
{
    // Comparing the level inside the row also catches a lookup that falls back to another level's
    // row, which merely finding a row would not.
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        for (int level = 1; level <= UpgradeMaxLevel(offer.unit_index); ++level)
            EXPECT_EQ(UpgradeDataByIndexLevel(offer.unit_index, level).level, level) << offer.unit_index;
    // A place without a story gives null here and is left out. Where there is one, it needs at
    // least as many steps as the place can be upgraded.
    for (const s_EventObjData& place : eventObjAllData)
        if (const s_EventObjStepData* story = eventObjStepData.search(place.event_index))
            EXPECT_GE(int(story->eventObjStepDataSub.size()), place.upgrade_max) << place.event_index;
}

} // namespace
