// What opens by itself as a player comes back, day after day.
#include "events/gifts/popup_notice.h"
#include "quests/quest_manager.h"
#include "server/events/battle_pass.h"
#include "server/events/daily_gifts.h"
#include "server/modes.h"
#include "server/shops/piggy_bank.h"
#include "shops/season_shop_requests.h"
#include "tests/play/event_days.h"
#include "tests/play/visits.h"
#include "ui/ui_main.h"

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
        server.change(me, [](Account& account) { // somebody whom no test keeps greetings from
            account.part<BattlePass>().greeted = "000101000000";
            account.parts["timeAttack"].text = "{}";
        });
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

TEST_F(Mornings, GreetWithEachThingOnce)
{
    std::multiset<std::string> all;
    const Instant first = startOf(EventType::Season, 1) + 1h;
    for (int day = 0; day < 7; ++day)
        for (int start = 0; start < 2; ++start)
        {
            setUtcNow(first + day * 24h + start * 1h);
            enter();
            const auto today = greetings();
            if (day == 0 && start == 0)
                EXPECT_GE(today.size(), 4u) << "each has its turn: " << Json(today);
            all.insert(today.begin(), today.end());
        }
    const char *const ofSeason = "notice", *const ofFair = "notice"; // and there are two offers for this level
    EXPECT_EQ(all, (std::multiset<std::string>{"event", ofSeason, ofFair, "offer", "offer", "pass", "race"}));
}

TEST_F(Mornings, BringNoPassThatEndsTomorrow)
{
    setUtcNow(passSeasonAt(tables, utcNow()).end - 17h);
    enter();
    EXPECT_EQ(greetings().count("pass"), 0u);
}

TEST_F(Mornings, BringNoRaceThatEndsTomorrow)
{
    setUtcNow(timeAttackAt(tables, utcNow()).end - 17h);
    enter();
    EXPECT_EQ(greetings().count("race"), 0u);
}

TEST_F(Mornings, BringTicketsForWholeDays)
{
    setUtcNow(startOf(EventType::MiniGame, 1));
    const RunningEvent games = eventAt(tables, utcNow());
    std::multiset<std::string> all;
    for (const Instant time : {games.start + 1h, games.start + 25h, games.end - 1h})
    {
        setUtcNow(time);
        enter();
        const auto today = greetings();
        all.insert(today.begin(), today.end());
    }
    EXPECT_EQ(all.count("event"), 1u);
    EXPECT_EQ(all.count("tickets"), 1u);
}

// --- While the game runs

// Somebody who has had today's gifts, plays on, and sees the day change.
class NightOwls : public InTown
{
protected:
    NightOwls() { areNoticesWelcome = true; }

    void playUntil(Instant change, int level = 12)
    {
        setUtcNow(change - 1min);
        changeAccount([level](Account& account) {
            account.level = level;
            account.part<DailyGifts>() = {
                .day = nextMidnight(), .inRow = 1, .newcomersGifts = DailyGifts::newcomersDays};
        });
        enter();
        player->wait(8); // until all of them have had their turn
        closeGreetings();
    }

    void seeDayChange()
    {
        setUtcNow(utcNow() + 1min + 6s);
        player->wait(1);
    }

    int daysInRow()
    {
        int days = 0;
        server.change(me, [&](Account& account) { days = account.part<DailyGifts>().inRow; });
        return days;
    }

    static Instant midnight() { return readInstant(nextMidnight()); }
    static inline const Folder tables{"content/tables"};
};

TEST_F(NightOwls, PlayOnAsTheDayChangesAndFindItsGiftAtTheNextStart)
{
    playUntil(midnight());
    seeDayChange();
    for (int seconds = 0; seconds < 20; ++seconds, player->wait(1))
        ASSERT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_EQ(daysInRow(), 1);
    enter();
    player->waitUntil([] { return IsOpen(e_UiPanel_DailyBonus); }, 20, "the gift");
    EXPECT_EQ(daysInRow(), 2);
}

TEST_F(NightOwls, FindTheirGiftAtHomeWhenTheyWereAway)
{
    playUntil(midnight());
    visitTown(*player, quilla);
    seeDayChange();
    player->wait(5);
    EXPECT_EQ(daysInRow(), 1);
    comeHome(*player);
    player->waitUntil([] { return IsOpen(e_UiPanel_DailyBonus); }, 20, "the gift");
    EXPECT_EQ(daysInRow(), 2);
}

TEST_F(NightOwls, MayEndTheGameWithAGiftBeforeThem)
{
    for (const auto& [popup, newcomersGifts] :
         {std::pair{e_UiPanel_NewbieDailyBonus, 0}, {e_UiPanel_DailyBonus, DailyGifts::newcomersDays}})
    {
        changeAccount([gifts = newcomersGifts](Account& account) {
            account.level = 12;
            account.part<DailyGifts>() = {.newcomersGifts = gifts};
        });
        enter();
        player->waitUntil([popup = popup] { return IsOpen(popup); }, 20, "the gift");
        takeReports();
        world().tellQuit();
        player.reset();
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }
}

TEST_F(NightOwls, HearOfTheFairAsItBegins)
{
    const auto isToldOf = [](int notice) {
        return std::ranges::count(My<PopupNotices>().gPopupNoticeShowDataList, notice, &sNoticePopupData::index) > 0;
    };
    constexpr int fair = 7;
    playUntil(operationEventAt(tables, utcNow()).start);
    EXPECT_FALSE(isToldOf(fair));
    seeDayChange();
    player->waitUntil([&] { return isToldOf(fair); }, 20, "the news");
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupNotice)) << "it waits behind its button";
}

TEST_F(NightOwls, HaveTheNewMonthsBankAndTheNewBoard)
{
    const auto bankEnds = [] { return toText(UserDataManager::Instance()->gPiggyBankData.endTime, "MMdd"); };
    const auto board = [] { return QuestManager::Instance()->todayMissionData.mission_list.at(0).mission_value; };
    playUntil(*toInstant({2027, 4, 1}));
    EXPECT_EQ(bankEnds(), "0401");
    const int before = board();
    seeDayChange();
    closeGreetings();
    EXPECT_EQ(bankEnds(), "0501");
    EXPECT_NE(board(), before);
}

TEST_F(NightOwls, FindTheSeasonsStallFullAgain)
{
    constexpr int arch = 2; // one for each season
    const Instant change = timeAttackAt(tables, utcNow()).end;
    const std::string yesterday = toText(change - 24h);
    changeAccount([&](Account& account) {
        account.parts["seasonShop"].text = R"({"bought": [[2, 1]], "last": [[2, ")" + yesterday + R"("]]})";
    });
    playUntil(change);
    EXPECT_EQ(TimesBoughtInSeasonShop(arch), 1);
    seeDayChange();
    player->waitUntil([] { return TimesBoughtInSeasonShop(arch) == 0; }, 20, "new goods");
}

TEST_F(NightOwls, HaveTheirBankFromTheFifthLevelOn)
{
    for (const int level : {4, 5, 7})
    {
        playUntil(midnight(), level);
        EXPECT_EQ(UiManager::Instance()->GetUiMainScript()->gPiggyBankBtn->activeSelf(), level >= 5) << level;
        server.change(me, [=](Account& account) {
            feedPiggyBank(account, PiggyBank::forDragon);
            EXPECT_EQ(account.part<PiggyBank>().points > 0, level >= 5) << level;
        });
    }
}

} // namespace
