/*
 * Gives experience to game and server alike, goes through the feast that follows, and compares
 * level, experience and money with sums worked out by hand. Entering the game again and comparing
 * once more shows that the server has booked the same and pays nothing twice. teach comes before
 * gainExp, since it settles what is said at a level.
 */
#include "quests/levels/level_requests.h"
#include "quests/levels/level_tables.h"
#include "tests/play/bad_day.h"
#include "town/units/save_activity_requests.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

// New levels as the player sees them, and that game and server agree on what they bring.
class NewLevels : public InTown
{
protected:
    struct Wealth
    {
        int64_t level, exp, gold, cash;
        bool operator==(const Wealth&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const Wealth& w)
        {
            return out << "level " << w.level << ", " << w.exp << " experience, " << w.gold << " gold, " << w.cash;
        }
    };
    static Wealth wealth()
    {
        const auto user = UserDataManager::Instance();
        return {user->UserLevel(), user->GetExp(), user->GetGold(), user->GetCash()};
    }

    // What is said when that level is reached; 0: nothing.
    static void teach(int level, int conversation)
    {
        LevelUp_Data& row = *_LevelUp_Data_DB.change(level);
        row.conv = conversation;
        row.tutorial = 0;
    }

    static void gainExp(int amount) // as a touched tree brings it
    {
        // The server learns of it by the activity and the game by AddExp: both need the same
        // amount, or their totals part.
        Add_SaveActivity_List(e_RewardType::Exp, amount, 0);
        DBSend_Get_SaveActivity(e_SaveActivityType::NONE);
        UserDataManager::Instance()->AddExp(amount, true, false);
    }

    void celebrate()
    {
        player->waitToSee("Level up!", 10);
        player->tap("UIPanelLevelUp2/back/Cover"); // the rest of it at once
        player->wait(0.2);
        player->tap("Hooray!");
        player->wait(3);
    }

    void celebrateIfAsked()
    {
        player->wait(1.5);
        if (player->sees("Level up!"))
            celebrate();
    }
};

TEST_F(NewLevels, SeveralLevelsAreOneFeast)
{
    constexpr int greeting = 1, bakery = 10010;
    teach(2, bakery);
    teach(3, greeting);
    // 12 lead to level 2 and 24 more to level 3, which leaves 5. Both levels pay, 100 and 150
    // gold.
    gainExp(12 + 24 + 5);
    celebrate();
    const Wealth raised{3, 5, 1000 + 100 + 150, 102};
    EXPECT_EQ(wealth(), raised);
    EXPECT_FALSE(player->sees("Level up!"));
    for (const char* speaker : {"Otto", "Tansy"}) // each level has its say
    {
        player->waitToSee(speaker);
        listen();
    }
    enter();
    celebrateIfAsked();
    EXPECT_EQ(wealth(), raised);
}

TEST_F(NewLevels, RewardsWaitOnTheWayToTheNext)
{
    teach(2, 0);
    teach(3, 0);
    gainExp(12 + 24 + 15);
    celebrate();
    player->waitToSee("On the way up", 10);
    player->wait(3);
    gainExp(5); // counts against the next mark
    player->tap("Thank you!");
    player->wait(4);
    EXPECT_FALSE(player->sees("On the way up"));
    // The 15 left over and the 5 gained meanwhile make 20, and the mark's 60 gold come once on top
    // of the 1250 that the two levels have left.
    const Wealth paid{3, 20, 1250 + 60, 102};
    EXPECT_EQ(wealth(), paid);
    enter();
    player->wait(3);
    EXPECT_FALSE(player->sees("On the way up"));
    EXPECT_EQ(wealth(), paid);
}

using NewLevelsOnABadDay = OnABadDay<NewLevels>;

TEST_P(NewLevelsOnABadDay, ArePaidOnce)
{
    spoil([this] {
        gainExp(14);
        celebrate();
    });
    if (day.ending != BadDay::Late)
        enter();
    celebrateIfAsked();
    // Of the 14 experience 12 go into level 2. It pays 100 gold and 1 cash, and no more where the
    // feast had to be held again.
    EXPECT_EQ(wealth(), (Wealth{2, 2, 1100, 101}));
}

INSTANTIATE_TEST_SUITE_P(Asking, NewLevelsOnABadDay, badDaysOf("userlevelup"));

} // namespace
