// The settings, against the local server: each does at once what it says, and still does after a restart.
#include "core/local_push.h"
#include "engine/services.h"
#include "services/options/option_buttons.h"
#include "services/options/push_popup.h"
#include "services/options/ui_panel_option.h"
#include "tests/account/platforms.h"
#include "tests/play/bad_day.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_interface.h"

namespace
{

using namespace quillhaven;

// A feature's screen and its way into the settings: nobody else knows of them.
struct Almanac : HVUIPanelInterface
{
};
const GameScreen<Almanac> almanacScreen{"Almanac"};
const OptionButtons almanacButton{{10, "almanacBtn", 54000, "option_help", [] { OpenScreen<Almanac>(); }}};

class Options : public InTown
{
protected:
    Options() { tap("optionGObj"); }

    void comeBack()
    {
        enter();
        tap("optionGObj");
    }

    void redeem(const std::string& code)
    {
        tap("couponBtn");
        tap("UIPanelPopupCoupon/input");
        player->type(code);
        tap("UIPanelPopupCoupon/okBtn");
        player->wait(1);
    }

    static bool isQuiet() { return HVSoundManager::Instance()->IsBGMMute(); }
};

TEST_F(Options, SoundIsOffFromTheFirstTapOn)
{
    tap("bgmToggle");
    EXPECT_TRUE(isQuiet());
    tap("bgmToggle");
    EXPECT_FALSE(isQuiet());
    tap("bgmToggle");
    tap("effectToggle");
    show("options");

    comeBack();
    EXPECT_TRUE(isQuiet());
    EXPECT_TRUE(HVSoundManager::Instance()->IsEffectMute());
    tap("bgmToggle");
    EXPECT_FALSE(isQuiet());
}

TEST_F(Options, ACouponPaysOnce)
{
    const int64_t before = gold();
    tap("couponBtn");
    tap("UIPanelPopupCoupon/okBtn"); // nothing is typed
    show("coupon");
    player->pressBack();
    player->wait(0.5);

    redeem("WELCOME");
    player->waitToSee("It comes by letter");
    show("gift");
    EXPECT_EQ(gold(), before);
    changeAccount([](Account& account) { account.level = 3; });
    enter();
    tap("mailbox");
    player->waitToSee("A gift for your coupon");
    tap("A gift for your coupon");
    tap("rewardBtn");
    player->wait(3);
    EXPECT_EQ(gold(), before + 500);
    closeAll();
    player->wait(1);
    EXPECT_TRUE(player->sees(toText(gold()))) << "on the HUD";
    expectAgreement();

    tap("optionGObj");
    const std::pair<const char*, const char*> refused[] = {{"WELCOME", "This coupon has been used already."},
                                                           {"welcome!", "There is no such coupon."},
                                                           {"MIDSUMMER", "This coupon has expired."}};
    for (const auto& [code, reason] : refused)
    {
        redeem(code);
        player->waitToSee(reason);
        tap("UIPanelHVPopup/okBtn");
        EXPECT_TRUE(IsOpen(e_UiPanel_CouponPopup)) << "to correct it";
        player->pressBack();
        player->wait(0.5);
    }
    expectAgreement();
}

TEST_F(Options, TheGameBeginsAnewInAnotherLanguage)
{
    tap("languageBtn");
    tap("UIPanelPopupLanguageScroll/okBtn"); // it speaks that already
    EXPECT_TRUE(IsOpen(e_UiPanel_LanguageSelectPopup));
    show("languages");
    tap("Korean");
    tap("UIPanelPopupLanguageScroll/okBtn");
    playOn();
    player->wait(1);
    tap("optionGObj");
    EXPECT_TRUE(player->sees("설정"));
    show("options in Korean");
    tap("alertBtn");
    EXPECT_TRUE(player->sees("밤에도 알려 주세요"));
    show("notifications in Korean");

    comeBack();
    EXPECT_TRUE(player->sees("설정"));
}

TEST_F(Options, PlayersChooseWhatTheyAreCalledFor)
{
    const auto agreesToAny = [] { return UserDataManager::Instance()->PushTerms(); };
    tap("alertBtn");
    show("notifications");
    tap("Goods");
    EXPECT_FALSE(GetPushTypeAgree(1));
    EXPECT_TRUE(agreesToAny());
    for (const int group : IsPushTypeAgreeList())
        if (GetPushTypeAgree(group))
            FindOpenScreen<UIPanelPopupPush>()->SetPushPopup(group);
    player->wait(1); // the server has heard of them all
    EXPECT_FALSE(agreesToAny()) << "nothing is left";
    tap("Goods");
    EXPECT_TRUE(agreesToAny());
    EXPECT_FALSE(GetPushTypeAgree(2));
    tap("pushAgreeBtn");
    tap("pushAgreeBtn");
    EXPECT_TRUE(GetPushTypeAgree(2)) << "all of them at once";
    tap("Goods");

    comeBack();
    EXPECT_FALSE(GetPushTypeAgree(1));
}

TEST_F(Options, TheWayLeadsToPagesAndPlatforms)
{
    std::vector<std::string> opened;
    player->game.services.openAddress = [&](const std::string& address) { opened.push_back(address); };
    tap("Toggle_More");
    show("more");
    for (const char* button : {"gameTermsBtn", "helpBtn", "NoticeBtn", "supportBtn"})
        tap(button);
    tap("persnalTermsBtn");
    tap("Privacy Policy");
    tap("Toggle_Community");
    show("community");
    tap("communityLinkBtn");
    ASSERT_EQ(opened.size(), 6u);
    for (const int page : {0, 1, 2, 4, 5})
        EXPECT_TRUE(opened[size_t(page)].ends_with("_eng.html")) << opened[size_t(page)];
    EXPECT_TRUE(opened[3].starts_with("mailto:help@quillhaven.test?subject=A%20question%20about%20Quillhaven&body="));

    tap("Toggle_Account");
    EXPECT_TRUE(player->sees("This device has no accounts"));
    show("accounts");
    useTestPlatforms();
    FindOpenScreen<UIPanelOption>()->UpdateButtonState();
    tap("platform/button");
    player->wait(1);
    EXPECT_TRUE(player->sees("Linked to Google Play"));
}

TEST_F(Options, LeadToWhatFeaturesListThere)
{
    tap("Toggle_More");
    tap("almanacBtn");
    const auto almanac = FindOpenScreen<Almanac>();
    ASSERT_TRUE(almanac);
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(FindOpenScreen<Almanac>());
    tap("almanacBtn");
    EXPECT_EQ(FindOpenScreen<Almanac>(), almanac) << "it was kept";
}

TEST_F(Options, WhoPressesOftenLearnsWhichGameThisIs)
{
    for (int press = 0; press < 10; ++press)
        tap("optionSys");
    EXPECT_FALSE(player->sees("GIVer"));
    const vec2 version = pixelOf(*world().find("optionSys"));
    player->game.input.press(leftButton, version);
    player->wait(0.1);
    EXPECT_TRUE(player->sees("GIVer : 1"));
    player->game.input.release(leftButton, version);
    player->wait(0.1);
    EXPECT_FALSE(player->sees("GIVer"));
}

} // namespace
