#include "core/state_manager.h"
#include "data/boot_tables.h"
#include "engine/text.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/map/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/error_popup.h"
#include "ui/game_check_popup.h"
#include "ui/hv_popup.h"
#include "ui/open_screen.h"
#include "ui/popup_new.h"
#include "ui/ui_popup_alert.h"
#include "ui/ui_popup_lack_gold_cash.h"

namespace
{

using namespace quillhaven;

using Lines = std::vector<std::string>;

class Popups : public Screens
{
protected:
    auto note(const std::string& what)
    {
        return [this, what](const std::string& value) { heard.push_back(what + value); };
    }
    auto noteCall(const std::string& what)
    {
        return [this, what] { heard.push_back(what); };
    }

    Lines heard;
};

TEST_F(Popups, AskAndTellTheAnswerOnce)
{
    for (const auto type : {e_UiPanel_HVPopupNew, e_UiPanel_HVPopupError})
        for (const bool yes : {true, false})
        {
            heard.clear();
            const auto popup = OpenScreen<UIPanelHVPopupNewScript>(type);
            popup->StartHVPopupNewScriptTwoBtn("Yes", "No", "Sell the cow?", "7");
            popup->OkBtnRetutn = note("sold ");
            popup->CancelBtnRetutn = note("kept ");
            EXPECT_TRUE(player.sees("Sell the cow?"));
            yes ? player.tap("Yes") : player.pressBack();
            EXPECT_EQ(heard, Lines{yes ? "sold 7" : "kept 7"});
            EXPECT_FALSE(player.sees("Sell the cow?"));
        }

    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupError); // the one from before
    popup->StartHVPopupNewScriptOneBtn("Fine", "It rains.");
    EXPECT_FALSE(player.sees("No"));
    player.tap("Fine");
    EXPECT_EQ(heard, Lines{"kept 7"});
}

TEST_F(Popups, TheAnswerMayAskTheNextQuestion)
{
    const auto askAgain = [this] { ShowErrorPopup("Still fine", "And now?", noteCall("done")); };
    ShowErrorPopup("Fine", "Is it?", askAgain);
    player.tap("Fine");
    EXPECT_TRUE(player.sees("And now?"));
    player.tap("Still fine");
    EXPECT_EQ(heard, Lines{"done"});
    EXPECT_EQ(screens->ActivePanelCount(), 0);
}

TEST_F(Popups, ShowWhoseAccountItIs)
{
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupNew);
    popup->StartHVPopupNewScriptFacebook("Switch", "Keep", "Play the other town?", "Mina", 27, "facebook");
    popup->OkBtnRetutn = note("to ");
    EXPECT_TRUE(player.sees("Lv.27 Mina"));
    player.tap("Switch");
    EXPECT_EQ(heard, Lines{"to facebook"});
}

TEST_F(Popups, AFullStorehouseLeadsToALargerOneOrInside)
{
    setTexts({{90, "Enlarge"}, {401, "It can't grow."}, {1280, "Look inside"}});
    const auto storehouse = std::make_shared<FieldUnit>();
    storehouse->unit_type = FIELD_STORAGE;
    storehouse->upgrade_max_level = 3;
    FieldUnitManager::Instance()->fieldUnitList = {storehouse};
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialActiveEndStep = {0, 0, 0, 0, 0, 1, 0};

    const struct
    {
        int level;
        const char *message, *button;
        bool leadsInside;
    } cases[] = {
        {1, "It is full.", "Look inside", true}, // the first time the tutorial shows it
        {1, "It is full.", "Enlarge", false},
        {3, "It can't grow.", "Look inside", true},
    };
    for (const auto& [level, message, button, leadsInside] : cases)
    {
        heard.clear();
        storehouse->level = level;
        const auto popup = OpenScreen<UIPanelHVPopupScript>(e_UiPanel_HVPopup);
        popup->PopupWareVolume("It is full.");
        popup->OkBtnCallback = noteCall("enlarged");
        EXPECT_TRUE(player.sees(message));
        player.tap(button);
        player.wait(0.1);
        EXPECT_EQ(isOpen(e_UiPanel_Ware), leadsInside);
        EXPECT_EQ(heard, leadsInside ? Lines{} : Lines{"enlarged"});
        EXPECT_FALSE(player.sees(message));
        screens->HideAllActiveUiObject();
    }
}

TEST_F(Popups, LackOfMoneyLeadsToTheStore)
{
    setTexts({{1027, "No gold"}, {1028, "No gems"}});
    open(e_UiPanel_Post);
    auto popup = OpenScreen<UIPopupLackGoldCash>(e_UiPanel_PopupLackGoldCash);
    popup->gConfirmDel = noteCall("renamed");
    popup->UIPopupLackCash();
    EXPECT_TRUE(player.sees("No gems"));
    player.tap("okBtn");
    EXPECT_EQ(heard, Lines{"renamed"});
    EXPECT_FALSE(isOpen(e_UiPanel_CashStore));

    popup = OpenScreen<UIPopupLackGoldCash>(e_UiPanel_PopupLackGoldCash);
    popup->gConfirmDel = noteCall("never");
    popup->SystemCloseCall(); // and with it what it was opened for

    OpenScreen<UIPopupLackGoldCash>(e_UiPanel_PopupLackGoldCash)->UIPopupLackGold();
    EXPECT_TRUE(player.sees("No gold"));
    player.tap("okBtn");
    player.wait(0.1);
    EXPECT_TRUE(isOpen(e_UiPanel_CashStore));
    EXPECT_EQ(screens->ActivePanelCount(), 1);
    EXPECT_EQ(heard, Lines{"renamed"});
}

TEST_F(Popups, TheLoginGoesOnAfterItsAlert)
{
    setTexts({{835, "Your device is full."}});
    const auto state = StateManager::Instance();
    state->SetLogin_Alert_Type(POPUP_ALERT_CAN_NOT_SAVE_NEWID);
    state->SetLogin_State_Next(LI_POPUP_ALERT_END);
    const auto alert = addChild(root, "Prefabs/UI_Panel_Prefabs/UIPanelPopupAlert")->get<UIPopupAlert>();
    alert->LoginPopupAlert();
    EXPECT_TRUE(player.sees("Your device is full."));
    player.tap("okBtn");
    EXPECT_EQ(state->GetLogin_State(), LI_POPUP_ALERT_END);
    EXPECT_FALSE(alert->object().active());
}

class GameCheck : public Popups
{
protected:
    GameCheck()
    {
        check = {.marketUrl = "market", .linkUrl = "news", .updateLinkBtnType = "1", .chkType = "1"};
        check.chkMentTitle_[LocalizationManager::ENGLISH] = "Maintenance";
        check.chkMentTitle_[LocalizationManager::KOREAN] = "점검";
        check.updateMent_[LocalizationManager::ENGLISH] = "There is a new version.";
        check.updateBtn_[LocalizationManager::ENGLISH] = "Get it";
        StateManager::Instance()->gServerCheckInfo = {now, "{0:00}h {1:00}m", "{0:00}m"};
        setUtcNow(now);
    }
    ~GameCheck() override { setUtcNow({}); }

    Ref<UIPanelGameCheckPopup> openPopup() { return OpenScreen<UIPanelGameCheckPopup>(e_UiPanel_GameCheckPopup); }

    const Instant now = *parseInstant("261223030000");
    s_ServerCheckData check;
};

TEST_F(GameCheck, CountsDownToTheEndOfTheMaintenance)
{
    const struct
    {
        Duration left;
        const char* shown;
    } cases[] = {
        {-1h, "01m"}, {30s, "01m"}, {59min + 59s, "59m"}, {61min, "01h 01m"}, {25h, "25h 00m"},
    };
    const auto popup = openPopup();
    for (const auto& [left, shown] : cases)
    {
        StateManager::Instance()->gServerCheckInfo.end_DateTime = now + left;
        popup->StartGameCheckPopup(check, false);
        EXPECT_TRUE(player.sees(shown)) << shown;
    }
    setUtcNow(now + 2h);
    player.wait(1.1);
    EXPECT_TRUE(player.sees("23h 00m"));

    check.chkType = "soon";
    popup->StartGameCheckPopup(check, false);
    EXPECT_FALSE(player.sees("23h 00m"));
    EXPECT_FALSE(popup->object().child("okBtn")->active()); // there is no link
}

TEST_F(GameCheck, LeadsWhereItsCallerSays)
{
    auto popup = openPopup();
    popup->StartGameUpdatePopup(check, false);
    popup->OkBtnReturn = note("open ");
    EXPECT_TRUE(player.sees("There is a new version."));
    player.tap("Get it");
    EXPECT_EQ(heard, Lines{"open market"});

    preferences().set("Language", std::string("Korean"));
    popup = openPopup();
    popup->StartGameCheckPopup(check, false);
    popup->CancelBtnReturn = note("leave ");
    EXPECT_TRUE(player.sees("점검"));
    player.pressBack();
    EXPECT_EQ(heard, (Lines{"open market", "leave news"}));
}

} // namespace
