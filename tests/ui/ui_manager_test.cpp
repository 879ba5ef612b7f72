/*
 * Opens the game's screens through their manager and checks what must hold for them together:
 * numbers, pictures, depths, ways of closing, and the state they leave behind. The Screens fixture
 * brings the manager, the root they hang from, and a player who taps, presses back and lets time
 * pass. Closing may take a moment, so tests wait where an animation has to end. Several tests walk
 * the list of ScreenRow, so a newly listed screen is covered without a new case here.
 */
#include <set>

#include "core/state_manager.h"
#include "engine/files.h"
#include "engine/joined_files.h"
#include "engine/json.h"
#include "engine/ui/above.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "net/db_send_manager.h"
#include "tests/ui/screens.h"
#include "ui/plain_screen.h"
#include "ui/popups/popup_new.h"
#include "ui/screen_list.h"

namespace
{

using namespace quillhaven;

// A widget that is there but fully transparent doesn't count, so a screen that has faded out is
// told from one that can be seen.
bool showsSomething(const Object& panel)
{
    return std::ranges::any_of(panel.getBelow<Widget>(),
                               [](const auto& widget) { return widget->counts() && shownAlpha(widget->object()) > 0; });
}

// Where a finger that begins there doesn't move the list.
std::vector<std::string> stuckPlaces(const Object& panel)
{
    std::vector<std::string> stuck;
    for (const auto& view : panel.getBelow<ScrollView>(true))
    {
        // The clipped window needs a ScrollDrag of its own, for a finger that begins between the
        // entries.
        const auto window = view->object().get<Panel>();
        if (window && window->clips && !view->object().get<ScrollDrag>())
            stuck.push_back(view->object().name);
        // A touch area inside the list takes the finger itself, so it needs a ScrollDrag too. It
        // is noted as "list: area".
        for (const auto& area : view->object().getBelow<TouchArea>(true))
            if (!area->object().get<ScrollDrag>() && !area->object().get<DragItem>()) // that is carried out of the list
                stuck.push_back(view->object().name + ": " + area->object().name);
    }
    return stuck;
}

TEST_F(Screens, HaveANumberEach)
{
    // insert returns false in second when the number is already in the set, which catches two rows
    // sharing one.
    std::set<e_UiPanel> numbers;
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
        EXPECT_TRUE(numbers.insert(screen.number).second) << screen.layout << " has a number that is taken";
}

// Where two pictures have one name, whoever names no atlas gets the first of them.
TEST_F(Screens, ShowNoPictureByChance)
{
    // From a picture's name to its different looks, as dumped entries. Equal entries in two
    // atlases fall together in the set, so just a real difference makes a name ambiguous.
    std::map<std::string, std::set<std::string>> looks;
    const OrderedJson atlases = readJoinedFiles("content/pictures", 2);
    for (const auto& [atlas, entries] : atlases.items())
        if (entries.is_object())
            for (const auto& [name, entry] : entries.items())
                if (!entry.is_object() || !entry.value("picture", "").ends_with('/' + name)) // the same again
                    looks[name].insert(entry.dump());
    // Asking for an unknown name adds an empty set, which has size 0 and so isn't ambiguous.
    const auto isAmbiguous = [&](const std::string& name) { return looks[name].size() > 1; };

    DBSendManager::Instance()->isNetworkError = true;
    // A sprite that names its atlas may use an ambiguous name; one that names none may not.
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
        for (const auto& sprite : open(screen.number)->getBelow<Sprite>(true))
            EXPECT_FALSE(sprite->atlas.empty() && isAmbiguous(sprite->spriteName))
                << screen.layout << ": " << sprite->object().name << " shows " << sprite->spriteName;
    const auto table = [](const std::string& name) {
        return parseJson(Folder("content/tables").read(name).value(), name).value();
    };
    // The tables name pictures without an atlas as well, so their names must be unambiguous too.
    const Json goods = table("production/material.json"), emoticons = table("data/emoticon.json");
    for (const Json& good : goods)
        EXPECT_FALSE(isAmbiguous(good.value("icon", ""))) << good;
    for (const Json& emoticon : emoticons)
        EXPECT_FALSE(isAmbiguous(emoticon[1])) << emoticon;
}

// One may open by itself while a lesson leads elsewhere, or stand open when the lesson begins.
TEST_F(Screens, CanBeLeftInALesson)
{
    // A click with the empty alternative is tied to no lesson, so it still works during one.
    const auto isFree = [](const Click& click) { return std::holds_alternative<std::monostate>(click.lesson); };
    const std::set<std::string> goByThemselves{"UIPanelMatchingMiniGame", "UITimeSale"};
    // Screens without a type or without clicks have nothing to test here.
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
        if (screen.type && !screen.type().clicks.empty() && !goByThemselves.contains(screen.layout))
            EXPECT_TRUE(std::ranges::any_of(screen.type().clicks, isFree)) << screen.layout;
}

TEST_F(Screens, EachOpensShowsItselfAndCloses)
{
    int shown = 0;
    std::vector<std::string> staying, hidden;
    DBSendManager::Instance()->isNetworkError = true; // nobody is asked, so no failure covers a screen
    // A set walks its numbers in ascending order, which also fixes the order of the names expected
    // in staying and hidden below.
    std::set<e_UiPanel> types;                        // also those without a screen
    for (int number = 0; number < e_UiPanel_MaxCount; ++number)
        types.insert(e_UiPanel(number));
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
        types.insert(screen.number);
    for (const e_UiPanel type : types)
    {
        SCOPED_TRACE(UiManager::GetUIPanelName(type));
        const auto panel = open(type);
        // A number without a screen must open nothing, rather than fail or bring up another panel.
        if (UiManager::GetUIPanelName(type).empty())
        {
            EXPECT_FALSE(panel);
            continue;
        }
        // Counts the screens below e_UiPanel_MaxCount. The main one is included, since it leaves
        // the loop after this line.
        shown += type < e_UiPanel_MaxCount;
        // The lines below dereference the panel, so the whole test ends at the first one that
        // doesn't open.
        ASSERT_TRUE(panel && panel->active());
        for (const auto& component : panel->components())
            EXPECT_EQ(emptyReferences(*component), std::vector<std::string>{}) << component->type().name;
        if (type == e_UiPanel_Main)
            continue; // the town's HUD stays
        EXPECT_EQ(stuckPlaces(*panel), std::vector<std::string>{});
        EXPECT_EQ(screens->ActivePanelCount(), 1);
        player.wait(0.1);
        // Kept for the second opening, which must look the same. Some screens show nothing without
        // data, so having something to see isn't demanded by itself.
        const bool showsWithoutData = showsSomething(*panel);

        // A PlainScreen is left by its own button, the others by the back key.
        if (panel->get<PlainScreen>())
            player.tap("closeBtn");
        else
            player.pressBack();
        if (screens->ActivePanelCount() > 0)
            player.wait(0.5); // it shrinks away first
        // One that is still open has refused to go. It is noted and hidden by force, so that the
        // next screen starts with none open.
        if (screens->ActivePanelCount() > 0)
        {
            staying.push_back(UiManager::GetUIPanelName(type));
            screens->HideAllActiveUiObject();
        }
        EXPECT_EQ(screens->ActivePanelCount(), 0);
        EXPECT_FALSE(StateManager::Instance()->IsTownCovered());
        EXPECT_FALSE(panel && panel->active());
        // A screen that may stand open several times is destroyed when closed, which empties the
        // Ref. The others are kept, switched off, for the next opening.
        EXPECT_EQ(!panel, UiManager::DuplicationPopup(type));

        // A kept panel comes back as it was left. If its closing animation ended transparent or
        // tiny and nothing resets that, it shows nothing now.
        const auto again = open(type);
        player.wait(0.1);
        if (showsSomething(*again) != showsWithoutData)
            hidden.push_back(UiManager::GetUIPanelName(type));
        screens->HideAllActiveUiObject();
    }
    EXPECT_EQ(shown, 278);
    // Who speaks has the last word, an offer needs its yes or no, what is presented is looked at, the game goes on
    // loading, an expedition starts when the server says so, a night is played to its end, an island is left for its
    // map, behind the icons lies the player's card, a goodbye is the end, as a film's is, and nobody gets past what
    // they have to agree to or comes to town without being somebody.
    EXPECT_EQ(staying, (std::vector<std::string>{
                           "UIPanelDGStartStageAni", "UIPanelConv", "UIPanelNightAction",
                           "UIPanelNightActionKrakenPlay", "UIPanelHVCashPopupTwo", "UIPanelViewObj", "UIPanelViewConv",
                           "UITutorialPopup", "UIPanelEndPopup", "UIPanelCreateChar", "UIPanelLoading",
                           "UIPanelPopupTerms", "UIPanelUserProfile", "UIPanelPopupPackageBuyOk", "UIPanelPopupAgree",
                           "UIPanelAdventureStage", "UIPanelPopupATT", "UIPanelVideo"}));
    // The second time, only who makes an entrance begins with nothing.
    EXPECT_EQ(hidden, (std::vector<std::string>{"UIPanelDGStartBossAni", "UIPanelDGStartStageAni"}));
    EXPECT_EQ(UiManager::GetUIPanelName(e_UiPanel_MaxCount), "");
}

TEST_F(Screens, StackEachAboveTheOneBeneath)
{
    // The rows build on one another, as nothing is closed between them. Depth doesn't just grow by
    // 100: Building goes to 1100 after a popup at 1600, and CashStore leaps to 6300. HVPopupNew
    // stands twice, at 1500 and 1600, while opening Ware again moves the same panel from 1100 to
    // 1200.
    const struct
    {
        e_UiPanel type;
        int depth;
    } opened[] = {
        {e_UiPanel_Main, 1000},        {e_UiPanel_Ware, 1100},       {e_UiPanel_Post, 1200},
        {e_UiPanel_GuildScore, 1400},  {e_UiPanel_HVPopupNew, 1500}, {e_UiPanel_HVPopupNew, 1600},
        {e_UiPanel_Building, 1100},    {e_UiPanel_Ware, 1200},       {e_UiPanel_CashStore, 6300},
        {e_UiPanel_GuildCowork, 6400}, {e_UiPanel_GuildTrade, 7100},
    };
    for (const auto& [type, depth] : opened)
        EXPECT_EQ(depthOf(open(type)), depth) << type;
    // Eleven rows, less the second Ware and the main screen, make 9.
    EXPECT_EQ(screens->ActivePanelCount(), 9); // the storehouse once, the HUD not at all
}

TEST_F(Screens, TheErrorPopupCoversWhatOpensLater)
{
    // It is opened first on purpose: by order alone the two that follow would lie above it.
    const auto error = open(e_UiPanel_HVPopupError);
    const auto friends = open(e_UiPanel_FriendList), store = open(e_UiPanel_CashStore);
    EXPECT_EQ(depthOf(friends), 1100);
    EXPECT_GT(depthOf(store), depthOf(friends));
    EXPECT_GT(depthOf(error), depthOf(store));
    // The back key goes to the topmost one, so the error popup closes and the store beneath it
    // stays.
    screens->AndroidBackBtnClickCall();
    EXPECT_FALSE(error->active());
    EXPECT_TRUE(store->active());

    // The error popup is kept when closed, so the old Ref still points at it. Just the game check
    // goes above it.
    open(e_UiPanel_HVPopupError);
    EXPECT_GT(depthOf(open(e_UiPanel_GameCheckPopup)), depthOf(error));
}

TEST_F(Screens, TheDailyBonusStaysOverTheFriendsItAsksFor)
{
    open(e_UiPanel_Ware);
    // Declarators run from left to right, so the bonus opens first and the friends, though later,
    // must still lie 20 beneath it.
    const auto bonus = open(e_UiPanel_DailyBonus), friends = open(e_UiPanel_GuildFriendPopup);
    EXPECT_EQ(depthOf(friends), depthOf(bonus) - 20);
    screens->AndroidBackBtnClickCall();
    player.wait(0.5); // it shrinks away
    EXPECT_FALSE(bonus->active());
    EXPECT_TRUE(friends->active());
}

TEST_F(Screens, ClosingAClosedOneLeavesTheOthersOpen)
{
    const auto ware = open(e_UiPanel_Ware);
    screens->CloseUiPanelGameObj(ware);
    const auto post = open(e_UiPanel_Post);
    // The second call for the same panel must not close whatever is on top now.
    screens->CloseUiPanelGameObj(ware);
    EXPECT_TRUE(post->active());
    EXPECT_EQ(screens->ActivePanelCount(), 1);
    // Destroyed without the manager being told; it must drop the panel from its count and make a
    // new one next time.
    post->destroy();
    EXPECT_EQ(screens->ActivePanelCount(), 0);
    EXPECT_TRUE(open(e_UiPanel_Post));
}

TEST_F(Screens, ClosingAllGivesUpOnOneThatRefuses)
{
    // From the bottom up: Ware, the popup that refuses, Post.
    open(e_UiPanel_Ware);
    const auto popup = open(e_UiPanel_HVPopupNew)->get<UIPanelHVPopupNewScript>();
    int asked = 0;
    popup->StartHVPopupNewScriptOneBtn("OK", "Sure?");
    // Closing calls this, and starting the popup again from inside it keeps the popup open.
    popup->CancelBtnRetutn = [&](const std::string&) {
        ++asked;
        popup->StartHVPopupNewScriptOneBtn("OK", "Really?");
    };
    open(e_UiPanel_Post);

    screens->AllPanelClose();
    player.wait(2);
    // Post is gone, while the popup and Ware beneath it are left: the closing goes from the top
    // down and can't pass the one that refuses.
    EXPECT_EQ(screens->ActivePanelCount(), 2);
    const int before = asked;
    player.wait(1);
    // A whole second without another question shows that it has given up and isn't merely slow.
    EXPECT_EQ(asked, before);

    popup->CancelBtnRetutn = nullptr;
    screens->AllPanelClose();
    player.wait(0.1);
    EXPECT_EQ(screens->ActivePanelCount(), 0);
}

TEST_F(Screens, ClosingAllLeavesWhatOpensMeanwhile)
{
    const auto popup = open(e_UiPanel_HVPopupNew)->get<UIPanelHVPopupNewScript>();
    popup->StartHVPopupNewScriptOneBtn("OK", "Sure?");
    popup->CancelBtnRetutn = [=](const std::string&) { popup->StartHVPopupNewScriptOneBtn("OK", "Really?"); };
    screens->AllPanelClose();
    player.wait(0.2);
    // Opens while the closing is still struggling with the popup. Post wasn't there when
    // AllPanelClose was called, so it must outlast the attempt.
    const auto greeting = open(e_UiPanel_Post);
    player.wait(2);
    EXPECT_TRUE(greeting->active());
    popup->CancelBtnRetutn = nullptr;
}

TEST_F(Screens, TheBackKeyWaitsForTheServerAsTouchesDo)
{
    const auto friends = open(e_UiPanel_FriendList);
    StateManager::Instance()->ShowNetLoading();
    // The key is pressed just once. It must be held back while the loading sign shows and take
    // effect after it, not be lost.
    player.pressBack();
    player.wait(1);
    EXPECT_TRUE(friends->active());
    StateManager::Instance()->HideNetLoading();
    player.wait(0.5);
    EXPECT_FALSE(friends->active());
}

TEST_F(Screens, NothingButTheErrorPopupOpensOnABrokenRoad)
{
    DBSendManager::Instance()->isNetworkError = true;
    std::vector<std::string> opened;
    const auto note = [&](const Ref<Object>& panel) { opened.push_back(panel->name); };
    screens->GetUIPanelGameObjectActive(e_UiPanel_Ware, note);
    // The first request never reaches note, and this one does. The error popup is built from the
    // layout of the ordinary popup, hence the name expected below.
    screens->GetUIPanelGameObjectActive(e_UiPanel_HVPopupError, note, {.loadingUI = true});
    player.wait(0.1);
    EXPECT_EQ(opened, std::vector<std::string>{"UIPanelHVPopupNew"});
    EXPECT_FALSE(isOpen(e_UiPanel_Ware));
}

TEST_F(Screens, ShrinkAwayAndCloseAtTheEnd)
{
    const auto ware = open(e_UiPanel_Ware);
    AlphaTween& alpha = ware->add<AlphaTween>();
    ScaleTween& scale = ware->add<ScaleTween>();
    // With false the panel grows to full size, with true it shrinks and is closed at the end. The
    // run takes between 0.2 and 0.4 s, so the checks look once in the middle and once after it.
    screens->UIMainAni(alpha, scale, ware, false);
    player.wait(0.4);
    EXPECT_EQ(ware->scale(), vec3(1));

    screens->UIMainAni(alpha, scale, ware, true);
    player.wait(0.2);
    EXPECT_TRUE(ware->active());
    EXPECT_TRUE(screens->UITouchLockState());
    player.wait(0.2);
    EXPECT_FALSE(ware->active());
    EXPECT_FALSE(screens->UITouchLockState());

    open(e_UiPanel_Ware);
    screens->UIMainAni(alpha, scale, ware, true);
    screens->HideAllActiveUiObject(); // before the end: the lock must not stay
    player.wait(0.4);
    EXPECT_FALSE(screens->UITouchLockState());
    // Opened again after a closing that was cut short: the end of that old run must not close the
    // panel now.
    open(e_UiPanel_Ware);
    screens->UIMainAni(alpha, scale, ware, false);
    player.wait(1);
    EXPECT_TRUE(ware->active());
}

TEST_F(Screens, TheLastOneGivesTheTownBack)
{
    const auto state = StateManager::Instance();
    state->SetLevel_1_State(L1_FIELD_GAME);
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    state->Set_Game_scene_num(FIELD_GAME_SCENE);
    // Two screens cover the town, so closing the first must not give it back yet.
    const auto talk = open(e_UiPanel_Conv), ware = open(e_UiPanel_Ware);
    // Opening locks touches for a moment, at most 0.35 s here.
    EXPECT_TRUE(screens->UITouchLockState());
    player.wait(0.35);
    EXPECT_FALSE(screens->UITouchLockState());

    EXPECT_TRUE(state->activeFullUI());
    screens->CloseUiPanelGameObj(talk);
    EXPECT_TRUE(state->activeFullUI());
    EXPECT_FALSE(state->nowExitFullUI);
    // With the last one gone, both flags turn at once.
    screens->CloseUiPanelGameObj(ware);
    EXPECT_FALSE(state->activeFullUI());
    EXPECT_TRUE(state->nowExitFullUI);
}

TEST_F(Screens, GiveTheTownBackHoweverTheyEnd)
{
    const auto state = StateManager::Instance();
    // The last two ways go past the manager, so giving the town back can't hang on its close call
    // alone.
    const std::pair<const char*, std::function<void(Object&)>> ways[] = {
        {"closed", [&](Object& panel) { screens->CloseUiPanelGameObj(panel); }},
        {"closed with all others", [&](Object&) { screens->CloseUIExceptMain(); }},
        {"gone at once with all others", [&](Object&) { screens->HideAllActiveUiObject(); }},
        {"hidden", [](Object& panel) { panel.setActive(false); }},
        {"destroyed", [](Object& panel) { panel.destroy(); }},
    };
    DBSendManager::Instance()->isNetworkError = true;
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
        for (const auto& [name, end] : ways)
        {
            const auto panel = open(screen.number);
            const bool isInTheWay = screen.number != e_UiPanel_Main && screen.rules.coversTown;
            // Which of the two states a screen sets depends on the screen; either one counts as
            // covering the town.
            EXPECT_EQ(state->activeFullUI() || state->activeFullDragUI(), isInTheWay) << screen.layout;
            end(*panel);
            // No time passes after the end, so the town must be free at once, even if the screen
            // is still shrinking.
            EXPECT_FALSE(state->activeFullUI() || state->activeFullDragUI()) << screen.layout << " was " << name;
        }
}

TEST_F(Screens, WaitBelowTheManagerWhileTheSceneChanges)
{
    const auto ware = open(e_UiPanel_Ware);
    screens->HideAllActiveUiObject();
    // The order matters: false takes the panels out from under the root before it is destroyed
    // with what hangs from it, and true hangs them below the new one.
    screens->ResetUiObject(false);
    root->destroy();
    root = instantiate(Layout::parse(R"({"layer": "UI", "UIRoot": {}})"), "next scene", {});
    screens->ResetUiObject(true);
    // The same object comes back, not a new one, and changing parents must not have altered its
    // scale.
    EXPECT_EQ(open(e_UiPanel_Ware), ware);
    EXPECT_EQ(ware->parent(), root);
    EXPECT_EQ(ware->scale(), vec3(1));
}

} // namespace
