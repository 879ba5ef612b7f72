// What money buys in the game's tables is worth it, and nothing can be had for less than it brings.
#include <gtest/gtest.h>

#include <set>

#include "data/reward_item.h"
#include "server/game_tables.h"

namespace
{

using namespace quillhaven;

class Balance : public testing::Test
{
protected:
    const Json& rows(const char* file, const char* member = "") { return tableRows(tables, file, member); }

    const Folder tables{"content/tables"};
};

TEST_F(Balance, NoQuestPaysMoreDiamondsThanSkippingItCosts)
{
    for (const Json& quest : rows("quest_data.json", "quest_data"))
        if (const bool canBeSkipped = quest.at(13) == 1; canBeSkipped && quest.at(5) == int(e_RewardType::Cash))
            EXPECT_GT(quest.at(14), quest.at(7)) << quest;
}

// Who runs a workshop saves a tenth of the time at least, now and then makes two, or teaches the town; some do more
// than that. A better grade does more of everything.
TEST_F(Balance, WhoeverRunsAWorkshopIsWorthTheirWages)
{
    constexpr int workers = 2, everywhere = 0;
    const std::set<int> inPercent{4, 7, 9};
    for (const Json& hero : rows("Character.json"))
        if (hero.value("jobGroup", 0) == workers)
        {
            bool isWorthIt = false;
            for (const Json& number : hero.at("skillList"))
            {
                const Json& skills = rows("skill.json");
                const auto skill = std::ranges::find_if(skills, [&](const Json& row) { return row.at(0) == number; });
                ASSERT_NE(skill, skills.end());
                isWorthIt |= inPercent.contains(skill->at(2));
                int former = 0;
                for (const Json& grade : skill->at(3))
                {
                    EXPECT_EQ(grade.at(0), everywhere) << *skill;
                    EXPECT_GT(grade.at(1), former) << *skill;
                    former = grade.at(1);
                }
            }
            EXPECT_TRUE(isWorthIt) << hero.at("index");
        }
}

TEST_F(Balance, EveryGradeOfLessonsBringsSomething)
{
    for (const Json& mastery : rows("mastery.json"))
        EXPECT_EQ(mastery.at(2).size(), mastery.at(3).size()) << mastery.at(0);
}

// Its level is the first at which the player has the building, the recipe and all that goes into it. Where one place
// makes more from its first day on, its goods come one by one.
TEST_F(Balance, WhatCanBeMadeCanBeSoldAndAskedFor)
{
    const auto levelOf = [&](const Json& material) {
        return tableRow(rows("material.json"), "material_index", material).value("level", 0);
    };
    const auto levelOfRecipe = [&](const Json& building, int recipe) {
        for (const Json& row : rows("unit_upgrade.json"))
            if (row.at("index") == building && row.at("level") == recipe - 1)
                return row.value("user_lvl", 0);
        return 0;
    };
    std::set<int> standing; // in a new player's town
    for (const Json& letter : rows("server/first_town.json", "letters"))
        standing.insert(letter.at("unit").get<int>());
    for (const Json& building : rows("fieldunitdata.json", "fieldunit"))
    {
        const int kind = building.at("unit_index");
        const int inShop = tableRow(rows("unitshop.json"), "unit_index", kind).value("user_lv", 0);
        std::set<int> recipes;
        for (const Json& line : building.value("product_info", Json::array()))
        {
            const Json& good = tableRow(rows("material.json"), "material_index", line.value("product_index", 0));
            if (good.empty())
                continue; // it pays in other ways
            const int level = good.value("level", 0), recipe = line.value("product_unlock", 0);
            int needed = levelOfRecipe(kind, recipe);
            for (const char* part : {"craft_material1", "craft_material2", "craft_material3", "craft_material4"})
                if (good.value(part, 0) > 0)
                    needed = std::max(needed, levelOf(good.at(part)));
            EXPECT_GE(level, standing.contains(kind) ? needed : std::max(needed, inShop)) << good;
            if (recipes.insert(recipe).second)
                EXPECT_LE(level, std::max(needed, inShop)) << good;
        }
    }
}

// Who is asked for a certain decoration gets its price back.
TEST_F(Balance, DecorationsPayForThemselves)
{
    constexpr int haveBuilding = 3, decoration = 9;
    for (const Json& quest : rows("quest_data.json", "quest_data"))
    {
        const Json& kind = tableRow(rows("fieldunitdata.json", "fieldunit"), "unit_index", quest.at(11));
        if (quest.at(10) != haveBuilding || kind.value("unit_type", 0) != decoration)
            continue;
        const Json& offer = tableRow(rows("unitshop.json"), "unit_index", quest.at(11));
        const int price = std::stoi(offer.at("build_gold_arr").get<std::string>()) * quest.at(12).get<int>();
        EXPECT_EQ(quest.at(5), int(e_RewardType::Gold)) << quest;
        EXPECT_GE(quest.at(7), price) << quest;
    }
}

// New players have met the first six heroes.
TEST_F(Balance, TheBookOfHeroesMakesNoNewPlayerRich)
{
    constexpr int newcomersHeroes = 6, cottagesWorth = 200;
    int gold = 0;
    for (const Json& page : rows("collection.json"))
        if (std::ranges::all_of(page.at("collection_character"), [](int kind) { return kind <= newcomersHeroes; }))
            for (const Json& reward : page.at("reward_info"))
                gold += reward.at(0) == int(e_RewardType::Gold) ? reward.at(2).get<int>() : 0;
    EXPECT_GT(gold, 0);
    EXPECT_LE(gold, cottagesWorth);
}

} // namespace
