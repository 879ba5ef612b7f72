/*
 * Checks what the back button does in the town, and how loading progress is counted. The first
 * test plays through the real start of the game, then opens one more layer or one fewer over the
 * town and presses back once for each case. After that it leaves the game for good, with quitting
 * replaced by a counter. The second test needs no town and just sets the loading stage.
 */
#include "town/field_game.h"

#include "core/field_load_manager.h"
#include "events/gifts/ui_survey_popup.h"
#include "quests/main_quest.h"
#include "quests/quest_balloon.h"
#include "tests/play/road.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

TEST_F(Road, LeadsBackStepByStepAndOutOfTheGame)
{
    const auto player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
    const auto state = StateManager::Instance();
    const auto screens = UiManager::Instance();
    screens->HideAllActiveUiObject();
    const Ref<MainQuest> quests = world().first<MainQuest>();
    // A balloon of the test's own, which can be shown and hidden without a quest that calls for
    // it.
    quests->questBalloon = world().create("Balloon").add<QuestBalloon>().object();
    const auto isOpen = [&](e_UiPanel type) {
        const auto panel = screens->GetUiPanelArr(type);
        // A panel that was never opened may not exist yet, which counts as closed.
        return panel && panel->active();
    };

    const auto bubble = screens->GetUiMain()->child("Happiness/happyToolTip");
    // A child isn't shown while its parent is hidden, and the bubble would never count as open.
    bubble->parent()->setActive(true);

    const struct
    {
        const char* name;
        bool screen, edit, balloon, bubble;
        int survey;
        bool balloonStays, bubbleStays, asksToLeave, asksForOpinion;
    } cases[] = {
        {"the screen before all else", true, true, true, true, 0, true, true, false, false},
        {"the edit", false, true, true, true, 0, true, true, false, false},
        {"the quest's balloon", false, false, true, true, 0, false, true, false, false},
        {"a bubble on the HUD", false, false, false, true, 0, false, false, false, false},
        {"the game", false, false, false, false, 0, false, false, true, false},
        {"the game, with a survey", false, false, false, false, 7, false, false, false, true},
    };
    // From row to row one layer fewer is open, and back may take away the topmost one and nothing
    // below it. With the balloon on top, for example, the balloon goes and the bubble stays. With
    // no layer left it asks to leave, or for an opinion if there is a survey.
    for (const auto& now : cases)
    {
        SCOPED_TRACE(now.name);
        if (now.screen)
            screens->GetUIPanelGameObjectActive(e_UiPanel_DailyPop);
        state->activeFieldEditState = now.edit;
        quests->questBalloon->setActive(now.balloon);
        bubble->setActive(now.bubble);
        surveyInfo.survey_index = now.survey;
        player->wait(0.5); // while screens come and go, nothing can be touched
        player->pressBack();
        EXPECT_FALSE(isOpen(e_UiPanel_DailyPop));
        EXPECT_EQ(quests->IsBalloonShown(), now.balloonStays);
        EXPECT_EQ(bubble->active(), now.bubbleStays);
        EXPECT_EQ(isOpen(e_UiPanel_PopupGamePlayEnd), now.asksToLeave);
        EXPECT_EQ(isOpen(e_UiPanel_SurveyPopup), now.asksForOpinion);
        screens->HideAllActiveUiObject();
    }
    // With a survey left over, back would ask for an opinion in place of leaving.
    surveyInfo = {};

    int quits = 0;
    // Counts instead of ending the process, in which the test itself runs.
    services().quit = [&quits] { ++quits; };
    // Both ways to stay: back once more, or the button.
    const std::function<void()> stay[] = {[&] { player->pressBack(); }, [&] { player->tap("Keep playing"); }};
    for (const auto& choose : stay)
    {
        player->pressBack();
        player->waitToSee("Leaving already?");
        player->wait(0.5);
        choose();
        player->wait(0.5);
        EXPECT_FALSE(isOpen(e_UiPanel_PopupGamePlayEnd));
        EXPECT_EQ(quits, 0);
    }
    player->pressBack();
    player->wait(0.5);
    player->tap("Quit");
    EXPECT_EQ(quits, 1);
}

TEST(FieldGame, TellsHowFarTheTownIs)
{
    Runtime game({});
    const auto state = StateManager::Instance();
    const struct
    {
        bool otherLanguage;
        int stage, percent;
    } cases[] = {
        {false, 0, 0}, {false, 48, 50}, {false, 95, 98}, {false, 96, 100}, {false, 117, 100},
        {true, 0, 0},  {true, 51, 0},   {true, 60, 20},  {true, 96, 100},
    };
    // Stage 96 is the end, and fractions are cut: 95 / 96 gives 98. With another language the
    // count starts at stage 51, so 60 gives 9 / 45 = 20 percent. Earlier and later stages are held
    // at 0 and 100.
    for (const auto& [otherLanguage, stage, percent] : cases)
    {
        state->isReloadLocalizationFiles = otherLanguage;
        state->game_Load_Stage = GAME_LOAD_STAGE(stage);
        EXPECT_EQ(FieldLoadManager::Progress(), percent) << stage;
    }
}

} // namespace
