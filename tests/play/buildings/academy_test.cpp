/*
 * Tests the lessons by which workers raise the mastery of a building, here the hen house. start()
 * writes gold, eggs and an empty record to the server's account and enters, and open() shows the
 * screen. Each test then compares state(), a snapshot of step, money and eggs, with what a lesson
 * should leave. Entering again replaces the game's own idea by the server's, so a second
 * comparison proves that both agree.
 */
#include "production/storehouse/material_stock.h"
#include "quests/mastery/mastery_list.h"
#include "quests/mastery/ui_mastery.h"
#include "server/quests/mastery.h"
#include "tests/play/bad_day.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

constexpr int henHouse = 42, eggs = 101;

// The workers of the player's buildings learn, and both sides know how far they are.
class Academy : public InTown
{
protected:
    void start(int materials) // without any lesson
    {
        // Cash isn't set here: the 100 that the tests expect is what the town begins with.
        server.change(UserDataManager::Instance()->UserGuid(), [=](Account& player) {
            player.gold = 1000;
            player.materials[eggs] = materials;
            player.part<Mastery>() = {};
            for (auto& [guid, unit] : player.town.units)
                unit.mastery = 0;
        });
        enter();
    }

    void open()
    {
        OpenScreen<UIMastery>()->StartUIMastery();
        player->wait(1);
    }

    // Compared as a whole, so one wrong member fails the test, and the printed form tells which.
    struct State
    {
        int step;
        int64_t gold, cash, eggs;
        bool operator==(const State&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const State& s)
        {
            return out << "step " << s.step << ", " << s.gold << " gold, " << s.cash << " cash, " << s.eggs << " eggs";
        }
    };
    static State state()
    {
        const auto user = UserDataManager::Instance();
        return {town()->FieldUnitByIndex(henHouse)->masteryStep, user->GetGold(), user->GetCash(),
                MaterialInvenCountByIndex(eggs)};
    }
};

TEST_F(Academy, WorkersLearnAWholeGrade)
{
    start(12);
    open();
    EXPECT_FALSE(world().first<MasteryScroll>()->mScroll->enabled()) << "all of it is in view";
    // The third lesson completes the grade, so the count begins again at 0/3.
    for (const char* learnt : {"1/3", "2/3", "0/3"})
    {
        tap("Learn");
        player->tap("Learn"); // nothing more, until this has been seen
        player->wait(4);
        EXPECT_TRUE(player->sees(learnt));
    }
    // The lessons cost 100, 200 and 400 gold, which leaves 300, and use up all twelve eggs. The
    // step stays at 3 while the level becomes 1.
    const State after{3, 1000 - 100 - 200 - 400, 100, 0};
    EXPECT_EQ(state(), after);
    EXPECT_EQ(town()->FieldUnitByIndex(henHouse)->masteryLevel, 1);
    closeAll();
    enter();
    EXPECT_EQ(state(), after);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Academy, WhatIsMissingCanBeBought)
{
    // One egg is too few, as a first lesson takes two; the popup's button pays for the other one
    // with cash.
    start(1);
    open();
    tap("Learn");
    tap("okBtn");
    player->wait(4);
    const State learnt = state();
    EXPECT_EQ(learnt.step, 1);
    EXPECT_EQ(learnt.gold, 900);
    EXPECT_LT(learnt.cash, 100);
    EXPECT_EQ(learnt.eggs, 0);
    enter();
    EXPECT_EQ(state(), learnt);
}

using AcademyOnABadDay = OnABadDay<Academy>;

TEST_P(AcademyOnABadDay, ALessonIsPaidOnce)
{
    start(2);
    spoil([this] {
        open();
        player->tap("Learn");
        player->wait(0.3);
    });
    enter();
    // All or nothing: gold that is gone without a step, or a step without its eggs, matches
    // neither state.
    const State now = state(), learnt{1, 900, 100, 0}, before{0, 1000, 100, 2};
    EXPECT_TRUE(now == learnt || now == before) << now;
}

INSTANTIATE_TEST_SUITE_P(Asking, AcademyOnABadDay, badDaysOf("funitgradeupdate"));

} // namespace
