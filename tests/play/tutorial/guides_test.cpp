// What explains the game to the player: guides over a screen, films, and who tells what is missing.
// PICTURES=/tmp ./test Guides keeps a picture of each.
#include "buildings/castle/ui_castle_upgrade.h"
#include "events/gifts/ui_panel_roulette.h"
#include "production/queues/ui_panel_third_production.h"
#include "social/profiles/ui_panel_user_info.h"
#include "tests/play/in_town.h"
#include "town/editing/ui_field_edit.h"
#include "tutorial/guide_shade.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_finger_script.h"
#include "tutorial/tutorial_guide.h"
#include "tutorial/tutorial_guide_animation.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/tutorial_tables.h"
#include "tutorial/ui_tutorial_explain.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/popups/hv_popup.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

// The tests share a few helpers: teach() sets what a lesson waits for, explain() lays a guide over
// the present screen, and isLit() asks its shade about a part. A lesson set by one test step stays
// in force until teach() is called again, so those who need the free game have to end it.
class Guides : public InTown
{
protected:
    // A lesson that waits for this and refuses all else.
    static void teach(const std::string& action)
    {
        // Written straight into the manager, with no row of the lesson table, so there is neither
        // finger nor text. An empty action ends the lesson. The data is reset first, so that
        // nothing but the action is left from the lesson before.
        const auto tutorial = TutorialManager::Instance();
        tutorial->tutorialState = !action.empty();
        tutorial->tutorialData = {};
        tutorial->tutorialData.value = action;
    }

    // Hands back the screen, so that a test can set closeCallback. That has to be done before the
    // game goes on, as a guide without places soon closes by itself.
    static Ref<UITutorialExplain> explain(int guide)
    {
        const auto screen = OpenScreen<UITutorialExplain>();
        screen->StartUITutorialExplain(guide, 0);
        return screen;
    }

    // Asks about the part's position alone, not its corners, so a part that is half in the dark
    // can still count as lit. One of the lit places is enough.
    static bool isLit(const Object& part)
    {
        const auto shade = FindOpenScreen<UITutorialExplain>()->object().child("m_backObject")->get<GuideShade>();
        return std::ranges::any_of(shade->lit, [&](const Ref<Widget>& place) {
            return place->localRect().contains(place->object().toLocal(part.worldPosition()));
        });
    }
};

// The first is a guide of three places over the castle's screen; the second is a number that has
// no places to show.
constexpr int aboutTheCastle = 109, unknown = 9;

TEST_F(Guides, ExplainAScreenPlaceByPlace)
{
    // A piece of each place's text, in the order of telling. told() counts those in view at the
    // moment, so 1, 2, 3 in the loop means that earlier texts stay while the next one joins them.
    const std::string texts[] = {"A bigger castle", "what the builders ask for", "press here"};
    const auto told = [&] {
        return std::ranges::count_if(texts, [&](const std::string& text) { return player->sees(text); });
    };
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
    player->wait(1);
    int closed = 0;
    // Counted rather than flagged, to see that it is called once and not before the last tap.
    explain(aboutTheCastle)->closeCallback = [&] { ++closed; };
    // This tap has to be lost: if it led on, the first round of the loop would find more than one
    // text.
    player->tap("m_backObject"); // too early
    for (int place = 1; place <= 3; ++place)
    {
        player->wait(1);
        show("guide-castle" + std::to_string(place));
        EXPECT_EQ(told(), place);
        EXPECT_EQ(closed, 0);
        // The first two taps bring the next place, the third closes the guide. The castle's screen
        // beneath has to stay open.
        player->tap("m_backObject");
    }
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
    EXPECT_TRUE(IsOpen(e_UiPanel_CastleUpgrade));
    EXPECT_EQ(closed, 1);

    // Opened a second time without a callback. As `closed` is still 1 at the end, the callback of
    // the first time must not be called again.
    explain(aboutTheCastle);
    player->wait(1);
    // Skipping tells the remaining places at once but doesn't close the guide; it takes the back
    // button to leave.
    tap("skipBtn");
    EXPECT_EQ(told(), 3);
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Guides, LightWhatTheySpeakOf)
{
    constexpr int aboutTheCard = 53;
    constexpr size_t storehouseStep = 5;
    const auto card = OpenScreen<UIPanelUserInfo>();
    card->StartUIPanelUserLevel();
    // References into the card, good only as long as it is there. The last use comes before
    // closeAll().
    const Object &name = *card->object().child("body/nameLabel"), &photo = *card->object().child("body/photoTexture");
    player->wait(1);
    explain(aboutTheCard);
    player->wait(1);
    EXPECT_TRUE(isLit(name));
    EXPECT_FALSE(isLit(photo));
    // The light has to be on the photo right after the tap, with no wait between, though the text
    // may take its time.
    tap("m_backObject");
    EXPECT_TRUE(isLit(photo));
    show("guide-card");
    player->wait(1);
    tap("m_backObject");
    closeAll();

    // Set before the popup opens, which then brings its guide by itself: explain() isn't called
    // here, yet isLit() finds an open guide.
    TutorialManager::Instance()->tutorialActiveEndStep[storehouseStep] = 1;
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->PopupWareVolume("Full.");
    player->waitToSee("Full to the roof!");
    EXPECT_TRUE(isLit(*popup->object().child("okBtn")));
    show("guide-storehouse");
}

TEST_F(Guides, PointWhereTheirTableHasThemDoSo)
{
    // One guide with number 1: two steps of one box each, and two points. The first step takes
    // (100, 0), the second (-200, 50).
    uiTutorialAllData.loadText(R"([[1, 1, [1, 1], [[100, 0], [-200, 50]], [
        {"type": 4, "text": "This"}, {"type": 4, "text": "That"}
    ]]])");
    // Looked up anew each time, because the hand goes with its step and another comes with the
    // next. A kept one would be stale.
    const auto hand = [] { return UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger"); };
    explain(1);
    for (const vec2 place : {vec2(100, 0), vec2(-200, 50)})
    {
        // No hand yet at the start of a step, nor one left from the step before. It comes within
        // 1.1 seconds, once the box has been told.
        EXPECT_FALSE(hand());
        player->wait(1.1);
        ASSERT_TRUE(hand());
        EXPECT_EQ(vec2(hand()->position()), place);
        EXPECT_TRUE(hand()->child("Body")->active());
        tap("m_backObject");
    }
    EXPECT_FALSE(hand());
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
}

// The hand that calls for a miller would be seen through their frames.
TEST_F(Guides, HideTheHandsBeneathThem)
{
    constexpr int mill = 12, aboutTheMill = 102;
    // Looks at the body of each hand on the mill's panel, since a hidden hand may still exist as
    // an object. One that shows is enough.
    const auto isCalling = [] {
        const auto hands = FindScreen<UIPanelThirdProductionScript>()->object().getBelow<TutorialClickFingerScript>();
        return std::ranges::any_of(hands, [](const auto& hand) { return hand->object().child("Body")->active(); });
    };
    // Three taps for the three places of the mill's guide, each after a second so that it isn't
    // too early.
    const auto read = [this] {
        for (int steps = 0; steps < 3; ++steps)
        {
            player->wait(1);
            tap("m_backObject");
        }
    };
    // The hands have to come back whichever way the guide goes. The second ending closes the guide
    // from outside, along with the mill's panel.
    const std::pair<const char*, std::function<void()>> endings[] = {
        {"read to its end", read},
        {"closed with all else", [] { UiManager::Instance()->CloseUIExceptMain(); }},
    };
    for (const auto& [ending, end] : endings)
    {
        SCOPED_TRACE(ending);
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(mill));
        player->wait(1);
        // Without this the check below, that no hand shows, would also pass for a mill that never
        // called.
        EXPECT_TRUE(isCalling());
        explain(aboutTheMill);
        player->wait(0.1);
        EXPECT_FALSE(isCalling());
        end();
        EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
        // Opened again because the second ending has closed the panel too. Both endings are then
        // judged in the same state.
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(mill));
        player->wait(1);
        EXPECT_TRUE(isCalling());
        closeAll();
    }
}

TEST_F(Guides, KeepTapsFromWhatTheyLight)
{
    constexpr int aboutTheWheel = 153;
    const auto wheel = OpenScreen<UIPanelRoulette>();
    wheel->StartUIPanelRoulette();
    player->wait(1);
    explain(aboutTheWheel);
    player->wait(1);
    show("guide-wheel");
    // The same tap twice. The first ends the guide and must not start the wheel beneath, so no
    // reward shows even after six seconds. The second finds no guide in the way, and the wheel
    // brings its reward within the same time.
    for (const bool isExplained : {false, true})
    {
        player->tap(*wheel->object().child("body/spinBtn"));
        EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
        player->wait(6);
        EXPECT_EQ(IsOpen(e_UiPanel_RouletteReward), isExplained);
    }
}

TEST_F(Guides, AllComeToAnEndAndTheGameGoesOn)
{
    for (const s_UiTutorial& guide : uiTutorialAllData)
    {
        SCOPED_TRACE(guide.index);
        // Reckoned from the boxes of the whole guide, so it is long enough for each of its steps.
        // Four boxes at an interval of 0.5 give 1 + 2 = 3 seconds.
        const double read = 1 + guide.interval_time * double(guide.ui_guide_tutorial.size());
        // Decides whether a hand may be there at the last step. A guide with no box of type 1 has
        // nothing to point at, so it must show none.
        const bool hasPlaces =
            std::ranges::any_of(guide.ui_guide_tutorial, [](const auto& box) { return box.type == 1; });
        explain(guide.index);
        // Starts at 1 to make one tap fewer than there are steps: the last step has to be still
        // open, and is left by the back button. A guide of one step gets no tap.
        for (size_t step = 1; step < guide.ui_guide_step.size(); ++step)
        {
            player->wait(read);
            // Stops the test here, since with the guide gone the tap would miss its target.
            ASSERT_TRUE(IsOpen(e_UiPanel_TutoExplain)) << "before its step " << step;
            player->tap("m_backObject");
        }
        player->wait(read);
        EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
        EXPECT_TRUE(hasPlaces || !UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger")) << "at nothing";
        player->pressBack();
        player->wait(0.5);
        EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
        // Shows that the guide has left nothing behind that keeps taps from the game. What it
        // opens is closed again before the next guide.
        tap("MenuOpen/Build");
        EXPECT_TRUE(IsOpen(e_UiPanel_Building));
        closeAll();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// With no lesson such a guide closes by itself within 0.2 seconds and calls back. During a lesson
// it stays, but one tap closes it even though the lesson waits for something else.
TEST_F(Guides, OneWithoutPlacesNeverHoldsThePlayer)
{
    bool isClosed = false;
    explain(unknown)->closeCallback = [&] { isClosed = true; };
    player->wait(0.2);
    EXPECT_TRUE(isClosed);
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));

    teach("Build");
    explain(unknown);
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    tap("m_backObject");
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
    // One opening without a lesson and one with it, and two reports in all.
    EXPECT_EQ(takeReports().size(), 2);
}

TEST_F(Guides, ALessonHoldsOneUntilItIsRead)
{
    teach("Build");
    explain(aboutTheCastle);
    // Three taps would do without a lesson, as the guide has three places. The other two press on
    // at the last one, where the lesson for "Build" has to hold it open.
    for (int taps = 0; taps < 5; ++taps)
    {
        player->wait(1);
        player->tap("m_backObject");
    }
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    // Now the lesson waits for just this, so a single tap on the last place is enough.
    teach("TutorialGuideExit");
    tap("m_backObject");
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
}

// Wherever the window's edges are.
TEST_F(Guides, LessonsPointAtTheButtonItself)
{
    constexpr int opensShop = 11201, choosesProduction = 11202, choosesBarns = 11203, placesBarn = 11205;
    // Starts the lesson of this row and compares finger and button in three windows. The button is
    // found before the call, so its menu has to be open by then, and it has to outlive the
    // resizing.
    const auto follow = [&](int row, const Ref<Object>& button) {
        SCOPED_TRACE(row);
        TutorialManager::Instance()->TutorialStartByIndex(row);
        for (const auto& [width, height] : {std::pair(2000, 800), {800, 1100}, {1280, 800}})
        {
            player->resize(width, height);
            player->wait(0.2);
            show("lesson" + std::to_string(row) + "-" + std::to_string(width));
            const auto finger = TutorialManager::Instance()->finger;
            // Leaves only this lambda when it fails; the test then goes on with the next row.
            ASSERT_TRUE(finger);
            EXPECT_TRUE(button->get<Widget>()->localRect().contains(button->toLocal(finger->worldPosition()))) << width;
            const auto price = UIFieldEdit::Instance()->object().child("Top/topBar/Title")->get<Widget>();
            const auto text = TutorialManager::Instance()->tutorialPopup->child("back")->get<Widget>();
            // The lesson's text has to lie wholly below the title bar of the editing screen. When
            // that bar is hidden there is nothing to cover, and the check passes.
            EXPECT_TRUE(!price->object().active() || text->worldCorners()[1].y < price->worldCorners()[0].y) << width;
        }
        // Ends the lesson before the taps that lead to the next button, which it might otherwise
        // refuse.
        TutorialManager::Instance()->TutorialExit();
        player->wait(2);
    };
    follow(opensShop, world().find("MenuOpen")->child("Build"));
    tap("MenuOpen/Build");
    follow(choosesProduction, world().find("firstMenu")->child(size_t(0)));
    tap("Production");
    follow(choosesBarns, world().find("dairyToggle"));
    closeAll();
    tap("MenuOpen/Build");
    tap("Houses");
    // The row speaks of a barn, but its button is the same for whatever is being placed, so a
    // cottage will do.
    tap("Cottage");
    follow(placesBarn, world().find("Buttons")->child("ok"));
}

TEST_F(Guides, AButtonThatRestsShakesItsHead)
{
    constexpr const char* resting[] = {"optionGObj", "MenuOpen/Build"}; // for all lessons, and for this one
    const auto isTurned = [](const char* button) {
        const std::string path = button;
        // find() gets the bare name here: "MenuOpen/Build" becomes "Build". For "optionGObj"
        // rfind() finds no slash and gives npos, which wraps to 0 when 1 is added, so the name
        // stays whole.
        const auto found = world().find(path.substr(path.rfind('/') + 1));
        return std::abs(found->angles().z) > 0.1f;
    };
    for (const bool isLed : {true, false})
    {
        // With a lesson for another action both buttons have to refuse; with an empty one they
        // work as usual.
        teach(isLed ? "CustomBtnClick" : "");
        for (const char* button : resting)
        {
            SCOPED_TRACE(button);
            player->tap(button);
            bool turned = false;
            // Watched over 40 short waits, 0.8 seconds in all, because a shaking button passes
            // through its upright position and a single look could miss it. Afterwards it has to
            // be upright again.
            for (int frame = 0; frame < 40; ++frame)
            {
                player->wait(0.02);
                turned |= isTurned(button);
            }
            EXPECT_EQ(turned, isLed);
            EXPECT_FALSE(isTurned(button));
            // Both ways at once: a button that shakes opens nothing, and one that doesn't shake
            // opens its panel.
            EXPECT_EQ(UiManager::Instance()->ActivePanelCount() == 0, isLed);
            closeAll();
        }
    }
}

TEST_F(Guides, TheDraggingHandFadesOnItsWay)
{
    teach("MtrlReap1");
    const auto panel = UiManager::Instance()->GetUIProductDrag();
    panel->setActive(true);
    HVFingerManager::Instance()->FingerAniMotionTypeProductionOne(panel);
    const auto hand = panel->getBelow<TutorialFingerScript>().front()->object().child("fingerSprite")->get<Sprite>();
    constexpr vec2 there{0, 60};
    // What is left of the hand's way to its end at (0, 60), not what it has covered.
    const auto way = [&] { return glm::distance(vec2(hand->object().position()), there); };
    player->waitUntil([&] { return hand->color.a == 1; }, 5, "the hand");
    // Measured when the hand is fully visible, as the length that the half below refers to.
    const float whole = way();
    player->waitUntil([&] { return way() < whole / 2; }, 5, "half of the way");
    // The hand fades in step with its way, so half of the way leaves half of its colour. The
    // margin of 0.1 allows for a frame that steps past the middle.
    EXPECT_NEAR(hand->color.a, 0.5, 0.1);
}

TEST_F(Guides, FilmsGoRoundUntilThePlayerHasSeenEnough)
{
    const auto sees = [&] { return player->sees("I see!"); };
    const auto& music = HVSoundManager::Instance()->GetBgmAudioSource();
    // Kept to compare at the end: whatever the films play, the town's own music has to be back
    // once the guide closes.
    const auto ofTown = music.clip;
    const auto guide = OpenScreen<TutorialGuide>();
    for (int film = GuideAni_None; film <= GuideAni_Reposition; ++film)
    {
        SCOPED_TRACE(film);
        guide->StartGuide(film); // in place of the one before
        // The button comes between 1.4 and 1.6 seconds after each start. That it is away again for
        // the next film shows that a new start also begins the count anew.
        player->wait(1.4);
        show("guide-film" + std::to_string(film));
        EXPECT_FALSE(sees());
        player->wait(0.2);
        EXPECT_TRUE(sees());
        player->wait(7);
        // After several more seconds there is still exactly one film: the one before has been
        // removed, and going round adds no copies.
        EXPECT_EQ(guide->object().getBelow<TutorialGuideAnimation>(true).size(), 1);
    }
    // The button is there, but a lesson that waits for something else keeps the guide open. Only a
    // lesson for "ExitButton" lets the same tap close it.
    teach("Build");
    tap("I see!");
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoGuidePlay));
    teach("ExitButton");
    tap("I see!");
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoGuidePlay));
    EXPECT_EQ(music.clip, ofTown);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Guides, LeadToWhatIsMissing)
{
    constexpr int needsPeople = 1, needsCastle = 15, cottage = 20;
    const FieldUnitPtr house = town()->FieldUnitByIndex(cottage);
    // Each case names the guide, the state that the cottage is put in, and where the player should
    // end up. The last two share one guide: with no house under way it leads to the shop, with one
    // being built it leaves no panel open over the town.
    const struct
    {
        const char* name;
        int guide;
        PRODUCT_STATE house;
        std::function<bool()> isThere;
    } cases[] = {
        {"the castle", needsCastle, PRODUCT_STATE_NONE, [] { return IsOpen(e_UiPanel_CastleUpgrade); }},
        {"houses in the shop", needsPeople, PRODUCT_STATE_NONE,
         [&] { return IsOpen(e_UiPanel_Building) && player->sees("Cottage"); }},
        {"a house that is being built", needsPeople, BUILDING_STATE_START,
         [] { return UiManager::Instance()->ActivePanelCount() == 0; }},
    };
    for (const auto& [name, guide, state, isThere] : cases)
    {
        SCOPED_TRACE(name);
        // The cottage is the same unit in each case, so its old state is kept here and put back at
        // the end of the round.
        const auto before = std::exchange(house->pro_state, state);
        ShowUserGuide(guide, 3);
        player->wait(1);
        show("guide-user" + std::to_string(guide));
        // Under this lesson the button must not lead away, so the popup is still there after the
        // first tap. With the lesson ended, the same tap closes it and leads to the place.
        teach("UserGuideExit");
        tap("Take me there");
        EXPECT_TRUE(player->sees("Take me there")) << "the lesson wants it to be closed";
        teach("");
        tap("Take me there");
        player->wait(1);
        EXPECT_FALSE(IsOpen(e_UiPanel_UserGuide));
        EXPECT_TRUE(isThere());
        house->pro_state = before;
        closeAll();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
