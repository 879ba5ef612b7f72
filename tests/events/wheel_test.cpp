// The wheel of fortune, the gifts of the day and the notices, as players meet them.
#include "events/gifts/popup_notice.h"
#include "events/gifts/ui_panel_popup_notice.h"
#include "events/gifts/ui_panel_roulette.h"
#include "events/gifts/ui_survey_popup.h"
#include "server/events/daily_gifts.h"
#include "server/social/mailbox.h"
#include "tests/play/bad_day.h"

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
    OpenScreen<UIPanelRoulette>()->ServerViewMoreCallback(); // a video was watched
    player->waitUntil([] { return IsOpen(e_UiPanel_RouletteReward); }, 10, "the prize");
    player->wait(0.5);
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(1);
    const int64_t before = cash();
    tap("cashBtn");
    show("wheel-asks");
    EXPECT_EQ(cash(), before) << "it asks first";
    turn("cashBtn");
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(2);
    expectAgreement();
}

TEST_F(Gifts, GreetWhoComesBack)
{
    areOffersWelcome = areNoticesWelcome = true;
    changeAccount([](Account& account) {
        account.level = 10;
        account.part<DailyGifts>() = {.day = toText(utcNow(), "yyMMdd") + "000000", .inRow = 2};
    });
    enter();
    const auto greeting = [this](e_UiPanel screen, const std::string& name) {
        player->waitUntil([=] { return IsOpen(screen); }, 15, name);
        player->wait(2);
        show(name);
    };
    greeting(e_UiPanel_NewbieDailyBonus, "newcomer");
    tap("okBtn");
    greeting(e_UiPanel_DGReward, "newcomers-gift");
    EXPECT_TRUE(player->sees("Waiting in your mailbox"));
    tap("bottomBtn");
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

using WheelOnABadDay = OnABadDay<Gifts>;

TEST_P(WheelOnABadDay, TakesAndGivesTheSameOnBothSides)
{
    closeAll();
    OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette();
    player->wait(1);
    turn("spinBtn");
    tap("UIPanelRouletteReward/body/okBtn");
    player->wait(1);
    tap("cashBtn");
    spoil([&] { tap("cashBtn"); });
    enter();
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Asking, WheelOnABadDay,
                         testing::Values(listBadDays({"roulettecash"})[0], listBadDays({"roulettecash"})[5],
                                         listBadDays({"roulettereward"})[2], listBadDays({"roulettereward"})[3]));

} // namespace
