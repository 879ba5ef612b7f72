// What opens by itself as a player comes back, day after day.
#include "server/events/battle_pass.h"
#include "tests/play/event_days.h"

namespace
{

using namespace quillhaven;

class Mornings : public EventDays
{
protected:
    Mornings()
    {
        areOffersWelcome = areNoticesWelcome = true;
        changeAccount([](Account& account) { account.level = 12; });
    }

    // Somebody whom no test keeps greetings from
    void comeBack()
    {
        player.reset();
        server.change(me, [](Account& account) {
            account.part<BattlePass>().greeted = "000101000000";
            account.parts["timeAttack"].text = "{}";
        });
        enter();
    }

    std::multiset<std::string> greetings() // each is read, and closed
    {
        const std::pair<e_UiPanel, const char*> kinds[] = {
            {e_UiPanel_EventStart, "event"},    {e_UiPanel_EventAttend, "tickets"},
            {e_UiPanel_PeriodPackage, "offer"}, {e_UiPanel_BattlePassSeasonStart, "pass"},
            {e_UiPanel_PopupNotice, "notice"},  {e_UiPanel_TimeAttackSeasonStart, "race"},
        };
        std::multiset<std::string> seen;
        for (int quiet = 0; quiet < 8; ++quiet)
        {
            listen();
            if (UiManager::Instance()->ActivePanelCount() > 0)
            {
                for (const auto& [panel, name] : kinds)
                    if (IsOpen(panel))
                        seen.insert(name);
                player->pressBack();
                quiet = 0;
            }
            player->wait(1);
        }
        return seen;
    }
};

TEST_F(Mornings, BringGiftsAndOneGreetingAtMostAndNoneTwice)
{
    std::multiset<std::string> all;
    const Instant first = startOf(EventType::Season, 1) + 1h;
    for (int day = 0; day < 7; ++day)
        for (int start = 0; start < 2; ++start)
        {
            SCOPED_TRACE("day " + std::to_string(day));
            setUtcNow(first + day * 24h + start * 1h);
            comeBack();
            const auto today = greetings();
            EXPECT_LE(today.size(), 1u) << Json(today);
            all.insert(today.begin(), today.end());
        }
    const char *const ofSeason = "notice", *const ofFair = "notice"; // and there are two offers for this level
    EXPECT_EQ(all, (std::multiset<std::string>{"event", ofSeason, ofFair, "offer", "offer", "pass", "race"}));
}

} // namespace
