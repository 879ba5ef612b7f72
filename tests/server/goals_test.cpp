// What the game asks for at each level: there is always something to do, and whoever is asked can do it.
#include <gtest/gtest.h>

#include <set>

#include "data/reward_item.h"
#include "quests/mission_kinds.h"
#include "server/game_tables.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;

class Goals : public testing::Test
{
protected:
    struct Goal
    {
        eMissionKind kind;
        int value = 0, amount = 0;
    };
    struct Quest : Goal
    {
        int number = 0, level = 0, line = 0, exp = 0;
    };

    static constexpr int lastLevel = 24;

    const Json& rows(const char* file, const char* member = "") const { return tableRows(tables, file, member); }
    const Json& material(int index) const { return tableRow(rows("material.json"), "material_index", index); }
    const Json& offer(int building) const { return tableRow(rows("unitshop.json"), "unit_index", building); }

    std::vector<Quest> questsOf(int level) const
    {
        std::vector<Quest> quests;
        for (const Json& row : rows("quest_data.json", "quest_data"))
            if (row.at(3) == level)
            {
                const bool paysExp = row.at(5) == int(e_RewardType::Exp);
                quests.push_back({{eMissionKind(row.at(10).get<int>()), row.at(11), row.at(12)},
                                  row.at(0),
                                  level,
                                  row.at(23),
                                  paysExp ? row.at(7).get<int>() : 0});
            }
        return quests;
    }

    // Of several, the first ones are there earlier.
    int howManyAt(int level, int building) const
    {
        const auto levels = numbersOf(offer(building), "build_level_arr");
        const int most = offer(building).value("max_capa", int(levels.size()));
        return most > int(levels.size())
                   ? (levels[0] <= level) * most
                   : int(std::ranges::count_if(levels, [=](int needed) { return needed <= level; }));
    }

    bool isKnownAt(int level, const Goal& goal) const
    {
        if (goal.kind == HARVESTING_SPECIAL_COUNT)
            return material(goal.value).at("level") <= level &&
                   howManyAt(level, std::stoi(material(goal.value).at("building").get<std::string>())) > 0;
        if (goal.kind == BUILDING_SPECIAL_LEVEL)
            return std::ranges::any_of(rows("unit_upgrade.json"), [&](const Json& row) {
                return row.at("index") == goal.value && row.at("level") == goal.amount - 1 &&
                       row.value("user_lvl", 0) <= level;
            });
        return goal.kind != BUILDING_SPECIAL_HAVE_COUNT || offer(goal.value).at("shop") == 0 ||
               howManyAt(level, goal.value) >= goal.amount;
    }

    // Within minutes, whatever else the player has done.
    bool needsNoWaiting(const Goal& goal) const
    {
        constexpr int minutes = 20 * 60;
        static const std::set<eMissionKind> atOnce{BUILDING_BUILD_COUNT,
                                                   BUILDING_HAVE_COUNT,
                                                   DRAGON_TRADE,
                                                   HERO_BUY,
                                                   HERO_REINFORCE,
                                                   STAGE_CLEAR,
                                                   ROULETTE,
                                                   GUILD_JOIN,
                                                   GUILD_GOLD_DONATION,
                                                   MARKET_MAP_REGISTER,
                                                   MARKET_MAP_BUY,
                                                   HELP_FRIEND_FIELD,
                                                   ELEPHANT_ITEM_CARRY_COUNT,
                                                   VISIT_FRIEND_FIELD,
                                                   MINIGAME_PLAY_COUNT,
                                                   WHALE_ITEM_CARRY_COUNT};
        if (goal.kind == HARVESTING_SPECIAL_COUNT)
            return material(goal.value).at("farmProductTime") <= minutes;
        if (goal.kind == BUILDING_SPECIAL_HAVE_COUNT)
            return offer(goal.value).at("shop") == 1 && numbersOf(offer(goal.value), "build_time").back() <= minutes;
        return atOnce.contains(goal.kind);
    }

    const Folder tables{"content/tables"};
};

TEST_F(Goals, AreThereAtEveryLevel)
{
    for (int level = 2; level <= lastLevel; ++level)
    {
        SCOPED_TRACE(level);
        std::set<int> lines;
        int exp = 0;
        for (const Quest& quest : questsOf(level))
        {
            EXPECT_TRUE(isKnownAt(level, quest)) << quest.number;
            exp += quest.exp;
            if (needsNoWaiting(quest))
                lines.insert(quest.line);
        }
        EXPECT_GE(lines.size(), 2u) << "there is nothing to do while something grows";

        constexpr int firstLongLevel = 7, share = 5;
        const Json& needed = tableRow(rows("levelup.json", "levelup"), "user_lvl", level).at("lvl_xp");
        if (level >= firstLongLevel && level < lastLevel)
            EXPECT_GE(exp * share, needed) << "its quests bring nobody on";
    }
}

TEST_F(Goals, OfADayAreOthersThanThoseOfTheDayBefore)
{
    const auto isExplained = [&](const Json& mission) {
        return std::ranges::any_of(rows("DailyBingo.json"), [&](const Json& look) {
            return look.at(0) == mission.at("kind") &&
                   (look.at(1) == mission.at("value") || mission.at("kind") == int(HARVESTING_SPECIAL_COUNT));
        });
    };
    constexpr size_t aDay = 9;
    constexpr int opensAt = 8;
    const Json& missions = rows("server/day_missions.json", "missions");
    EXPECT_GE(missions.size(), 30u);
    for (const Json& mission : missions)
    {
        SCOPED_TRACE(mission);
        const Goal goal{eMissionKind(mission.at("kind").get<int>()), mission.at("value"), mission.at("amount")};
        EXPECT_TRUE(isKnownAt(opensAt, goal));
        EXPECT_TRUE(isExplained(mission)) << "nothing says what is to be done";
    }
    for (const Json& upgrade : rows("server/day_missions.json", "upgrades"))
        EXPECT_TRUE(isExplained(upgrade)) << upgrade;
    for (size_t first = 0; first < missions.size(); ++first)
    {
        std::set<std::string> twoDays;
        for (size_t place = 0; place < 2 * aDay; ++place)
        {
            const Json& mission = missions.at((first + place) % missions.size());
            twoDays.insert(Json{mission.at("kind"), mission.at("value"), mission.at("amount")}.dump());
        }
        EXPECT_EQ(twoDays.size(), 2 * aDay) << "from " << first;
    }
}

} // namespace
