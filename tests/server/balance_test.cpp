// What money buys in the game's tables is worth it, and nothing can be had for less than it brings.
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <set>

#include "data/reward_item.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/town/first_town.h"

namespace
{

using namespace quillhaven;

class Balance : public testing::Test
{
protected:
    const Json& rows(const char* file, const char* member = "") { return tableRows(tables, file, member); }

    // In gold or diamonds, bought by itself. What costs the other one comes on top.
    int64_t priceOf(const Json& good, e_RewardType currency)
    {
        using enum e_RewardType;
        const int value = good.at(1), amount = good.at(2);
        switch (e_RewardType(good.at(0)))
        {
        case Mater:
            return amount * tableRow(rows("material.json"), "material_index", value)
                                .at(currency == Cash ? "cash" : "gold")
                                .get<int64_t>();
        case Castle:
        {
            const Json& look = tableRow(rows("castle_skin.json", "castleskin"), "index", value);
            return look.at("pay_type") == int(currency) ? look.at("skin_pay").get<int64_t>() : 0;
        }
        case CastellanCostume:
        {
            const Json& costume = tableRow(rows("CharCustomData.json"), "customIndex", value);
            return costume.at("costType") == int(currency) ? costume.at("costValue").get<int64_t>() : 0;
        }
        default:
            return 0;
        }
    }

    double worth(const Json& good) // in diamonds
    {
        const double amount = good.at(2);
        const auto kind = e_RewardType(good.at(0));
        return kind == e_RewardType::Cash   ? amount
               : kind == e_RewardType::Gold ? amount / goldForCash
                                            : double(priceOf(good, e_RewardType::Cash));
    }

    const Folder tables{"content/tables"};
};

TEST_F(Balance, NoQuestPaysMoreDiamondsThanSkippingItCosts)
{
    for (const Json& quest : rows("quest_data.json", "quest_data"))
        if (const bool canBeSkipped = quest.at(13) == 1; canBeSkipped && quest.at(5) == int(e_RewardType::Cash))
            EXPECT_GT(quest.at(14), quest.at(7)) << quest;
}

// Diamonds are for what the player won't wait for. What takes little time costs no more to hurry than to buy, and to
// call the whale back costs more than its next board brings. Points for the piggy bank don't count: it holds only so
// many.
TEST_F(Balance, TimeIsCheapAndBringsNoDiamonds)
{
    constexpr int littleTime = 900, mostFromWhale = 3;
    for (const Json& building : rows("fieldunitdata.json", "fieldunit"))
        for (const Json& line : building.value("product_info", Json::array()))
        {
            const int time = line.value("product_time", 0);
            const Json& good = tableRow(rows("material.json"), "material_index", line.value("product_index", 0));
            if (!good.empty() && time <= littleTime)
                EXPECT_LE(cashForTime(std::chrono::seconds(time), tables), good.at("cash")) << good;
        }
    EXPECT_GT(cashForTime(1h, tables), mostFromWhale);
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

// One more than stands in the town already.
TEST_F(Balance, WhatTheShopPromisesForALevelCanBeBuiltThen)
{
    std::map<int, int> standing;
    for (const Json& unit : firstTown(tables, utcNow()))
        ++standing[unit.at(1).get<int>()];
    for (const Json& offer : rows("unitshop.json"))
    {
        const std::vector<int> levels = numbersOf(offer, "build_level_arr");
        const int own = standing[offer.at("unit_index").get<int>()], promised = offer.at("user_lv"),
                  limit = offer.value("max_capa", 0), all = limit > 0 ? limit : int(levels.size());
        const auto open = int(std::ranges::count_if(levels, [=](int level) { return level <= promised; }));
        if (promised > 1 && own < all)
            EXPECT_GT(limit > 0 && open > 0 ? limit : open, own) << offer;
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

TEST_F(Balance, NoPackageIsDearerThanItsParts)
{
    int compared = 0;
    for (const Json& package : rows("packageData.json"))
    {
        const auto currency = e_RewardType(package.value("cost_type", 0));
        if (currency != e_RewardType::Gold && currency != e_RewardType::Cash)
            continue;
        int64_t parts = 0;
        for (const Json& good : package.at("package_product"))
            parts += priceOf(good, currency);
        EXPECT_LE(package.at("cost_value"), parts) << package.at("index");
        ++compared;
    }
    EXPECT_GT(compared, 10);
}

// Nobody pays for it here. The best present is that of the third day in a row.
TEST_F(Balance, WhatTheStoreGivesEachDayIsNoMoreThanAGoodDaysPresent)
{
    constexpr int diamonds = 2, once = 1;
    double present = 0, given = 0;
    for (const int row : {2, 3})
        for (const Json& good : rows("server/daily_gifts.json", "days").at(size_t(row)))
            present += worth(good);
    for (const Json& lot : rows("CashStoreData.json"))
        if (lot.at("type") == diamonds)
        {
            const int more = std::max(lot.value("event_bonus_amount", 0), lot.value("event_bonus_amount_first", 0));
            given += std::ceil(lot.at("amount").get<int>() * (100 + more) / 100.0);
        }
    for (const Json& package : rows("packageData.json"))
        if (package.value("cost_value", 0) == 0 && package.value("buy_count", 0) != once)
            for (const Json& good : package.at("package_product"))
                given += worth(good);
    EXPECT_GT(given, 0);
    EXPECT_LE(given, present);
}

TEST_F(Balance, WhoeverBuysMorePaysLessForEach)
{
    constexpr int diamonds = 2;
    double before = INFINITY;
    for (const Json& good : rows("CashStoreData.json"))
        if (good.at("type") == diamonds)
        {
            const double each = good.at("cost_and_value").get<double>() / good.at("amount").get<int>();
            EXPECT_LT(each, before) << good.at("index");
            before = each;
        }
    for (const Json& level : rows("CashStore_GoldData.json"))
    {
        before = INFINITY;
        for (const Json& amount : level.at(1))
        {
            const Json& good = tableRow(rows("CashStoreData.json"), "index", amount.at(0));
            const double each = good.at("cost_and_value").get<double>() / amount.at(1).get<int>();
            EXPECT_LT(each, before) << amount << " at level " << level.at(0);
            before = each;
        }
    }
}

TEST_F(Balance, TokensAreWorthTheSameAtEachStall)
{
    std::map<Json, double> known; // by good and token
    for (const Json& offer : rows("seasonshop.json"))
    {
        const Json &good = offer.at(1), &price = offer.at(2);
        const double each = price.at(2).get<double>() / good.at(2).get<int>();
        const auto [other, isNew] = known.try_emplace({good.at(0), good.at(1), price.at(1)}, each);
        EXPECT_EQ(other->second, each) << offer;
    }
}

} // namespace
