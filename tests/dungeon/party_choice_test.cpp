/*
 * Checks who is proposed for a stage and in which order heroes are listed. Bare powers are turned
 * into heroes and the chosen ones back into powers, so a case reads as numbers in, numbers out. A
 * goal is written as places, the power wanted and a lower power to fall back on. The order is
 * compared too: the chosen stand from weak to strong.
 */
#include "dungeon/party_choice.h"

#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

using Powers = std::vector<int>;

class PartyChoice : public PassingTime
{
protected:
    static UserHeroes heroes(const Powers& powers)
    {
        UserHeroes made;
        for (const int power : powers)
            made.push_back({.index = int(made.size()) + 1, .point_tot = power});
        return made;
    }

    static Powers of(const UserHeroes& chosen)
    {
        Powers powers;
        for (const s_UserHeroData& hero : chosen)
            powers.push_back(hero.point_tot);
        return powers;
    }
};

TEST_F(PartyChoice, TakesNoMoreThanTheStageAsksFor)
{
    const Powers many{900, 350, 100, 450, 300, 400};
    // Two of the many reach at most 900 + 450 = 1350, short of 1500, so 500 counts instead: 300 +
    // 350 are enough, 100 + 300 are not. If even 2000 is out of reach, the two weakest go.
    const struct
    {
        const char* name;
        Powers free;
        PartyGoal goal;
        Powers expected;
    } cases[] = {
        {"a weaker one will do for the first", many, {2, 700, 300}, {300, 400}},
        {"one is enough", many, {4, 90, 45}, {100}},
        {"the strongest", many, {2, 1340, 600}, {450, 900}},
        {"only the next best reward can be reached", many, {2, 1500, 500}, {300, 350}},
        {"nothing can be reached", many, {2, 5000, 2000}, {100, 300}},
        {"fewer than places: all who help", {50, 60}, {4, 500, 400}, {50, 60}},
        {"fewer than places, and one is enough", {50, 60}, {4, 55, 40}, {60}},
        {"the party is strong enough", many, {2, 0, -100}, {}},
        {"nobody is free", {}, {4, 100, 50}, {}},
    };
    for (const auto& [name, free, goal, expected] : cases)
        EXPECT_EQ(of(ChooseParty(heroes(free), goal, {})), expected) << name;
}

TEST_F(PartyChoice, HeroesWhoRestStandLast)
{
    const UserHeroes all{
        {.index = 1, .grade = 1, .point_tot = 90},
        {.index = 2, .grade = 3, .point_tot = 10, .cool_end_time = in(600)},
        {.index = 3, .grade = 2, .point_tot = 50},
        {.index = 4, .grade = 1, .point_tot = 99, .cool_end_time = in(60)},
        {.index = 5, .grade = 2, .point_tot = 50, .rare = 2},
    };
    const std::pair<e_PartyOrder, std::vector<int>> cases[] = {
        {e_PartyOrder::Grade, {5, 3, 1, 4, 2}},
        {e_PartyOrder::Power, {1, 5, 3, 4, 2}},
        {e_PartyOrder::Time, {1, 5, 3, 4, 2}},
    };
    // Heroes 4 and 2 rest and stand last, the shorter rest first, although they lead in power and
    // grade. Heroes 5 and 3 have the same grade and power, and the rarer one goes ahead.
    for (const auto& [order, expected] : cases)
    {
        UserHeroes sorted = all;
        SortForStage(sorted, order, {});
        std::vector<int> indices;
        for (const s_UserHeroData& hero : sorted)
            indices.push_back(hero.index);
        EXPECT_EQ(indices, expected) << int(order);
    }
}

} // namespace
