/*
 * Opens popups the way the game does, answers them by taps or the back key and compares what their
 * callbacks were told. Callbacks are handed over after the call that starts a popup. A popup may
 * be the same object as the last time it was open, so many tests open one again and check that no
 * text or callback of the earlier question is left. Answers are gathered in one list by the
 * fixture, which shows their order as well as any told twice.
 */
#include "core/state_manager.h"
#include "data/boot_tables.h"
#include "engine/text.h"
#include "production/storehouse/material_tables.h"
#include "shops/ui_panel_two_btn_texture_popup.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/error_popup.h"
#include "ui/popups/game_check_popup.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/popups/ui_panel_popup_alert3.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/popups/ui_panel_server_progress.h"
#include "ui/popups/ui_popup_alert.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"

namespace
{

using namespace quillhaven;

using Lines = std::vector<std::string>;

class Popups : public Screens
{
protected:
    // Makes a callback that adds the popup's value to a word: "sold " and "7" become "sold 7". The
    // word is captured by value, since the popup calls back long after this has returned.
    auto note(const std::string& what)
    {
        return [this, what](const std::string& value) { heard.push_back(what + value); };
    }
    // The same for callbacks that are told no value.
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
            EXPECT_EQ(popup->object().child("defaultGroup/Teller")->active(), type == e_UiPanel_HVPopupNew)
                << "somebody of the town asks, and nobody stands beside an error";
            // The back key counts as a no, and is told with the same value.
            yes ? player.tap("Yes") : player.pressBack();
            EXPECT_EQ(heard, Lines{yes ? "sold 7" : "kept 7"});
            EXPECT_FALSE(player.sees("Sell the cow?"));
        }

    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(); // the one from before
    popup->StartHVPopupNewScriptOneBtn("Fine", "It rains.");
    EXPECT_FALSE(player.sees("No"));
    player.tap("Fine");
    // Still the one entry from the loop's last round: the callbacks of the earlier question are
    // gone, so "Fine" tells nobody.
    EXPECT_EQ(heard, Lines{"kept 7"});
}

TEST_F(Popups, TheAnswerMayAskTheNextQuestion)
{
    // Opens a popup from within the answer to another of the same kind. The first one has to be
    // done with closing by then, or it would take the new question away with it.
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
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>();
    // The name and the level are only shown; the last text is what the answer hands back.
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
    storehouse->unit_index = 7;
    storehouse->upgrade_max_level = 3;
    // The levels 1 and 2 have a next step to grow to. Level 3 is the largest by upgrade_max_level,
    // so there the popup shows text 401 instead of the message it was given.
    upgradeAllData.loadText(R"([{"index": 7, "level": 1}, {"index": 7, "level": 2, "user_lvl": 5}])");
    FieldUnitManager::Instance()->_fieldUnitList = {storehouse};
    const auto tutorial = TutorialManager::Instance();
    // Opening the popup once uses up what this sets: the second case has the same level as the
    // first and already offers to enlarge.
    tutorial->tutorialActiveEndStep = {0, 0, 0, 0, 0, 1, 0};

    const struct
    {
        int level;
        const char *message, *button;
        bool leadsInside;
    } cases[] = {
        {1, "It is full.", "Look inside", true}, // the first time the tutorial shows it
        {1, "It is full.", "Enlarge", false},
        {2, "It is full.", "Enlarge", false}, // the storehouse tells from which level on
        {3, "It can't grow.", "Look inside", true},
    };
    for (const auto& [level, message, button, leadsInside] : cases)
    {
        heard.clear();
        storehouse->level = level;
        const auto popup = OpenScreen<UIPanelHVPopupScript>();
        popup->PopupWareVolume("It is full.");
        popup->OkBtnCallback = noteCall("enlarged");
        EXPECT_TRUE(player.sees(message));
        player.tap(button);
        player.wait(0.1);
        EXPECT_EQ(isOpen(e_UiPanel_Ware), leadsInside);
        // Looking inside is the popup's own doing, so the callback is left out.
        EXPECT_EQ(heard, leadsInside ? Lines{} : Lines{"enlarged"});
        EXPECT_FALSE(player.sees(message));
        // The storehouse screen would otherwise stay open and spoil the check of the next case.
        screens->HideAllActiveUiObject();
    }
}

TEST_F(Popups, LackOfMoneyLeadsToTheStore)
{
    setTexts({{1027, "No gold"}, {1028, "No gems"}});
    // Something is open already, to see that the store takes its place and doesn't come on top.
    open(e_UiPanel_Post);
    auto popup = OpenScreen<UIPopupLackGoldCash>();
    // A callback set here replaces the way to the store: a yes calls it and opens nothing.
    popup->gConfirmDel = noteCall("renamed");
    popup->UIPopupLackCash();
    EXPECT_TRUE(player.sees("No gems"));
    player.tap("okBtn");
    EXPECT_EQ(heard, Lines{"renamed"});
    EXPECT_FALSE(isOpen(e_UiPanel_CashStore));

    popup = OpenScreen<UIPopupLackGoldCash>();
    popup->gConfirmDel = noteCall("never");
    // Closed by the game, the popup forgets its callback unheard. If it were kept, the next yes
    // would tell "never" and the store would stay shut.
    popup->SystemCloseCall(); // and with it what it was opened for

    OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    EXPECT_TRUE(player.sees("No gold"));
    player.tap("okBtn");
    player.wait(0.5); // the mailbox shrinks away first
    EXPECT_TRUE(isOpen(e_UiPanel_CashStore));
    EXPECT_EQ(screens->ActivePanelCount(), 1);
    EXPECT_EQ(heard, Lines{"renamed"});
}

TEST_F(Popups, AskAboutSomebody)
{
    const auto popup = OpenScreen<UIPanelHVSpritePopupScript>();
    popup->StartHVSpritePopupByTexture("Be friends?", "Mina", nullptr, true);
    popup->OkBtnResponse = note("friends");
    // The date belongs to this opening alone; the next question must not show it.
    popup->ShowVisitDate("Was here today");
    EXPECT_TRUE(player.sees("Mina") && player.sees("Was here today"));
    player.tap("okBtn");
    EXPECT_EQ(heard, Lines{"friends"});

    OpenScreen<UIPanelHVSpritePopupScript>()->StartHVSpritePopup("Take it?", "A cow", "cow");
    EXPECT_FALSE(player.sees("Was here today"));
    player.tap("okBtn"); // nobody wants to know
    // No callback was set this time, and the one from the first question must not be called in its
    // place.
    EXPECT_EQ(heard, Lines{"friends"});
    EXPECT_EQ(screens->ActivePanelCount(), 0);
}

TEST_F(Popups, OfferTwoWaysAndOneOut)
{
    Ref<UIPanelPopupThree> popup;
    // Sets all callbacks anew for each round, as the popup doesn't keep them from one question to
    // the next.
    const auto start = [&] {
        popup = OpenScreen<UIPanelPopupThree>();
        popup->StartPopupBtnThree("Your data", "Read or delete?", "Read", "Delete");
        popup->leftBtnCallback = noteCall("read");
        popup->rightBtnCallback = noteCall("deleted");
        popup->exitBtnCallback = noteCall("left");
    };
    for (const auto& [button, answer] : {std::pair{"Read", "read"}, {"Delete", "deleted"}, {"exitBtn", "left"}})
    {
        start();
        player.wait(0.4);
        player.tap(button);
        // The popup is still there for a moment after its answer. A click in that time must be
        // ignored, or "read" would be followed by "deleted".
        popup->RightBtnClick(); // while it shrinks away
        // Takes the answers out and leaves the list empty for the next round.
        EXPECT_EQ(std::exchange(heard, {}), Lines{answer});
    }
    start();
    // Turns the open popup into a plain message. The second way disappears, and the three
    // callbacks with it, so "Fine" is told to nobody.
    popup->StartPopupBtnOK("Done.", "Fine");
    player.wait(0.4);
    EXPECT_FALSE(player.sees("Your data") || player.sees("Delete"));
    player.tap("Fine");
    player.wait(0.4);
    EXPECT_EQ(heard, Lines{});
    EXPECT_FALSE(isOpen(e_UiPanel_PopupThree));
}

TEST_F(Popups, AnAlertIsAnsweredByTheBackKeyButNotByTheGame)
{
    setTexts({{1, "Rain"}, {2, "It rains."}, {3, "Fine"}});
    for (const bool byPlayer : {true, false})
    {
        const auto alert = UIPanelPopupAlert3::Get();
        // The numbers are looked up among the texts above, so 2 shows "It rains."
        alert->StartUI(1, 2, 3, true);
        alert->gBoolDel = [this](bool value) { heard.push_back(value ? "true" : "false"); };
        alert->gVoidDel = noteCall("over");
        EXPECT_TRUE(player.sees("It rains."));
        byPlayer ? player.pressBack() : alert->SystemCloseCall();
        // The back key tells both callbacks, the one with the value first. Closed by the game, the
        // alert tells neither, as nobody has decided anything.
        EXPECT_EQ(std::exchange(heard, {}), byPlayer ? (Lines{"true", "over"}) : Lines{});
        EXPECT_FALSE(isOpen(e_UiPanel_PopupAlert3));
    }
}

TEST_F(Popups, AWaitLastsAsLongAsSomebodyWaits)
{
    const auto wait = OpenScreen<UIPanelServerProgress>();
    wait->StartUIPanelServerProgress();
    // Starts are counted: two of them need two closes, and the back key is no way around.
    wait->StartUIPanelServerProgress();
    wait->CloseUIPanelServerProgress();
    player.pressBack();
    EXPECT_TRUE(isOpen(e_UiPanel_ServerProgress));
    wait->CloseUIPanelServerProgress();
    EXPECT_FALSE(isOpen(e_UiPanel_ServerProgress));
    // A close without a start must not be counted, or the next start would be cancelled out and
    // the pair below wouldn't match.
    wait->CloseUIPanelServerProgress();
    open(e_UiPanel_ServerProgress);
    wait->StartUIPanelServerProgress();
    wait->CloseUIPanelServerProgress();
    EXPECT_FALSE(isOpen(e_UiPanel_ServerProgress));
}

TEST_F(Popups, AskAboutMaterials)
{
    materialAllData.loadText(R"([{"material_index": 1, "name": "Wheat"}, {"material_index": 2, "name": "Egg"}])");
    const auto noteNumber = [this](int value) { heard.push_back(toText(value)); };
    const auto popup = OpenScreen<UIPanelTwoBtnTexturePopup>();
    // The first number of a pair is looked up as material_index, so 1 shows Wheat and 2 shows Egg.
    // The 7 comes back with the answer.
    popup->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.", {{1, 3}, {2, 1}}, 7);
    popup->OkBtnCallback = noteNumber;
    EXPECT_TRUE(player.sees("Wheat") && player.sees("Egg"));
    // The second number of a pair isn't written out in this popup.
    EXPECT_FALSE(player.sees("3"));
    player.tap("okBtn");
    EXPECT_EQ(heard, Lines{"7"});
    EXPECT_FALSE(isOpen(e_UiPanel_TwoBtnTexturePopup));
}

TEST_F(Popups, TheLoginGoesOnAfterItsAlert)
{
    setTexts({{835, "Your device is full."}});
    const auto state = StateManager::Instance();
    // The alert reads its message from this type and the state to go on with from the next line,
    // so both have to be set before it starts.
    state->SetLogin_Alert_Type(POPUP_ALERT_CAN_NOT_SAVE_NEWID);
    state->SetLogin_State_Next(LI_POPUP_ALERT_END);
    const auto alert = addChild(root, "Prefabs/UI_Panel_Prefabs/UIPanelPopupAlert")->get<UIPopupAlert>();
    alert->LoginPopupAlert();
    EXPECT_TRUE(player.sees("Your device is full."));
    player.tap("okBtn");
    // The button is what moves the login on, by making the state set as next the current one.
    EXPECT_EQ(state->GetLogin_State(), LI_POPUP_ALERT_END);
    EXPECT_FALSE(alert->object().active());
}

// A maintenance notice with all its fields filled, and a clock that stands at a known time, so
// that the time left can be told to the minute.
class GameCheck : public Popups
{
protected:
    GameCheck()
    {
        check = {.marketUrl = "market", .linkUrl = "news", .updateLinkBtnType = "1", .chkType = "1"};
        // The texts are kept by language. Only the title exists in Korean, so a test in that
        // language can check just this one.
        check.chkMentTitle_[LocalizationManager::ENGLISH] = "Maintenance";
        check.chkMentTitle_[LocalizationManager::KOREAN] = "점검";
        check.updateMent_[LocalizationManager::ENGLISH] = "There is a new version.";
        check.updateBtn_[LocalizationManager::ENGLISH] = "Get it";
        // The first pattern is for an hour and more, the second for less. Both fill up to two
        // digits.
        StateManager::Instance()->gServerCheckInfo = {now, "{0:00}h {1:00}m", "{0:00}m"};
        setUtcNow(now);
    }

    Ref<UIPanelGameCheckPopup> openPopup() { return OpenScreen<UIPanelGameCheckPopup>(); }

    // The members are set before the constructor's body runs, which already needs this one.
    const Instant now = *parseInstant("261223030000");
    s_ServerCheckData check;
};

TEST_F(GameCheck, CountsDownToTheEndOfTheMaintenance)
{
    // Anything below a minute, even an end that has passed, shows as "01m" and not as zero. Above
    // that, seconds are cut off: 59 minutes and 59 seconds give "59m". Hours don't turn into days,
    // so 25 stay 25.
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
    // The end is still 25 hours from the first clock, as the last case left it, so two hours later
    // 23 remain. The popup has to notice by itself, without being started again.
    setUtcNow(now + 2h);
    player.wait(1.1);
    EXPECT_TRUE(player.sees("23h 00m"));

    // With any type but "1" here, the countdown of the start before has to vanish.
    check.chkType = "soon";
    popup->StartGameCheckPopup(check, false);
    EXPECT_FALSE(player.sees("23h 00m"));
    EXPECT_FALSE(popup->object().child("okBtn")->active()); // there is no link
}

TEST_F(GameCheck, LeadsWhereItsCallerSays)
{
    auto popup = openPopup();
    popup->StartGameUpdatePopup(check, false);
    // What the callback is told depends on the popup: an update answers with marketUrl, and the
    // maintenance below with linkUrl.
    popup->OkBtnReturn = note("open ");
    EXPECT_TRUE(player.sees("There is a new version."));
    player.tap("Get it");
    EXPECT_EQ(heard, Lines{"open market"});

    // Set before the popup starts, as that is when it picks its texts.
    preferences().set("Language", std::string("Korean"));
    popup = openPopup();
    popup->StartGameCheckPopup(check, false);
    popup->CancelBtnReturn = note("leave ");
    EXPECT_TRUE(player.sees("점검"));
    // The back key counts as cancelling, and the callback for yes from the first popup stays
    // silent.
    player.pressBack();
    EXPECT_EQ(heard, (Lines{"open market", "leave news"}));
}

} // namespace
