// The wheel of fortune, the gifts of the day and the notices, as players meet them.
#include "core/session.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "events/gifts/popup_notice.h"
#include "events/gifts/ui_panel_popup_notice.h"
#include "events/gifts/ui_panel_roulette.h"
#include "events/gifts/ui_survey_popup.h"
#include "rewards/reward_flights.h"
#include "server/events/daily_gifts.h"
#include "server/modes.h"
#include "server/social/mailbox.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tests/play/videos.h"
#include "user/records/roulette.h"

namespace
{

using namespace quillhaven;

class Gifts : public InTown
{
protected:
    void turn(const std::string& button)
    {
        tap(button);
        player->waitUntil([] { return IsOpen(e_UiPanel_RouletteReward); }, 10, "the prize");
        player->wait(0.5);
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(Gifts, TheWheelTurnsForNothingForAVideoAndForCash)
{
    changeAccount([](Account& account) { account.level = 8; });
    enter();
    closeAll();
    OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette();
    player->wait(1);
    show("wheel");
    turn("spinBtn");
    show("wheel-prize");
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(1.5);
    show("wheel-paid");
    const TestVideos& videos = bringVideos(*player);
    turn("videoBtn");
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(1);
    tap("videoBtn");
    EXPECT_EQ(videos.shown, 1) << "there is one a day";
    const int64_t before = cash();
    tap("cashBtn");
    show("wheel-asks");
    EXPECT_EQ(cash(), before) << "it asks first";
    turn("cashBtn");
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(2);
    expectAgreement();
}

TEST_F(Gifts, TheWheelWaitsForTheServer)
{
    server.faults.play(silence, "rouletteinfo");
    enter();
    closeAll();
    OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette();
    player->wait(1);
    show("wheel-untold");
    server.faults.end();
    player->wait(1);
    turn("spinBtn");
}

TEST_F(Gifts, GreetWhoComesBack)
{
    areOffersWelcome = areNoticesWelcome = true;
    const auto comeBackAfter = [this](int newcomersGifts) {
        changeAccount([=](Account& account) {
            account.level = 10;
            account.part<DailyGifts>() = {
                .day = toText(utcNow(), "yyMMdd") + "000000", .inRow = 2, .newcomersGifts = newcomersGifts};
        });
        enter();
    };
    const auto greeting = [this](e_UiPanel screen, const std::string& name) {
        player->waitUntil([=] { return IsOpen(screen); }, 15, name);
        player->wait(2);
        show(name);
    };
    comeBackAfter(0);
    greeting(e_UiPanel_NewbieDailyBonus, "newcomer");
    tap("okBtn");
    greeting(e_UiPanel_DGReward, "newcomers-gift");
    EXPECT_TRUE(player->sees("It comes by letter"));
    tap("bottomBtn");
    for (int seconds = 0; seconds < 8; ++seconds, player->wait(1))
        ASSERT_EQ(UiManager::Instance()->ActivePanelCount(), 0) << "that is enough for one start";

    comeBackAfter(DailyGifts::newcomersDays);
    greeting(e_UiPanel_DailyBonus, "daily");
    tap("okBtn");
    greeting(e_UiPanel_PopupNotice, "notice");
    tap("rightArrowBtn");
    show("notice-package");
    tap("todayBtn");
    tap("exitBtn");
    player->wait(1);
    server.change(me, [](Account& account) { EXPECT_GE(account.part<Mailbox>().letters.size(), 2u); });
    CheckPopupNotice(true);
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupNotice)) << "not again today";
    closeAll();
    OpenScreen<UIPanelPopupNotice>()->StartUI(1, 1);
    player->wait(1);
    tap("goBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_Building)) << "it leads to what it tells of";
    closeAll();

    surveyInfo = {.survey_index = 1, .rewards = {{e_RewardType::Cash, 0, 10}}};
    OpenScreen<UISurveyPopup>()->UISurveyPopupStart();
    player->wait(1);
    show("survey");
    closeAll();
    EXPECT_EQ(surveyInfo.survey_index, 0);
}

// --- The wheel, whatever happens

class Wheel : public Gifts
{
protected:
    static constexpr int first = 5, second = 10; // what turns cost, once the free one is over

    Wheel()
    {
        openWheel();
        turnOnce("spinBtn");
    }

    void openWheel()
    {
        closeAll();
        OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette();
        player->wait(1);
    }

    void turnOnce(const std::string& button)
    {
        turn(button);
        tap("UIPanelRouletteReward/body/okBtn");
        player->wait(1);
    }

    static bool isFree() { return My<s_UserRoulretteData>().roulretteUseCount > 0; }

    // Nothing has happened, or one turn at such a price.
    void expectOneTurn(const Purse& before, const std::vector<int>& likelyPrices)
    {
        expectAgreement();
        const Purse now = purse();
        bool isRight = now == before;
        for (const int price : likelyPrices)
            for (const s_RewardItemData& slot : prizes)
                isRight |= now == before + Purse{.cash = -price} + worthOf(slot);
        EXPECT_TRUE(isRight) << "from " << testing::PrintToString(before) << " to " << testing::PrintToString(now);
    }

    static Purse worthOf(const s_RewardItemData& prize)
    {
        switch (prize.reward_kind)
        {
        case e_RewardType::Gold:
        case e_RewardType::RouletteStar:
            return {.gold = prize.reward_amount};
        case e_RewardType::Cash:
            return {.cash = prize.reward_amount};
        case e_RewardType::SocialPoint:
            return {}; // hearts aren't in it
        default:
            return {.materials = {{prize.reward_value, prize.reward_amount}}};
        }
    }

    std::vector<s_RewardItemData> prizes = My<s_UserRoulretteData>().rewardItemList; // with all that is in the pot
};

using WheelOnABadDay = OnABadDay<Wheel>;

TEST_P(WheelOnABadDay, BringsOnePrizeForOnePrice)
{
    tap("cashBtn");
    prizes = My<s_UserRoulretteData>().rewardItemList;
    const Purse before = purse();
    spoil([&] { tap("cashBtn"); });
    enter();
    if (isFree()) // it was paid for, and still waits
    {
        openWheel();
        turnOnce("spinBtn");
    }
    expectOneTurn(before, {first});
}

INSTANTIATE_TEST_SUITE_P(Asking, WheelOnABadDay, badDaysOf("roulettecash", "roulettereward"));

// By then a turn costs less again, and there is one for nothing.
using WheelAtMidnight = AtTheMoment<Wheel>;

TEST_P(WheelAtMidnight, CostsNoMoreThanItShows)
{
    const Instant midnight = readInstant(nextMidnight());
    tap("cashBtn"); // asks
    turnOnce("cashBtn");
    setUtcNow(midnight - 1min);
    player->wait(1);
    tap("cashBtn");
    prizes = My<s_UserRoulretteData>().rewardItemList;
    const Purse before = purse();
    press(midnight, [&] { tap("cashBtn"); });
    player->wait(8);
    expectOneTurn(before, {first, second});
}

INSTANTIATE_TEST_SUITE_P(Seconds, WheelAtMidnight, lastSeconds);

TEST_F(Wheel, KeepsTheTurnOfWhoLeavesBeforeTheVideoEnds)
{
    TestVideos& videos = bringVideos(*player);
    videos.atOnce = false;
    tap("videoBtn");
    player->pressBack();
    player->wait(1);
    videos.end(true);
    player->wait(1);
    openWheel();
    EXPECT_TRUE(isFree());
    turnOnce("spinBtn");
    tap("videoBtn");
    EXPECT_EQ(videos.shown, 1) << "there is one a day";
    expectAgreement();
}

TEST_F(Wheel, SendsItsPrizeAfterWhoLeavesItTurning)
{
    const auto shown = [](e_RewardType kind, const char* label) {
        return HudCounter(kind)->parent()->child(label)->get<Label>()->text;
    };
    tap("cashBtn");
    tap("cashBtn");
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(AreRewardsFlying());
    player->wait(3);
    EXPECT_EQ(shown(e_RewardType::Gold, "goldLabel"), toText(gold()));
    EXPECT_EQ(shown(e_RewardType::Cash, "cashLabel"), toText(cash()));
    openWheel();
    EXPECT_EQ(player->game.world.find("wheel")->angles().z, 0) << "it has come to rest meanwhile";
}

// The server still has the old day, and says so.
TEST_F(Wheel, AsksNowAndThenWhetherANewDayHasCome)
{
    const Instant midnight = readInstant(nextMidnight());
    setUtcNow(midnight - 30s);
    player->wait(1);
    server.takeReceived();
    GameTimeManager::Instance()->g_ServerTime = midnight;
    tap("cashBtn");
    player->wait(5);
    EXPECT_LE(asked("rouletteinfo"), 3);
    turnOnce("cashBtn"); // still knows that it has asked
}

TEST_F(Wheel, IsFreeAsSoonAsItIsOpenedTheNextMorning)
{
    closeAll();
    setUtcNow(readInstant(nextMidnight()) + 8h);
    player->wait(3);
    openWheel();
    EXPECT_TRUE(isFree());
}

TEST_F(Wheel, TurnsForNothingEachDay)
{
    EXPECT_FALSE(isFree());
    setUtcNow(readInstant(nextMidnight()) + 1s);
    player->waitUntil(isFree, 10, "the new day");
    turnOnce("spinBtn");
    EXPECT_FALSE(isFree());
    expectAgreement();
}

} // namespace
