// The operation event, which the server's calendar begins and ends.
#include "core/game_time_manager.h"
#include "events/season/season_event_manager.h"
#include "server/events/calendar.h"
#include "tests/play/in_town.h"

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

} // namespace
