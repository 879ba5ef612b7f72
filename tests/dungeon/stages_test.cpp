// What a stage shows as the records of its slot change, as time passes, and as it is touched.
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/stage/stage_object.h"
#include "tests/user/asked_server.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;
using enum e_StagePlay;
using Stage = s_UserDungeonStageData;

// Layouts name their components as text, so the class has to be made known before the fixture
// reads "StageObject".
const LayoutClasses stageObjectClass{classOf<StageObject>};

// Holds one stage on board 1 and notes each play that it announces. The tests act on it as the
// server, the clock and the player would.
class Stages : public PassingTime
{
protected:
    Stages()
    {
        dungeonBoardAllDataTable.loadText(
            R"([{"dungeonIndex": 1, "Dungeon_BoardStageData": [], "dungeonSlotText": []}])");
        dungeonStageAllDataTable.loadText(
            R"([[7, 1, 3, "", 3600, 100, "", 0, 0, 0, 3, 3, [600, 1300], 0, 5, 1, 1, 0]])");
        dungeonStageTypeAllDataTable.loadText(R"([{"stageTypeIndex": 3, "stageEffect": ["", "", "", "", "", ""],
            "heroRightWeaponPrefab": [], "heroLeftWeaponPrefab": [], "stageSubPrefabList": [],
            "stageCharPositionDataList": [], "stageMonsterPositionDataList": [], "stageSubCharPrefabList": []}])");
        const auto layout =
            parseLayout(R"({"StageObject": {}, "children": [{"name": "scene", "StageScene": {}, "children": [
            {"name": "heroGroup"}, {"name": "monsterGroup"}, {"name": "subModelGroup"}, {"name": "subCharGroup"},
            {"name": "subEffGroup"}]}]})",
                        "Stage");
        stage = instantiate(layout, nullptr)->get<StageObject>();
        stage->boardIndex = 1;
        // Set once the stage is built, so plays announced while it is built are not noted.
        stage->PlayChanged = [this](e_StagePlay play) { shown.push_back(play); };
    }

    // The record goes in first, then the manager takes it up, and the stage looks at it last. Each
    // call brings a fresh record, so times and types that are not given are back at their
    // defaults.
    void isNow(Stage next) // the server has told, or a time has come
    {
        next.stageIndex = 7;
        dungeons->AddUserDungeonStageData(1, next);
        dungeons->ServerUserDungeonDataCallBack();
        stage->StageUpdate();
    }
    // Puts the accident into the timer directly instead of waiting for its time; -1 stands for no
    // accident. The timer is that of slot 0, so both tests send a record through isNow() first.
    void isNeeded(bool help)
    {
        DGStageTimeScript& timer = *dungeons->GetStageTimeDataList(1, 0);
        timer.accidentPlay = help;
        timer.accidentIndex = help ? 1 : -1;
        stage->AccidentPlayUpdate(timer.accidentIndex);
    }

    AskedServer server;
    Ref<DungeonManager> dungeons = DungeonManager::Instance();
    Ref<StageObject> stage;
    std::vector<e_StagePlay> shown;
};

TEST_F(Stages, GoFromOnePlayToTheNext)
{
    // The result is known from the start, but with 600 seconds still to go the stage shows
    // Playing.
    const Stage away{.stageEndTime_DateTime = in(600), .stageType = Stage::Succeeded};
    // All cases run on one stage, so each begins where the last one ended and their order matters.
    // The list names the changes that a step sets off, not the state, so an empty one means that
    // nothing changed.
    const struct
    {
        const char* what;
        std::function<void()> happens;
        std::vector<e_StagePlay> expected;
    } cases[] = {
        {"an empty place", [&] { stage->StageUpdate(); }, {}},
        {"a stage to wait for", [&] { isNow({.stageDelayTime_DateTime = in(60)}); }, {Delay}},
        {"the wait is over", [&] { isNow({}); }, {Ready}},
        {"a touch on a ready stage", [&] { pass(1), stage->StageClick(); }, {}},
        {"heroes set out",
         [&] { dungeons->AddUserDungeonStageData(1, {.stageIndex = 7}), stage->StageStartMove(); },
         {None}},
        {"a touch while they walk in", [&] { stage->StageClick(); }, {}},
        {"they are on their way", [&] { isNow(away); }, {Playing}},
        {"something happens", [&] { isNeeded(true); }, {Accident}},
        {"nobody helps", [&] { isNeeded(false); }, {Playing}},
        {"the player helps", [&] { pass(1), isNeeded(true), stage->StageClick(); }, {Accident, Helped}},
        {"and a moment later", [&] { pass(2); }, {Playing}},
        {"they have won", [&] { isNow({.stageType = Stage::Succeeded}); }, {Succeeded}},
        {"the next stage", [&] { isNow({}); }, {Ready}},
        {"they have lost", [&] { isNow({.stageType = Stage::Failed}); }, {Failed}},
    };
    for (const auto& [what, happens, expected] : cases)
    {
        shown.clear();
        happens();
        EXPECT_EQ(shown, expected) << what;
    }
}

TEST_F(Stages, TakeATouchOnlyForWhatThePlayerSaw)
{
    // Counts all such requests so far, so a count that stays at 1 means that the last touch asked
    // for nothing.
    const auto asked = [&] {
        return std::ranges::count_if(server.asked(),
                                     [](const std::string& mode) { return mode.starts_with("stageeventreward"); });
    };
    isNow({.stageEndTime_DateTime = in(600), .stageType = Stage::Succeeded});
    isNeeded(true);
    stage->StageClick();
    EXPECT_EQ(asked(), 0) << "just after a refresh";
    // Time has to pass after a refresh before a touch counts. The two touches that follow make one
    // request between them.
    pass(1);
    stage->StageClick();
    stage->StageClick();
    EXPECT_EQ(asked(), 1);
    stage->ServerAccidentCallBack({}); // nobody needed help any more
    isNeeded(true);
    stage->StageClick();
    EXPECT_EQ(asked(), 1) << "after an empty answer";
}

} // namespace
