// The tutorial's rows, as a player meets them.
#include <algorithm>
#include <cmath>
#include <set>

#include "buildings/ui_building_time.h"
#include "devtools/consoles/input_conv_cheat.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "events/season/season_event_tables.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/ui_product_drag.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "server/quests/lessons.h"
#include "server/quests/quests.h"
#include "shops/hv_cash_popup.h"
#include "shops/ui_panel_fixed_charge_alert.h"
#include "social/profiles/ui_panel_user_info.h"
#include "tests/play/bad_day.h"
#include "tests/play/led.h"
#include "town/editing/field_input_manager.h"
#include "tutorial/finger_types.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/popups/error_popup.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"

namespace
{

using namespace quillhaven;

class Taught : public InTown
{
protected:
    // As if the player had left there.
    void enterAt(int step)
    {
        server.change(UserDataManager::Instance()->UserGuid(), [step](Account& account) {
            account.tutorial = {TutorialManager::UnderWay, step, 1, 0};
        });
        enter();
    }

    static Ref<TutorialManager> tutorial() { return TutorialManager::Instance(); }
    static int row() { return tutorial()->tutorialState ? tutorial()->tutorialData.index : 0; }
    static FieldUnitPtr fieldAt(int x, int z) { return town()->FieldUnitByPos(39, x, 0, z); }

    static vec2 placeOf(const FieldUnit& unit) // on the screen
    {
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
    }

    static vec2 placeOfTool()
    {
        const Object& item = *UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0));
        return cameraOfLayer(item.layer)->worldToScreen(item.worldPosition());
    }

    static bool isOpen(e_UiPanel type)
    {
        const auto panel = UiManager::Instance()->GetUiPanelArr(type);
        return panel && panel->active();
    }
};

TEST_F(Taught, APlayerHarvestsAndSowsAndNothingElseReacts)
{
    enterAt(100);
    FieldUnitPtr field;
    const auto look = [&] {
        field = town()->GetProductUnitListByIndex(39).front();
        lookAt({field->pos_x, field->pos_z});
        player->wait(1);
    };
    const int first = row();
    look();
    show("harvest");
    ASSERT_TRUE(tutorial()->TutorialState() && tutorial()->finger && tutorial()->tutorialPopup);

    player->tap("MenuOpen/Build");
    player->wait(0.5);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    player->pressBack(); // asks whether to leave
    player->wait(0.5);
    closeAll();
    EXPECT_EQ(row(), first);

    sweep(*player, {placeOf(*field)});
    player->wait(1);
    show("sickle");
    sweep(*player, {placeOfTool(), placeOf(*field)});
    player->wait(1);
    const int second = row();
    EXPECT_NE(second, first);

    enter(); // the game was killed
    look();
    show("sow");
    EXPECT_EQ(row(), second);
    sweep(*player, {placeOf(*field)});
    player->wait(1);
    show("seeds");
    EXPECT_TRUE(player->sees("Drag the wheat"));
    sweep(*player, {placeOf(*town()->GetUnitOfType(FIELD_CASTLE))}); // looks elsewhere, and is shown the way back
    closeAll();
    player->wait(0.5);
    show("seeds_put_away");
    ASSERT_TRUE(tutorial()->finger && tutorial()->finger->active());
    look();
    EXPECT_LT(glm::distance(pixelOf(*tutorial()->finger), placeOf(*field)), 200);
    sweep(*player, {placeOf(*field)});
    player->wait(1);
    sweep(*player, {placeOfTool(), placeOf(*field)});
    player->wait(1);
    EXPECT_EQ(row(), 0);
    EXPECT_EQ(field->pMtrlData[0].material_index, 1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_EQ(row(), 0);
    player->tap("MenuOpen/Build");
    player->wait(0.5);
    EXPECT_TRUE(isOpen(e_UiPanel_Building));
}

TEST_F(Taught, AFullStorehouseEndsNoLesson)
{
    changeAccount([](Account& account) {
        account.materials[wheat] = 5000;
        account.tutorial = {TutorialManager::UnderWay, 100, 1, 0};
    });
    enter();
    const int begun = row();
    const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
    lookAt({field->pos_x, field->pos_z});
    player->wait(1);
    sweep(*player, {placeOf(*field)});
    player->wait(1);
    sweep(*player, {placeOfTool(), placeOf(*field)});
    player->wait(1);
    EXPECT_NE(row(), begun);
    expectAgreement();
}

// Whoever leaves at any step finds it again, or one after it, and can do what it asks for. A guide ends as it begins:
// nobody leaves there.
TEST_F(Taught, NoStepIsADeadEnd)
{
    std::set<int> steps;
    for (const s_Tutorial& each : tutorialAllData)
        if (each.value != "TutorialGuide")
            steps.insert(each.step);
    ASSERT_FALSE(steps.empty());
    for (const int step : steps)
    {
        SCOPED_TRACE(step);
        enterAt(step);
        listen();
        player->wait(1);
        show("step" + std::to_string(step));
        const int begun = row();
        player->pressBack();
        player->wait(0.5);
        closeAll();
        EXPECT_EQ(row(), begun);
        if (!tutorial()->TutorialState())
            continue;
        const s_Tutorial& shown = tutorial()->tutorialData;
        const FieldUnitPtr named = town()->FieldUnitByIndex(shown.finger_position_index);
        EXPECT_TRUE(tutorial()->TutorialPassByValue(shown.value) ||
                    (named && tutorial()->TutorialPassByValue(std::to_string(named->unit_index), named.get())));
        EXPECT_TRUE(shown.value != "ExitButton" || UiManager::Instance()->ActivePanelCount() > 0) << "nothing is open";
        if (shown.value == "Build")
        {
            tap("MenuOpen/Build");
            EXPECT_NE(row(), begun);
        }
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// The lesson waits for something else meanwhile.
TEST_F(Taught, QuestionsCanBeAnsweredInALesson)
{
    const std::string text = "Is the kettle on?";
    const auto nothing = [] {};
    const auto choose = [=] { OpenScreen<UIPanelPopupThree>()->StartPopupBtnThree("Tea", text, "Yes", "No"); };
    const auto ask = [=] { Ask({.text = text, .yes = "Yes", .no = "No"}); };
    const auto offer = [=] { Ask({.text = text, .yes = "Yes", .no = "No", .title = "Tea", .price = 5}); };
    const auto tell = [=] { OpenScreen<UIPanelHVPopupScript>()->HVPopupSetting(text); };
    const auto lead = [=] { OpenScreen<UIPanelHVPopupScript>()->HVPopupSetMainAndBtnText(text, "Upgrade"); };
    const auto askFirst = [=] { ShowQuestionPopup("Yes", "No", text, nothing, nothing); };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"OK", [=] { ShowMessage(text); }},
        {"Again", [=] { ShowErrorPopup("Again", text, nothing); }},
        {"Yes", ask},
        {"No", ask},
        {"Yes", offer},
        {"No", offer},
        {"Yes", askFirst},
        {"No", askFirst},
        {"OK", tell},
        {"cancelBtn", lead},
        {"Yes", choose},
        {"No", choose},
    };
    enterAt(100);
    const int begun = row();
    for (size_t i = 0; i < std::size(cases); ++i)
    {
        const auto& [answer, open] = cases[i];
        SCOPED_TRACE(std::to_string(i) + ": " + answer);
        open();
        player->waitToSee(text);
        tap(answer);
        EXPECT_FALSE(player->sees(text));
        closeAll();
    }
    EXPECT_TRUE(begun > 0 && row() == begun);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// It would not let them out again.
TEST_F(Taught, NoOfferLeadsIntoTheStoreInALesson)
{
    constexpr int landDeed = 810;
    const std::pair<const char*, void (*)()> offers[] = {
        {"packageBtn",
         [] {
             OpenScreen<UIPanelHVCashPopupScript>()->StartFogAreaPopupMaterials({{landDeed, 50}}, 4);
         }},
        {"gBuyBtn", [] { UIPanelFixedChargeAlert::StartUINoAds(1); }},
        {"okBtn", [] { OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold(); }},
    };
    enterAt(100);
    for (const auto& [button, open] : offers)
    {
        SCOPED_TRACE(button);
        open();
        player->wait(1);
        tap(button);
        EXPECT_FALSE(IsOpen(e_UiPanel_CashStore));
        for (int times = 0; times < 3 && UiManager::Instance()->ActivePanelCount() > 0; ++times, player->wait(0.5))
            player->pressBack();
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    }
    EXPECT_TRUE(tutorial()->TutorialState());
}

TEST_F(Taught, NewcomersAreToldOnceWhatIsNew)
{
    constexpr int dragonBoard = 47, wheelOfFortune = 615;
    changeAccount([](Account& account) {
        account.tutorial = {TutorialManager::Over, 0, 0, 0};
        account.part<Lessons>() = Lessons::of(true);
        account.town.units[9000] = {.guid = 9000, .kind = dragonBoard, .x = 20, .z = 45};
        account.town.units[9001] = {.guid = 9001, .kind = wheelOfFortune, .x = 26, .z = 45};
    });
    const auto tapOn = [](int kind) { FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(kind)); };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"as your neighbours see you", [=, this] { OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(me, false); }},
        {"Pick a dragon", [=] { tapOn(dragonBoard); }},
        {"a free turn for you", [=] { tapOn(wheelOfFortune); }},
    };
    enter();
    for (const bool isNew : {true, false, false})
    {
        for (const auto& [explanation, open] : cases)
        {
            open();
            player->wait(3);
            if (isNew)
                show(explanation);
            EXPECT_EQ(player->sees(explanation), isNew) << explanation;
            closeAll();
        }
        if (!isNew)
            enter();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Taught, AHintStandsUntilItsWorkIsDone)
{
    constexpr int aboutFlour = 1400, mill = 12, bakery = 13;
    const std::string lesson = "Choose a miller.";
    enterAt(aboutFlour);
    EXPECT_TRUE(player->sees(lesson));
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(mill));
    player->wait(1);
    show("inside");
    EXPECT_TRUE(player->sees(lesson));
    const auto name = FindOpenScreen<UIPanelThirdProductionScript>()->object().child("Front/titleGroup");
    EXPECT_GT(std::abs(pixelOf(*name).y - pixelOf(*tutorial()->tutorialPopup).y), 70) << "it lies on the mill's name";
    closeAll();
    EXPECT_TRUE(player->sees(lesson));
    FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(bakery));
    player->wait(1);
    EXPECT_FALSE(player->sees(lesson)) << "where nobody mills";
    closeAll();
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(me, false);
    player->wait(1);
    EXPECT_FALSE(player->sees(lesson)); // it isn't about this
    closeAll();
    EXPECT_TRUE(player->sees(lesson));
    town()->CreateFieldUnit_Buy(cottage, vec3(0), 0);
    player->wait(1);
    show("arranging");
    EXPECT_FALSE(player->sees(lesson)) << "it would lie on OK";
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(player->sees(lesson));
    tutorial()->TutorialNextStep("MtrlProduct201");
    player->wait(0.1);
    EXPECT_FALSE(player->sees(lesson));
}

TEST_F(Taught, AHintMakesWayForWhatItIsAbout)
{
    constexpr int aboutTheHammer = 1270, cowBarn = 41, aRoof = 2;
    const Cell place{20, 45}, elsewhere{14, 39}; // from where the barn lies beneath the hint
    changeAccount([&](Account& account) {
        account.town.units[9000] = {
            .guid = 9000, .kind = cowBarn, .x = place.column, .z = place.row, .built = toText(utcNow() - 1s)};
        account.tutorial = {TutorialManager::UnderWay, aboutTheHammer, 1, 0};
        account.part<Quests>().hasBegun = true;
        account.part<Quests>().known[aRoof] = {.state = Quests::UnderWay};
    });
    enter();
    player->waitToSee("Tap the hammer");
    for (const Cell cell : {place, elsewhere})
    {
        lookAt(cell);
        player->wait(0.2);
        show("hint" + std::to_string(cell.column));
        EXPECT_EQ(tutorial()->tutorialPopup->position().y > 0, cell == elsewhere);
    }
    const auto isPointing = [] { return tutorial()->finger && tutorial()->finger->child("Body")->active(); };
    EXPECT_TRUE(isPointing());
    QuestManager::Instance()->MainQuest()->MainQuestBalloonSet(
        QuestManager::Instance()->questUseDataList.begin()->first);
    player->wait(0.5);
    show("hint-card");
    EXPECT_FALSE(isPointing()) << "it would point at the quest's card";
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(isPointing());

    constexpr int aboutHeroes = 80;
    const std::function<void()> readings[] = {
        [] { OpenScreen<UITutorialExplain>()->StartUITutorialExplain(aboutHeroes, 0); },
        [this] { OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(me, false); },
    };
    for (const auto& read : readings)
    {
        read();
        player->wait(1);
        EXPECT_FALSE(isPointing());
        closeAll();
        EXPECT_TRUE(isPointing());
    }

    tap("BuildOK_HV_Ver/Button");
    player->waitToSee("the seeds find"); // the lesson goes on
}

TEST_F(Taught, ALessonTakesThePlaceOfAHint)
{
    constexpr int aboutFlour = 1400, aboutTheCard = 20000, mill = 12;
    enterAt(aboutFlour);
    UIBuildingTime::StartUnitInfo(town()->FieldUnitByIndex(mill));
    player->wait(0.1);
    const auto bubble = UiManager::Instance()->GetUiRoot2D()->child("UIBuildingTime");
    EXPECT_TRUE(bubble->active());
    tutorial()->tutorialStep = aboutTheCard;
    tutorial()->TutorialStart(false);
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    EXPECT_FALSE(bubble->active()) << "what it offers has another price now";
    closeAll();
    EXPECT_EQ(row(), 0);
}

TEST_F(Taught, NobodyStaysInALessonThatHasGone)
{
    constexpr int hasGone = 1310;
    enterAt(hasGone);
    EXPECT_EQ(tutorial()->tutorialRunState, int(TutorialManager::Over));
    enter();
    EXPECT_EQ(tutorial()->tutorialRunState, int(TutorialManager::Over)) << "for the server, too";
}

TEST_F(Taught, RingsOfLightLieOnNothingThatIsRead)
{
    constexpr int dragonBoard = 47;
    changeAccount([](Account& account) {
        account.part<Lessons>() = Lessons::of(true);
        account.town.units[9000] = {.guid = 9000, .kind = dragonBoard, .x = 20, .z = 45};
    });
    enter();
    const auto isSeen = [](const Object& hand) { return hand.get<Panel>()->alpha > 0 && hand.child("Body")->active(); };
    const auto ring = [isSeen] {
        const auto& waiting = tutorial()->tutorialStartUnitInfoList;
        return waiting.empty() ? -1 : int(isSeen(*waiting.begin()->second.unit_finger));
    };
    player->waitUntil([&] { return ring() == 1; }, 10, "the ring over the board");
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(me, false);
    player->wait(0.2);
    EXPECT_EQ(ring(), 0);
    closeAll();
    player->wait(0.2);
    EXPECT_EQ(ring(), 1);
    OpenScreen<UIPanelTowerGame>()->UserTowerGameDataServerCallback();
    player->wait(0.2);
    EXPECT_EQ(ring(), 0);
    UiManager::Instance()->CloseUIExceptMain(); // as when its days are over
    player->wait(0.2);
    EXPECT_EQ(ring(), 1);
    UIBuildingTime::StartUnitInfo(town()->FieldUnitByIndex(dragonBoard));
    player->wait(0.2);
    EXPECT_EQ(ring(), 0) << "it would lie on what finishes the work at once";

    const auto screen = OpenScreen<UIPanelUserInfo>();
    screen->StartUIPanelUserInfo(me, false);
    tutorial()->tutorialData.finger_type = FingerRing;
    PointAt(screen->object());
    player->wait(0.2);
    EXPECT_TRUE(isSeen(*UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger"))) << "a hint's, in a screen";
}

TEST_F(Taught, AFingertipLiesWhereThePlayerShallTap)
{
    enterAt(100);
    player->wait(1);
    tutorial()->tutorialData.finger_type = FingerTapsAndHolds;
    const Object& hand = *tutorial()->finger;
    const vec2 place = pixelOf(hand);
    for (int direction = 1; direction <= 4; ++direction)
    {
        hand.get<TutorialClickFingerScript>()->StartTutorialClickFinger(direction, false);
        player->wait(2.5);
        show("hand" + toText(direction));
        EXPECT_EQ(player->game.picture()->pixel(int(place.x), int(place.y)), Color()) << direction;
    }
}

// Arrows lead from one to the next, past the town in which a tap would have begun the lesson.
TEST_F(Taught, BarnsAndWorkshopsAreExplainedWhereverThePlayerComesFrom)
{
    constexpr int cowBarn = 41, henHouse = 42, mill = 12, bakery = 13;
    changeAccount([](Account& account) {
        account.part<Lessons>() = Lessons::of(true);
        account.town.units[9000] = {.guid = 9000, .kind = cowBarn, .x = 20, .z = 45};
    });
    enter();
    const auto hasRing = [](int kind) {
        return std::ranges::any_of(tutorial()->tutorialStartUnitInfoList,
                                   [kind](const auto& each) { return each.second.unit_index == kind; });
    };
    const std::tuple<int, int, const char*> ways[] = {{henHouse, cowBarn, "They share. Mostly."},
                                                      {mill, bakery, "When you can bake bread"}};
    for (const auto& [from, to, text] : ways)
    {
        SCOPED_TRACE(text);
        player->waitUntil([&, to = to] { return hasRing(to); }, 10, "the ring over it");
        FieldInputManager::Instance()->OpenProducer(town()->FieldUnitByIndex(from));
        player->wait(0.5);
        player->tap("rightArrow");
        player->waitToSee(text);
        EXPECT_FALSE(hasRing(to));
        closeAll();
    }
}

TEST_F(Taught, FilmsShowHowItIsDone)
{
    const std::pair<int, const char*> films[] = {{1250, "the sickle takes"},    {1280, "the seeds find"},
                                                 {1290, "They share. Mostly."}, {1305, "they look proud"},
                                                 {1420, "Tap the workshop"},    {1450, "When you can bake bread"},
                                                 {1500, "leaves the ground"}};
    for (const auto& [step, text] : films)
    {
        SCOPED_TRACE(step);
        enterAt(step);
        player->waitToSee(text);
        player->wait(3);
        show("film" + std::to_string(step));
        tap("I see!");
        EXPECT_FALSE(player->sees(text));
        EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Taught, AFilmTakesNothingThatWasSweptUp)
{
    constexpr int aboutTheSickle = 1250, field = 39;
    enterAt(aboutTheSickle);
    player->waitToSee("I see!");
    tap("I see!");
    const auto fields = town()->GetProductUnitListByIndex(field);
    lookAt({fields[0]->pos_x, fields[0]->pos_z});
    player->wait(1);
    sweep(*player, {placeOf(*fields[0])});
    player->wait(0.5);
    sweep(*player, {placeOfTool(), placeOf(*fields[0]), placeOf(*fields[1])});
    player->waitToSee("the seeds find"); // in the middle of it
    EXPECT_EQ(fields[0]->pMtrlData[0].material_index, 0);
    player->waitToSee("I see!");
    tap("I see!");
    EXPECT_EQ(row(), 0);
    expectAgreement();
}

TEST_F(Taught, NobodyIsSentToABarnThatStandsAlready)
{
    constexpr int aboutTheSickle = 1250, cowBarn = 41;
    changeAccount([](Account& account) { // who has left while it was being built
        account.town.units[9000] = {.guid = 9000, .kind = cowBarn, .x = 20, .z = 45, .built = toText(utcNow() - 1s)};
        account.tutorial = {TutorialManager::UnderWay, aboutTheSickle, 1, 0};
    });
    enter();
    player->waitToSee("I see!");
    tap("I see!");
    player->wait(0.5);
    town()->FieldUnitByIndex(cowBarn)->CompleteBuilding(false);
    EXPECT_EQ(tutorial()->tutorialData.value, "MtrlReap");
    tutorial()->TutorialNextStep("MtrlReap");
    player->waitToSee("I see!");
    tap("I see!");
    EXPECT_EQ(row(), 0) << "no hammer hangs over it any more";
}

// The game may be killed before it has saved how far the tutorial has come.
TEST_F(Taught, WhoeverHasPlacedTheirBarnLearnsToHarvestWhileTheyWait)
{
    constexpr int aboutTheBarn = 1200, cowBarn = 41;
    changeAccount([](Account& account) {
        account.town.units[9000] = {.guid = 9000, .kind = cowBarn, .x = 20, .z = 45, .built = toText(utcNow() + 60s)};
        account.tutorial = {TutorialManager::UnderWay, aboutTheBarn, 1, 0};
    });
    enter();
    player->waitToSee("the sickle takes");
}

TEST_F(Taught, AHandShowsWhatTheCowsEat)
{
    static constexpr int cowBarn = 41, corn = 2;
    const auto isHandOnFood = [] {
        constexpr float handLength = 60; // from its middle to the finger's tip
        const Object& barn = FindOpenScreen<UIPanelProductV2>()->object();
        const auto hand = barn.child("TutorialFinger/fingerSprite");
        return hand && glm::distance(pixelOf(*hand), pixelOf(*barn.child("Store/baseItem"))) < handLength;
    };
    const auto learnToFeed = [&](int64_t food) {
        changeAccount([food](Account& account) {
            account.town.units[9000] = {.guid = 9000, .kind = cowBarn, .x = 20, .z = 45};
            account.materials[corn] = food;
            account.part<Lessons>() = {};
            account.tutorial = {TutorialManager::Over, 200, 1, 0};
        });
        enter();
        FieldInputManager::Instance()->OpenProducer(town()->FieldUnitByIndex(cowBarn));
        player->waitToSee("I see!");
        tap("I see!");
    };
    learnToFeed(0);
    player->wait(3);
    EXPECT_FALSE(isHandOnFood()) << "who follows it would have to buy some";
    learnToFeed(5);
    player->waitUntil(isHandOnFood, 5, "the hand on the corn");
    tutorial()->TutorialNextStep("MtrlProduct102");
    player->wait(1);
    EXPECT_FALSE(player->sees("I see!")) << "a film in the middle of the meal";
    player->pressBack();
    player->waitToSee("I see!");
}

TEST_F(Taught, TheTrollMakesHisEntranceAtLevelEleven)
{
    constexpr int aboutTheTroll = 160000;
    for (const int level : {11, 12}) // a level later it is too late for it
    {
        SCOPED_TRACE(level);
        changeAccount([level](Account& account) { account.level = level; });
        enter();
        enterAt(aboutTheTroll);
        EXPECT_EQ(tutorial()->TutorialState(), level == 11);
        if (level != 11)
            continue;
        player->waitToSee("look surprised");
        listen();
        player->waitToSee("did you bring salt?");
        show("troll");
        player->waitUntil([] { return row() == 0; }, 10, "the end of his entrance");
        player->wait(1);
        show("board");
        closeAll();
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

class EachLesson : public Led, public testing::WithParamInterface<std::pair<int, int>> // a window
{
protected:
    // Somebody who has the level for all that is taught, and has learnt nothing of it.
    EachLesson()
    {
        constexpr int bossLevel = 11;
        forget();
        server.teachNewPlayers(false);
        enter();
        changeAccount([](Account& account) {
            account.level = bossLevel;
            account.town.units[9000] = {.guid = 9000, .kind = fountain, .x = 19, .z = 41}; // where the barn shall stand
        });
        enter();
    }

    void work() override {}

    // As the town does when the player has left there.
    static void begin(int step)
    {
        const auto tutorial = TutorialManager::Instance();
        tutorial->tutorialState = false;
        tutorial->tutorialStep = step;
        tutorial->TutorialStart(false);
        if (tutorial->tutorialData.value == "ExitButton")
            tutorial->TutorialNextStep("ExitButton");
    }

    static bool isHeld()
    {
        return TutorialManager::Instance()->TutorialState() || UiManager::Instance()->ActivePanelCount() > 0;
    }
};

// The second round finds everything done: the fields are sown, the barn and the tree stand. Guides ask for nothing.
TEST_P(EachLesson, LetsEverybodyGo)
{
    player->resize(GetParam().first, GetParam().second);
    std::vector<int> steps;
    for (const s_Tutorial& each : tutorialAllData)
        if (each.sub_step == 1)
            steps.push_back(each.step);
    ASSERT_FALSE(steps.empty());
    for (const char* who : {"who hasn't done it", "who has"})
    {
        for (const int step : steps)
        {
            SCOPED_TRACE(who + (" at " + std::to_string(step)));
            begin(step);
            for (int quiet = 0, tries = 0; quiet < 3 && tries < 60; ++tries, isHeld() ? quiet = 0 : ++quiet)
            {
                if (isHeld())
                    goOn();
                player->wait(0.3);
            }
            ASSERT_FALSE(isHeld()) << TutorialManager::Instance()->tutorialData.index;
            tap("MenuOpen/Build");
            ASSERT_TRUE(IsOpen(e_UiPanel_Building)) << "the town doesn't listen";
            closeAll();
        }
        std::erase_if(steps, [](int step) { return TutorialStepRow(step)->value == "TutorialGuide"; });
    }
    const FieldUnitPtr barn = town()->FieldUnitByIndex(41), tree = town()->FieldUnitByIndex(635);
    ASSERT_TRUE(barn && tree);
    const vec3 trail = seasonEventUnitData.find(1).event_unit_position;
    EXPECT_GT(std::hypot(tree->pos_x - trail.x, tree->pos_z - trail.z), 3) << "the season's sign will hide it";
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

INSTANTIATE_TEST_SUITE_P(Window, EachLesson,
                         testing::Values(std::pair(1280, 800), std::pair(800, 1200), std::pair(1920, 1080)));

TEST_F(Taught, DevelopersBeginAndEndLessons)
{
    const auto panel = ToolInScene("TutorialPassCheat")->get<InputConvCheat>();
    panel->ShowInputUI();
    tutorial()->TutorialStartByIndex(11201);
    player->wait(0.5);
    EXPECT_TRUE(player->sees("11201"));
    panel->TutorialEvent();
    EXPECT_FALSE(tutorial()->tutorialState);
    panel->TutorialIndexPlus();
    panel->TutorialEvent();
    EXPECT_EQ(row(), 11202);
}

using TaughtOnABadDay = OnABadDay<Taught>;

TEST_P(TaughtOnABadDay, GoesOn)
{
    enterAt(100);
    const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
    spoil([&] {
        sweep(*player, {placeOf(*field)});
        player->wait(1);
        sweep(*player, {placeOfTool(), placeOf(*field)});
    });
    if (day.ending != BadDay::Popup) // whose button leads on in any lesson
        enter();
    const FieldUnitPtr sameField = town()->GetProductUnitListByIndex(39).front();
    EXPECT_EQ(row(), sameField->pMtrlData[0].material_index > 0 ? 10100 : 10200);
}

INSTANTIATE_TEST_SUITE_P(Asking, TaughtOnABadDay, badDaysOf("collectprodtaskfield"));

} // namespace
