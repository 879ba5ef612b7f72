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
