// The operation event, which the server's calendar begins and ends.
#include "core/game_time_manager.h"
#include "events/season/season_event_manager.h"
#include "server/events/calendar.h"
#include "tests/play/last_second.h"

namespace
{

using namespace quillhaven;

struct WeekendFair : InTown
{
    bool isOpenAt(Instant time)
    {
        setUtcNow(time);
        player->wait(0.1);
        const auto events = SeasonEventManager::Instance();
        events->CheckOperEvent();
        return events->OperEventIsOpen;
    }
};

TEST_F(WeekendFair, OpensAndClosesWhileThePlayerLooks)
{
    const OperationEvent fair = operationEventAt(Folder("content/tables"), utcNow() + 14 * 24h);
    setUtcNow(fair.start - 2min);
    enter();
    const auto events = SeasonEventManager::Instance();
    EXPECT_FALSE(events->OperEventIsOpen);
    EXPECT_EQ(events->OperEvnetData._endTime, fair.end);
    EXPECT_EQ(std::pair(events->OperEventTapData._name, events->OperEventTapData._mtrl),
              std::pair(std::string("Weekend fair"), fair.material));
    EXPECT_TRUE(isOpenAt(fair.start + 1min));

    setUtcNow(fair.end - 1min);
    enter();
    EXPECT_TRUE(SeasonEventManager::Instance()->OperEventIsOpen);
    EXPECT_FALSE(isOpenAt(fair.end + 1min));
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// Who can't have a season's shop of their own yet finds one in the town.
TEST_F(WeekendFair, HasAStallForYoungTowns)
{
    constexpr int stall = 616;
    const OperationEvent fair = operationEventAt(Folder("content/tables"), utcNow() + 14 * 24h);
    setUtcNow(fair.start + 2min);
    changeAccount([](Account& account) { account.level = 7; });
    enter();
    closeGreetings();
    const FieldUnitPtr stands = town()->FieldUnitByIndex(stall);
    ASSERT_TRUE(stands);

    lookAt({stands->pos_x, stands->pos_z});
    player->wait(0.5);
    const vec3 middle = stands->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0);
    const vec2 at = mainCamera()->worldToScreen(middle);
    player->game.input.press(leftButton, at);
    player->wait(1);
    player->game.input.release(leftButton, at);
    EXPECT_FALSE(held()) << "the server doesn't know it, so it stays where it is";

    FieldInputManager::Instance()->OpenUnit(stands);
    player->wait(1);
    EXPECT_TRUE(player->sees("Weekend fair"));
    setUtcNow(fair.end + 1min);
    enter();
    EXPECT_FALSE(town()->FieldUnitByIndex(stall));
}

// Its last customer
class FairCounter : public InTown
{
protected:
    static constexpr int counter = 616, token = 953, deed = 810;

    FairCounter()
    {
        setUtcNow(fair.end - 1min);
        changeAccount([this](Account& account) {
            account.level = 15;
            account.materials[fair.material] = 20;
            account.town.units[9000] = {.guid = 9000, .kind = counter, .x = 13, .z = 45};
        });
        enter();
        closeGreetings();
        open();
    }

    void open()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(counter));
        player->wait(1.5);
    }

    static bool tellsTimeLeft() // for all of the fair, not only for a row
    {
        return FindOpenPanel(e_UiPanel_SeasonShop)->child("body")->child("gTimeObj")->active();
    }

    const OperationEvent fair = operationEventAt(Folder("content/tables"), utcNow() + 14 * 24h);
};

using FairCounterAtTheEnd = AtTheMoment<FairCounter>;
TEST_P(FairCounterAtTheEnd, SellsOrSaysThatItIsOver)
{
    tap("Item1/gItemBtn");
    const Purse before = purse();
    press(fair.end, [&] { tap("gOKBtn"); });
    expectAllOrNothing(before, before + Purse{.materials = {{token, -8}, {deed, 1}}});
}
INSTANTIATE_TEST_SUITE_P(Seconds, FairCounterAtTheEnd, lastSeconds);
INSTANTIATE_TEST_SUITE_P(TooLate, FairCounterAtTheEnd, testing::Values(Second{"a slow line", 20s, -1s}));

TEST_F(FairCounter, ClosesOnceThePlayerLeavesAfterTheFair)
{
    EXPECT_TRUE(tellsTimeLeft());
    setUtcNow(fair.end + 1s);
    player->wait(2);
    show("fair-is-over");
    EXPECT_TRUE(player->sees("Weekend fair"));
    EXPECT_FALSE(tellsTimeLeft());

    closeAll();
    open();
    EXPECT_FALSE(player->sees("Weekend fair"));
    EXPECT_FALSE(player->sees("Land deed"));
}

} // namespace
