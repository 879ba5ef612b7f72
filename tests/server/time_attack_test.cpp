/*
 * Checks missions that have to be done in a given time. A player is shown cards by "tamission",
 * takes one with "tamissionpick", reports the work with "tamissiontask" and is paid by "tareward".
 * The tests keep to this order and move the clock between the steps.
 */
#include "server/events/calendar.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class MissionsAgainstTheClock : public ServerTest
{
protected:
    MissionsAgainstTheClock() { signIn(beNew()); }

    enum // what "myta" tells, by position
    {
        Mission = 7,
        Count = 8,
    };
    Json state() { return ask("myta", {""}); }
    Json report(const Json& mission, int amount) { return ask("tamissiontask", {"", 1, mission.at(1), amount}); }
};

TEST_F(MissionsAgainstTheClock, AreTakenOneAtATime)
{
    const Json cards = ask("tamission", {"", 1});
    EXPECT_EQ(cards.size(), 3u);
    EXPECT_EQ(ask("tamission", {"", 1}), cards) << "asking again brings no better ones";
    // Cards count from 0, so this is the third. Picking card 0 afterwards must leave the mission
    // as it is.
    const Json taken = ask("tamissionpick", {"", 1, 2}).at(Mission);
    EXPECT_EQ(taken.at(5), cards.at(2).at(5));
    EXPECT_EQ(ask("tamissionpick", {"", 1, 0}).at(Mission), taken);

    ask("tareward", {"", 1});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused) << "nothing was done for it";
    // Though 1000 is reported, the answer names the mission's own amount.
    EXPECT_EQ(report(taken, 1000), (Json{taken.at(3), 1}));
    setUtcNow(utcNow() + 6h);
    EXPECT_EQ(state().at(Count), taken.at(3)) << "its reward waits";
    EXPECT_EQ(ask("tareward", {"", 1}).at(0).at(2), taken.at(5));
    ask("tareward", {"", 1});
    EXPECT_EQ(reply.at("retcd"), Reply::Refused);

    ask("tamission", {"", 1});
    EXPECT_EQ(ask("tamissionpick", {"", 1, 0}).at(Mission), Json::array()) << "the player rests";
    // Six hours after the pick the player still rested; the seventh ends it.
    setUtcNow(utcNow() + 1h);
    EXPECT_NE(ask("tamissionpick", {"", 1, 0}).at(Mission), Json::array());
}

TEST_F(MissionsAgainstTheClock, HaveTheirTimeThoughTheSeasonEnds)
{
    const Instant end = timeAttackAt(Folder("content/tables"), utcNow()).end;
    setUtcNow(end - 1min);
    ask("tamission", {"", 1});
    const Json taken = ask("tamissionpick", {"", 1, 0}).at(Mission);
    // The mission is six minutes old here, five of them after the season's end.
    setUtcNow(end + 5min);
    EXPECT_EQ(report(taken, 1000), (Json{taken.at(3), 1}));
}

TEST_F(MissionsAgainstTheClock, AreOverWhenTheirTimeIs)
{
    ask("tamission", {"", 1});
    const Json taken = ask("tamissionpick", {"", 1, 0}).at(Mission);
    setUtcNow(utcNow() + 6h);
    // Too late: the same report that finishes a mission in time counts for nothing.
    EXPECT_EQ(report(taken, 1000), (Json{0, 0}));
    EXPECT_EQ(state().at(Mission), Json::array());
}

} // namespace
