// The popups of accounts and agreements, as players use them.
#include "account/account_requests.h"
#include "account/agree_popup.h"
#include "account/link_reward_popup.h"
#include "account/login_type_popup.h"
#include "account/nickname_popup.h"
#include "account/terms_popup.h"
#include "account/withdrawal_popup.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "tests/account/platforms.h"
#include "tests/account/saved_game.h"
#include "tests/core/label_texts.h"
#include "tests/user/asked_server.h"
#include "ui/open_screen.h"
#include "ui/typed_text.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

class AccountPopups : public SavedGame
{
protected:
    AccountPopups()
    {
        user->UserGuid() = 9;
        user->NickName() = "Mina";
        AuthManager::Instance()->UUID = "device";
        player.game.services.openAddress = [this](const std::string& address) { opened.push_back(address); };
    }

    template <class Screen>
    Ref<Screen> open(e_UiPanel type)
    {
        const auto screen = OpenScreen<Screen>(type);
        player.wait(0.1);
        return screen;
    }

    bool isOpen(e_UiPanel type) const
    {
        const auto panel = UiManager::Instance()->GetUiPanelArr(type);
        return panel && panel->active();
    }

    TestPlatforms& platforms = useTestPlatforms();
    AskedServer server;
    Ref<UserDataManager> user = UserDataManager::Instance();
    std::vector<std::string> opened; // in the browser
};

TEST_F(AccountPopups, TheAgreementCannotBePassedBy)
{
    int agreed = 0;
    const auto popup = open<UIPanelPopupAgree>(e_UiPanel_PopupAgree);
    popup->StartPopupAgree(false);
    popup->agreeBtnCallback = [&] { ++agreed; };
    player.wait(0.5);
    player.pressBack();
    player.tap("Terms of Use");
    EXPECT_EQ(opened, Requests{"https://www.quillhaven.test/agreement"});
    EXPECT_EQ(preferences().number("TermsAgree"), 0);
    player.tap("Agree");
    player.wait(0.5);
    EXPECT_FALSE(isOpen(e_UiPanel_PopupAgree));
    EXPECT_EQ(preferences().number("TermsAgree"), 1);
    EXPECT_EQ(agreed, 1);

    preferences().set("Language", "Korean");
    popup->StartPopupAgree(false);
    EXPECT_EQ(popup->object().child("body/titleLabel")->get<Label>()->text, "중요한 정보!");
}

TEST_F(AccountPopups, TheGameBeginsWithBothMandatoryTerms)
{
    user->SavePassGameTerms(); // of an earlier time
    int started = 0;
    const auto popup = open<UIPanelPopupTerms>(e_UiPanel_TermsPopup);
    popup->StartTermsPopup();
    popup->OkBtnCallback = [&] { ++started; };
    player.tap("gameTerms/checkBox");
    EXPECT_TRUE(user->PushTerms()) << "they hold the messages by day";
    player.tap("Start");
    EXPECT_EQ(started, 0);
    player.tap("gameTerms/checkBox");
    EXPECT_FALSE(user->PushTerms());

    player.tap("gameTerms/checkBox");
    player.tap("persnalInfo/checkBox");
    player.tap("Start");
    EXPECT_EQ(started, 1);
    EXPECT_FALSE(user->NightPushTerms());
    EXPECT_FALSE(isOpen(e_UiPanel_TermsPopup));
}

TEST_F(AccountPopups, TheWayInIsChosenOnce)
{
    platforms.users = {{"Facebook", "f"}};
    user->qh_LUD.social_id = "QH-1";
    open<UIPanelPopupLoginType>(e_UiPanel_PopupLoginType)->StartPopupLoginType();
    player.wait(0.5);
    EXPECT_EQ(user->qh_LUD.social_id, "");
    player.tap("facebook/button");
    EXPECT_EQ(server.asked(), Requests()) << "that one is linked already";
    player.pressBack();
    player.pressBack();
    EXPECT_EQ(server.asked(), Requests{R"(social ["","3","device","0"])"});
    player.wait(0.5);
    EXPECT_FALSE(isOpen(e_UiPanel_PopupLoginType));

    open<UIPanelPopupLoginType>(e_UiPanel_PopupLoginType)->StartPopupLoginTypeForCreateCharacter();
    player.wait(0.5);
    player.pressBack();
    player.wait(0.5);
    EXPECT_FALSE(isOpen(e_UiPanel_PopupLoginType));
    EXPECT_EQ(server.asked(), Requests());
}

TEST_F(AccountPopups, ANameIsTypedConfirmedAndPaidFor)
{
    setTexts({{89, "OK"}, {517, "Cancel"}, {979, "a bad word"}, {1028, "too few rubies"}, {1637, "Shall it be?"}});
    AddWordFilterTableForNickName("weed");
    const auto type = [this](const std::string& name) {
        player.tap("nickNameInput");
        player.type(name);
    };
    const auto popup = open<UIPanelPopupNickName>(e_UiPanel_PopupNickName);
    popup->StartChangeNickNamePopup();
    type("\n @");
    EXPECT_FALSE(popup->object().child("okBtn")->get<Button>()->enabled());
    type("Sea Weed");
    player.tap("okBtn");
    EXPECT_TRUE(player.sees("SeaWeed\n\n\nShall it be?"));
    player.tap("OK");
    EXPECT_TRUE(player.sees("a bad word"));
    player.tap("OK");

    user->IsNicknameChangeable = false;
    My<CashPrices>().gNickSwapCash = 50;
    popup->StartChangeNickNamePopup();
    type("Rose");
    player.tap("cashBtn");
    EXPECT_TRUE(player.sees("too few rubies"));
    EXPECT_FALSE(player.sees("Shall it be?"));
}

TEST_F(AccountPopups, OnlyTheOwnNameDeletesTheAccount)
{
    setTexts({{1493, "Type {0}"}, {1495, "Delete"}});
    open<UIPanelPopupWithdrawal>(e_UiPanel_PopupWithdrawal)->StartPopupWithdrawal();
    player.wait(0.5);
    EXPECT_TRUE(player.sees("Type Mina"));
    player.tap("nickNameInput");
    player.type("mina");
    player.tap("Delete");
    EXPECT_EQ(server.asked(), Requests());
    player.tap("nickNameInput");
    player.type("\b\b\b\bMina");
    player.tap("Delete");
    EXPECT_EQ(server.asked().size(), 1u);
    player.wait(0.5);
    EXPECT_FALSE(isOpen(e_UiPanel_PopupWithdrawal));
}

TEST_F(AccountPopups, TheLinkRewardCanBeRefusedFromLevelTwelve)
{
    setTexts({{448, "Link"}, {1400, "Never"}});
    for (const auto& [level, canRefuse] : {std::pair{11, false}, {12, true}})
    {
        user->UserLevel() = level;
        user->FBInterRewardAmount = 25;
        open<UIPanelPopupFacebook>(e_UiPanel_FBInterWorking)->StartPopupFacebookReward();
        player.wait(0.5);
        EXPECT_TRUE(player.sees("x25"));
        EXPECT_EQ(player.sees("Never"), canRefuse);
    }
    server.asked();
    player.tap("Never");
    EXPECT_EQ(server.asked(), Requests{R"(fbinter ["9","1",""])"});
}

} // namespace
