/*
 * Drives the tutorial through small hand-made tables and checks which row it stands on afterwards.
 * A test puts units into the town and gives its rows to begin(), which loads them as JSON and
 * starts the tutorial. Then it asks TutorialPassByValue whether an action may happen, or tells
 * TutorialNextStep that one did, and reads the outcome from row(). The managers behind Instance()
 * are shared by the cases of a test, so a unit, flag or lock set for one case is still there for
 * the next unless the test takes it back.
 */
#include <sstream>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "tests/ui/screens.h"
#include "tests/user/asked_server.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

// A row without what doesn't matter here.
struct Row
{
    // With these defaults a row wants its action once, jumps nowhere and doesn't end the tutorial,
    // so a case writes only the columns it is about. Designated initializers have to follow this
    // order of declaration; moving a field breaks the tables below.
    int index = 0, step = 1, sub_step = 1, kind = 0;
    std::string value;
    int amount = 1, finger_type = 0, finger_position_index = 0, jumpto = 0, tutorial_end = 0, halffree = 0,
        time_jumpto = 0;

    // Lets a list of rows turn into a JSON table with one array per row. The arrays carry no
    // column names, so a value is known by its place alone, and a new field has to go exactly
    // where its column belongs.
    operator Json() const
    {
        // A pair of zeros for the three columns that hold a list instead of a single value.
        const auto none = Json::array({0, 0});
        return {index, step, sub_step, kind,         value,       amount,      0,
                "0",   "0",  "0",      none,         finger_type, 0,           finger_position_index,
                none,  0,    jumpto,   tutorial_end, halffree,    time_jumpto, 0,
                none,  0,    "",       "",           0,           ""};
    }
};

class TutorialSteps : public Screens
{
protected:
    // Kinds of units, as unit_index and finger_position_index hold them. It is a plain enum so
    // that a member turns into an int without a cast. Actions spell the same number as text: "39"
    // is a tap on a Field.
    enum Unit
    {
        Field = 39,
        Barn = 41,
        Bakery = 13,
        House = 20,
        Lost = 99, // doesn't stand
    };

    TutorialSteps()
    {
        // The clock is set before a test makes anything, because make() counts its finishing times
        // from the same instant.
        GameTimeManager::Instance()->g_ServerTime = now;
        StateManager::Instance()->curRunFieldState = RUN_MY_FIELD;
    }
    // Takes the reports that a test has caused and drops them, so that they don't turn up for
    // whoever takes reports next.
    ~TutorialSteps() { engine::takeReports(); }

    // Starts at the step of the first row, so the list must not be empty. Row indexes and steps
    // are separate numbers: the start looks for a step, while jumps and row() speak of indexes.
    void begin(const std::vector<Row>& rows)
    {
        // A start leaves a running row alone unless it is half-free, so what the case before has
        // left running must be reset before the new table can begin.
        tutorial->TutorialInit();
        tutorialAllData.loadText(Json(rows).dump());
        tutorial->tutorialStep = rows.front().step;
        tutorial->TutorialStart(false);
        // While touches are locked even the right action is refused, so a case has to begin
        // without the lock.
        screens->SetUITouchLockState(false);
    }

    // Puts a unit straight into the town's list, with no placing and no server. The guid is a
    // running number written as text, which tells two units of one kind apart. The list shares the
    // unit with the caller, who can still change its state afterwards. Units pile up until a test
    // clears the list.
    FieldUnitPtr build(int kind, FIELD_UNIT_TYPE type, int x = 0, int z = 0)
    {
        const auto unit = std::make_shared<FieldUnit>();
        unit->guid = std::to_string(++guid);
        unit->unit_index = kind;
        unit->unit_type = type;
        unit->pos_x = x;
        unit->pos_z = z;
        FieldUnitManager::Instance()->_fieldUnitList.push_back(unit);
        return unit;
    }

    // Fills one slot with a material that is finished secondsLeft after `now`: 0 makes it ripe at
    // once, 60 leaves it growing for a minute. Material 0 leaves the slot empty, whatever the
    // time. The slot isn't checked against the size of pMtrlData.
    void make(FieldUnit& unit, int slot, int material, double secondsLeft) const
    {
        unit.pMtrlData[size_t(slot)].material_index = material;
        unit.pMtrlData[size_t(slot)].MtrlCompletTime = now + Duration(std::chrono::duration<double>(secondsLeft));
    }

    // Gives 0 when no tutorial runs. That can't be mistaken for a row, as the tables that are read
    // this way number theirs from 1 or higher.
    int row() const { return tutorial->tutorialState ? tutorial->tutorialData.index : 0; }

    // A fixed instant, so that what is ripe doesn't depend on the day the tests run.
    const Instant now = readInstant("20260601120000", "yyyyMMddHHmmss");
    int guid = 0;
    const Ref<TutorialManager> tutorial = TutorialManager::Instance();
};

TEST_F(TutorialSteps, ARowLetsThroughWhatItAsksForAndNothingElse)
{
    // Two fields of one kind that differ in both respects the rows ask about: one is ripe and
    // stands at 3,5, the other is empty and stands at 4,5.
    const auto ripe = build(Field, FIELD_FACTORY_V0, 3, 5), bare = build(Field, FIELD_FACTORY_V0, 4, 5);
    make(*ripe, 0, 1, 0);
    const auto built = build(House, FIELD_HOUSE), site = build(House, FIELD_HOUSE);
    // Apart from their guids the two houses differ in nothing but this icon. It is what makes a
    // row of kind 4 accept the first and refuse the second.
    built->BuildOKIcon = world().create("Built");

    // The unit is the one that was tapped; an empty pointer means that the caller doesn't know it,
    // and then the kind is enough. "39,3,0,5" is kind 39 with pos_x 3 and pos_z 5, so the ripe
    // field at 3,5 passes and the one at 4,5 doesn't. Under kind 12 the place alone won't do:
    // "39,4,0,5" names the bare field and still refuses it. A harvest row accepts two actions, the
    // harvest itself and a tap on a ripe unit of the kind in finger_position_index.
    const struct
    {
        const char* name;
        Row row;
        std::string action;
        FieldUnitPtr unit;
        bool passes;
    } cases[] = {
        {"its action", {.value = "Build"}, "Build", {}, true},
        {"another one", {.value = "Build"}, "PostIconClick", {}, false},
        {"a part of it", {.value = "Build"}, "Buil", {}, false},
        {"any, in a half-free row", {.value = "Build", .halffree = 1}, "PostIconClick", {}, true},
        {"a ripe field", {.value = "MtrlReap1", .finger_position_index = Field}, "39", ripe, true},
        {"a bare field", {.value = "MtrlReap1", .finger_position_index = Field}, "39", bare, false},
        {"another ripe thing", {.value = "MtrlReap1", .finger_position_index = Barn}, "39", ripe, false},
        {"its harvest", {.value = "MtrlReap1", .finger_position_index = Field}, "MtrlReap1", {}, true},
        {"another harvest", {.value = "MtrlReap1", .finger_position_index = Field}, "MtrlReap2", {}, false},
        {"the one that stands there", {.value = "39,3,0,5"}, "39", ripe, true},
        {"one that stands elsewhere", {.value = "39,3,0,5"}, "39", bare, false},
        {"its kind, when nobody knows which", {.value = "39,3,0,5"}, "39", {}, true},
        {"another kind", {.value = "39,3,0,5"}, "20", {}, false},
        {"ripe and there", {.kind = 12, .value = "39,3,0,5"}, "39", ripe, true},
        {"there, but bare", {.kind = 12, .value = "39,4,0,5"}, "39", bare, false},
        {"a tile of another map", {.value = "2,3", .finger_type = 21}, "2,3", {}, true},
        {"a unit to be moved", {.value = "ActiveReposition", .finger_position_index = House}, "20", site, true},
        {"another one to be moved", {.value = "ActiveReposition", .finger_position_index = Barn}, "20", site, false},
        {"a finished house", {.kind = 4, .value = "20"}, "20", built, true},
        {"a house under construction", {.kind = 4, .value = "20"}, "20", site, false},
    };
    // Copied instead of bound by reference, because the array is const and the row gets its index
    // here.
    for (auto [name, row, action, unit, passes] : cases)
    {
        row.index = 100;
        begin({row});
        EXPECT_EQ(tutorial->TutorialPassByValue(action, unit.get()), passes) << name;
    }

    // Row and action match in both checks, so a refusal can come only from the flag that is set.
    // The first flag is lowered before the lock is tried, or the second check would prove nothing.
    begin({{.index = 100, .value = "Build"}});
    ProductManager::Instance()->fieldProductCollectDataSendChk = true;
    EXPECT_FALSE(tutorial->TutorialPassByValue("Build")) << "the server has yet to hear of the harvest";
    ProductManager::Instance()->fieldProductCollectDataSendChk = false;
    screens->SetUITouchLockState(true);
    EXPECT_FALSE(tutorial->TutorialPassByValue("Build")) << "a screen is opening";
    screens->SetUITouchLockState(false);
    // Once the tutorial is over it holds nothing back: the action that passes now is one that a
    // "Build" row refuses.
    tutorial->TutorialExit();
    EXPECT_TRUE(tutorial->TutorialPassByValue("PostIconClick"));
}

// From row 10, with one action.
TEST_F(TutorialSteps, AnActionLeadsToTheNextRow)
{
    // Both fields are of kind 39, so only their place can decide whether "39,3,0,5" moves on.
    const auto field = build(Field, FIELD_FACTORY_V0, 3, 5), elsewhere = build(Field, FIELD_FACTORY_V0, 4, 5);
    // The second oven has a kind of its own, 14, because a row finds its unit by kind. Its slot 1
    // is busy for another minute, which leads to row 50 instead of the time jump to 40.
    const auto idle = build(Bakery, FIELD_FACTORY_V2), busy = build(14, FIELD_FACTORY_V2);
    make(*busy, 1, 5, 60);
    build(Barn, FIELD_FACTORY_V1)->pro_state = PRODUCT_STATE_START;
    const auto queue = build(42, FIELD_FACTORY_V3);
    // Finished at `now`, which already counts as done and lets the time jump happen.
    make(*queue, 0, 5, 0);

    // Row 10 is where a case starts, so 10 means that the action was not accepted, 11 is the
    // following row and 0 the end. A jump to an index that no row has, 77, falls back to 11. With
    // time_jumpto the unit of the kind in finger_position_index decides: work that has ended leads
    // to 40, a barn under way to 11. If no such unit stands, the row goes on to 11, and even a
    // jumpto of 30 is passed over. "MtrlReap" takes "MtrlReap305" by its beginning in a half-free
    // row, but "MtrlReap3" in an ordinary row doesn't.
    const struct
    {
        const char* name;
        Row row;
        std::string action;
        FieldUnitPtr unit;
        int leadsTo;
    } cases[] = {
        {"its action", {.value = "Build"}, "Build", {}, 11},
        {"another one", {.value = "Build"}, "ExitButton", {}, 10},
        {"a jump", {.value = "Build", .jumpto = 30}, "Build", {}, 30},
        {"a jump to nowhere", {.value = "Build", .jumpto = 77}, "Build", {}, 11},
        {"the end", {.value = "Build", .tutorial_end = 1}, "Build", {}, 0},
        {"not yet the end", {.value = "Build", .tutorial_end = 1}, "ExitButton", {}, 10},
        {"any harvest", {.value = "MtrlReap", .halffree = 1}, "MtrlReap305", {}, 11},
        {"any harvest at the end", {.value = "MtrlReap", .tutorial_end = 1, .halffree = 1}, "MtrlReap305", {}, 0},
        {"no harvest", {.value = "MtrlReap", .halffree = 1}, "MtrlProduct305", {}, 10},
        {"this harvest", {.value = "MtrlReap3"}, "MtrlReap305", {}, 10},
        {"the field that stands there", {.value = "39,3,0,5"}, "39", field, 11},
        {"the same, with a jump", {.value = "39,3,0,5", .jumpto = 30}, "39", field, 30},
        {"a field elsewhere", {.value = "39,3,0,5"}, "39", elsewhere, 10},
        {"a field, when nobody knows which", {.value = "39,3,0,5"}, "39", {}, 11},
        {"work that has ended", {.value = "A", .finger_position_index = Field, .time_jumpto = 40}, "A", {}, 40},
        {"work under way", {.value = "A", .finger_position_index = Barn, .time_jumpto = 40}, "A", {}, 11},
        {"work that nobody does", {.value = "A", .finger_position_index = Lost, .time_jumpto = 40}, "A", {}, 11},
        {"the same, with a jump",
         {.value = "A", .finger_position_index = Lost, .jumpto = 30, .time_jumpto = 40},
         "A",
         {},
         11},
        {"an oven at rest", {.value = "A", .finger_position_index = Bakery, .time_jumpto = 40}, "A", {}, 40},
        {"an oven at work", {.value = "A", .finger_position_index = 14, .time_jumpto = 40}, "A", {}, 50},
        {"a queue with something done", {.value = "A", .finger_position_index = 42, .time_jumpto = 40}, "A", {}, 40},
    };
    for (auto [name, row, action, unit, leadsTo] : cases)
    {
        row.index = 10;
        // Row 11 belongs to the same step as row 10 and is its second part; the others begin steps
        // of their own, so arriving there can't be put down to simply going on.
        begin({row,
               {.index = 11, .sub_step = 2, .value = "next"},
               {.index = 30, .step = 2, .value = "jump"},
               {.index = 40, .step = 3, .value = "time"},
               {.index = 50, .step = 4, .value = "V2SlotClick2"}});
        tutorial->TutorialNextStep(action, unit.get());
        // The loop's own variable hides the method of the same name, hence the explicit this.
        EXPECT_EQ(this->row(), leadsTo) << name;
    }
}

// Going back counts as an action of the open screen, and the tutorial may refuse it. Mastery stays
// open while "Build" is asked for, but closes and moves on to row 11 when "ExitButton" is.
// BuildLevelUp reports "BuildLevelUpOk" instead, so asking for "ExitButton" holds it. PopupMerge
// closes without moving the tutorial.
TEST_F(TutorialSteps, ItHoldsThePlayerWhereItSaysSo)
{
    AskedServer server; // is told of each step
    enum
    {
        Held = 10,
        Next = 11,
    };
    const struct
    {
        e_UiPanel screen;
        const char* asked; // by the tutorial
        bool closes;
        int then;
    } cases[] = {
        {e_UiPanel_Mastery, "Build", false, Held},           {e_UiPanel_Mastery, "ExitButton", true, Next},
        {e_UiPanel_BuildLevelUp, "ExitButton", false, Held}, {e_UiPanel_BuildLevelUp, "BuildLevelUpOk", true, Next},
        {e_UiPanel_PopupMerge, "ExitButton", true, Held},
    };
    for (const auto& [screen, asked, closes, then] : cases)
    {
        SCOPED_TRACE(UiManager::GetUIPanelName(screen) + " while the tutorial asks for " + asked);
        begin({{.index = Held, .value = asked}, {.index = Next, .value = "Harvest"}});
        open(screen);
        player.pressBack();
        player.wait(0.5); // it shrinks away
        EXPECT_EQ(isOpen(screen), !closes);
        EXPECT_EQ(row(), then);
        // A screen that was held is still open here and would be in the way of the next case.
        screens->HideAllActiveUiObject();
    }
}

TEST_F(TutorialSteps, AJumpWaitsUntilItsActionWasDoneOftenEnough)
{
    begin({{.index = 10, .value = "MtrlReap1", .amount = 3, .jumpto = 30}, {.index = 30, .step = 2, .value = "x"}});
    // The amount of 3 is used up over separate calls: the first two leave the row at 10, and the
    // third makes the jump to 30.
    for (const int expected : {10, 10, 30})
    {
        tutorial->TutorialNextStep("MtrlReap1");
        EXPECT_EQ(row(), expected);
    }
}

// The last number of the value is -1 and no unit comes with the tap, so the kind alone decides.
// Dragging is locked as row 10 is left and stays so during row 11. The next action lifts the lock
// even though "anything" isn't the "x" that row 11 asks for.
TEST_F(TutorialSteps, TheTownStandsStillForATapOnOneOfAKind)
{
    begin({{.index = 10, .value = "39,3,0,-1"}, {.index = 11, .sub_step = 2, .value = "x"}});
    tutorial->TutorialNextStep("39");
    EXPECT_EQ(row(), 11);
    EXPECT_TRUE(StateManager::Instance()->activeForceMoveLockDrag);
    tutorial->TutorialNextStep("anything");
    EXPECT_FALSE(StateManager::Instance()->activeForceMoveLockDrag);
}

// The row has no tutorial_end; running out of rows is enough to end the tutorial.
TEST_F(TutorialSteps, TheLastRowEndsIt)
{
    begin({{.index = 10, .value = "Build"}});
    tutorial->TutorialNextStep("Build");
    EXPECT_FALSE(tutorial->tutorialState);
    EXPECT_EQ(tutorial->tutorialRunState, TutorialManager::Over);
}

TEST_F(TutorialSteps, TheServerKeepsTheStep)
{
    AskedServer server;
    using Requests = std::vector<std::string>;
    const std::string user = std::to_string(UserDataManager::Instance()->UserGuid());
    // Writes the one request that is expected for a saved step. Field 0 is "1" while the tutorial
    // runs and "2" after it was left, field 1 is the step; the other two are the same throughout
    // this test.
    const auto saved = [&](const std::string& state, const std::string& step) {
        return Requests{R"(settutorial [")" + user + R"(",[["0",")" + state + R"("],["1",")" + step +
                        R"("],["2","1"],["3","0"]]])"};
    };
    begin({{.index = 10, .step = 7, .value = "Build"}, {.index = 20, .step = 8, .value = "x"}});
    // Asking also empties the list, so each later check sees just what was sent since the one
    // before.
    EXPECT_EQ(server.asked(), saved("1", "7"));
    player.wait(0.1);
    // Two entries hold 8, the step at which the tutorial will be left, and one holds 5. Leaving it
    // zeroes both eights and keeps the five.
    tutorial->tutorialActiveEndStep = {8, 0, 8, 5};
    // While this flag is up the new step is held back, not dropped: step 8 goes out after the flag
    // falls, with no further action.
    ProductManager::Instance()->fieldProductSeedDataSendChk = true;
    tutorial->TutorialNextStep("Build");
    player.wait(0.1);
    EXPECT_EQ(server.asked(), Requests{}) << "what was sown on the way comes first";
    ProductManager::Instance()->fieldProductSeedDataSendChk = false;
    player.wait(0.1);
    EXPECT_EQ(server.asked(), saved("1", "8"));
    player.wait(0.1);
    tutorial->TutorialExit();
    EXPECT_EQ(server.asked(), saved("2", "8"));
    EXPECT_EQ(tutorial->tutorialActiveEndStep, (std::array<int, 20>{0, 0, 0, 5})) << "it isn't taught again";
}

TEST_F(TutorialSteps, ALevelBringsItsOwnTutorial)
{
    const auto user = UserDataManager::Instance();
    tutorial->TutorialInit();
    tutorialAllData.loadText(Json(std::vector<Row>{{.index = 10, .step = 5, .value = "Build"}}).dump());
    // Filled once ahead of the loop and not again inside it, so a later level finds what the
    // earlier ones have left. By the end both entries are zero.
    tutorial->tutorialActiveEndStep[7] = tutorial->tutorialActiveEndStep[15] = 5;
    for (const auto& [level, begins] : {std::pair(9, false), {4, true}, {24, false}})
    {
        user->UserLevel() = level;
        // Level 24 goes through the other check, which uses up an entry without leaving a tutorial
        // running.
        level == 24 ? tutorial->TutorialLevelUpStepChk() : tutorial->TutorialLevelUpChk();
        EXPECT_EQ(tutorial->tutorialState, begins) << level;
        // Stops what level 4 has begun; otherwise level 24 would be judged while that tutorial
        // still runs.
        tutorial->TutorialInit();
    }
    EXPECT_EQ(tutorial->tutorialActiveEndStep, (std::array<int, 20>{}));
}

// Steps that do one more of the same are numbered in hundreds.
TEST_F(TutorialSteps, WhatTheTownHasDoneIsLeftOut)
{
    auto& units = FieldUnitManager::Instance()->_fieldUnitList;
    // Starts at the first of four rows that differ only in index, 1 to 4, and step, 100 to 400,
    // and returns the row where the start came to rest. Whatever the town has done already skips
    // one row, so a bakery that stands turns 1 into 2.
    const auto begins = [&](int kind, const char* value, int unit) {
        std::vector<Row> rows;
        for (int step = 1; step <= 4; ++step)
            rows.push_back(
                {.index = step, .step = step * 100, .kind = kind, .value = value, .finger_position_index = unit});
        begin(rows);
        return row();
    };
    EXPECT_EQ(begins(s_Tutorial::Build, "BuildOk", Bakery), 1) << "nothing was built";
    const auto bakery = build(Bakery, FIELD_FACTORY_V3);
    // A building counts once its state is PRODUCT_STATE_NONE. A site, and one that still waits for
    // the touch that completes it, leave the start at row 1.
    for (const auto& [state, first] :
         {std::pair(BUILDING_STATE_START, 1), {BUILDING_STATE_COMPLET_TOUCH, 1}, {PRODUCT_STATE_NONE, 2}})
    {
        bakery->pro_state = state;
        EXPECT_EQ(begins(s_Tutorial::Build, "BuildOk", Bakery), first) << state;
    }
    // Sowing and harvesting count in opposite directions over the same three fields. With two
    // sown, two sowings are done and the start is row 3; one field is empty, so one harvest is
    // done and the start is row 2.
    for (int fields = 0; fields < 3; ++fields)
    {
        // Fields of the round before would be counted too, so the list is emptied first.
        units.clear();
        for (int field = 0; field < 3; ++field)
            make(*build(Field, FIELD_FACTORY_V0, field), 0, field < fields ? 1 : 0, 60);
        EXPECT_EQ(begins(s_Tutorial::Sow, "MtrlProduct1", Field), fields + 1) << fields << " were sown";
        EXPECT_EQ(begins(s_Tutorial::Harvest, "MtrlReap1", Field), 4 - fields) << fields << " are left";
    }
    const auto castle = build(House, FIELD_CASTLE);
    for (const int level : {1, 2})
    {
        // Level 1 is a castle without an upgrade and starts at row 1; level 2 has one behind it
        // and starts at row 2.
        castle->level = level;
        EXPECT_EQ(begins(s_Tutorial::CastleLevel, "CastleUpgrade", 0), level);
    }
}

TEST_F(TutorialSteps, AStartReplacesOnlyAHalfFreeRow)
{
    for (const int halffree : {0, 1})
    {
        begin({{.index = 10, .value = "a", .halffree = halffree}, {.index = 20, .step = 2, .value = "b"}});
        // Asks for another step while row 10 runs. A half-free row gives way to row 20, an
        // ordinary one stays.
        tutorial->tutorialStep = 2;
        tutorial->TutorialStart(false);
        EXPECT_EQ(row(), halffree ? 20 : 10);
        tutorial->TutorialExit();
    }
    begin({{.index = 10, .value = "a", .halffree = 1}});
    // With no row to go to, even a half-free row is kept, so a bad step doesn't end what runs.
    tutorial->tutorialStep = 77; // nobody has written it
    tutorial->TutorialStart(false);
    EXPECT_EQ(row(), 10);
}

// Row 2 wants a barn, and the barn may stand already when the tutorial gets there. Then the row is
// passed over as if it were done: on to row 3, to row 4 if it jumps there, or to the end, 0, if it
// is marked as the last. A site keeps the row, and so does a row that names no building.
TEST_F(TutorialSteps, NobodyIsSentToABuildingThatIsRaisedAlready)
{
    const auto barn = build(Barn, FIELD_FACTORY_V1);
    const struct
    {
        const char* name;
        PRODUCT_STATE state;
        int building, ends, jumpto, next;
    } cases[] = {
        {"a site", BUILDING_STATE_START, Barn, 1, 0, 2},
        {"raised", PRODUCT_STATE_NONE, Barn, 0, 0, 3},
        {"raised, and it leads elsewhere", PRODUCT_STATE_NONE, Barn, 0, 4, 4},
        {"raised, and nothing belongs to it any more", PRODUCT_STATE_NONE, Barn, 1, 0, 0},
        {"any building", PRODUCT_STATE_NONE, 0, 0, 0, 2},
    };
    for (const auto& [name, state, building, ends, jumpto, next] : cases)
    {
        SCOPED_TRACE(name);
        barn->pro_state = state;
        // Row 1 is there to be left by an action, so that row 2 is reached on the way and not by a
        // start.
        begin({{.index = 1, .value = "MtrlReap1"},
               {.index = 2,
                .step = 2,
                .kind = s_Tutorial::Build,
                .value = "BuildOk",
                .finger_position_index = building,
                .jumpto = jumpto,
                .tutorial_end = ends},
               {.index = 3, .step = 3, .value = "Build"},
               {.index = 4, .step = 4, .value = "Build"}});
        tutorial->TutorialNextStep("MtrlReap1");
        EXPECT_EQ(row(), next);
    }

    const auto units = FieldUnitManager::Instance();
    units->_fieldUnitList.clear();
    // The barn is still in its raised state, left from the last case, but it now waits in the
    // ready list. A unit there doesn't count as standing, so row 2 must not be passed over.
    units->_fieldUnitList_ready.push_back(barn);
    begin({{.index = 1, .value = "CloseEditUIOK"},
           {.index = 2, .kind = s_Tutorial::Build, .value = "BuildOk", .finger_position_index = Barn}});
    tutorial->TutorialNextStep("CloseEditUIOK");
    EXPECT_EQ(row(), 2) << "the server has yet to name what was placed";
    units->_fieldUnitList_ready.clear();
}

// These words stand beside buttons. A tutorial that names one would wait for ever once the button had lost it.
TEST_F(TutorialSteps, CanWaitForTheseButtons)
{
    // Neighbouring literals join into one string, so every line but the last needs its closing
    // blank; without it two words would melt into one.
    std::istringstream words(
        "AnimalBuild BattlePassClick BuildUpgadeStartButton ClearSelReinforceItemSlot ClickHeroManage "
        "ClickStartPowerUpButton ClickWeaponChange CtntStart CustomBtnClick CustomBuyBtn DungeonStageCombat "
        "FbPhotoLoad HeroSlotBuy ItemInfoBtnClick MarketItemBuyButtonClick MarketMyShopManagement "
        "MiniGameStart More MtrlSearchClick MyPhotoDel NpcEmployPanelClick OpenHeroList OtherMtrlSearch "
        "PostIconClick ProfileMenu ProfileMenuLoad RenewHeroSlot ShopBtnClick TodayMissionClick "
        "TowerGameContinue TowerGamePlayEnd TowerGameRank TowerGameReward TowerGameRotate TowerGameStart "
        "WeaponSlotBuy WhaleShopMtrlDelivery WhaleShopMtrlDeliveryPopOk");
    std::vector<Row> rows;
    for (std::string word; words >> word;)
        rows.push_back({.index = int(rows.size()) + 1, .value = word});
    // Drops older reports, so that the check below sees just those of this table. Loading is
    // enough to get a report about a word, and the tutorial needn't start.
    takeReports();
    tutorialAllData.loadText(Json(rows).dump());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
