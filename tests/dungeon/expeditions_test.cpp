/*
 * Checks what becomes of heroes who were sent out: the accidents on their way, the rank their
 * power earns and the notice their board shows. The tests store stage records in DungeonManager,
 * which the timer and the notices go by. Time is moved by hand through the game's clock.
 */
#include "data/game_data_manager.h"
#include "dungeon/dg_stage_time_script.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/stage_rules.h"
#include "events/places/event_object_tables.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;
using Stage = s_UserDungeonStageData;

class Expeditions : public PassingTime
{
protected:
    Expeditions()
    {
        eventObjAllData.loadText(R"([{"event_index": 2, "event_type": 3}, {"event_index": 96, "event_type": 4}])");
        dungeonBoardAllDataTable.loadText(R"([
            {"dungeonIndex": 1, "eventObjectIndex": 2, "Dungeon_BoardStageData": [], "dungeonSlotText": []},
            {"dungeonIndex": 2, "eventObjectIndex": 96, "Dungeon_BoardStageData": [], "dungeonSlotText": []}])");
        dungeonStageAllDataTable.loadText(
            R"([[7, 1, 0, "", 3600, 100, "", 0, 0, 0, 3, 3, [600, 1300], 0, 5, 1, 1, 0]])");
    }

    Ref<DungeonManager> dungeons = DungeonManager::Instance();
};

TEST_F(Expeditions, MeetTheAccidentsThatTheyAreNotTooQuickFor)
{
    using Marks = std::vector<int>; // seconds left when one began or was over
    // An accident begins once less than 3600 - 600 = 3000 seconds are left and is over below 3600
    // - 2 * 600 = 2400; for 1300 the limits are 2300 and 1000. A way of 2700 starts past the first
    // limit, so that accident is left out, and 1800 is past both.
    const struct
    {
        int way;
        Marks expected;
    } cases[] = {{3600, {2999, 2399, 2299, 999}}, {2700, {2299, 999}}, {1800, {}}};
    for (const auto& [way, expected] : cases)
    {
        dungeons->AddUserDungeonStageData(1, {.stageIndex = 7, .stageEndTime_DateTime = in(way), .stageType = 1});
        DGStageTimeScript timer(1, 0);
        Marks marks;
        for (int left = way; left > 0; --left)
        {
            const bool hadAccident = timer.accidentPlay;
            timer.DGStagePlayTimeUpdate();
            if (timer.accidentPlay != hadAccident)
                marks.push_back(left);
            GameTimeManager::Instance()->g_ServerTime += 1s;
        }
        EXPECT_EQ(marks, expected) << way;
    }
}

TEST_F(Expeditions, ReachARank)
{
    // The rank is the number of steps reached: 1499 of 1000 lies below 1.5 and stays at 1.
    GameDataManager::Instance()->rewardStepPercent = {1.f, 1.5f};
    const std::pair<int, int> cases[] = {{999, 0}, {1000, 1}, {1499, 1}, {1500, 2}};
    for (const auto& [power, rank] : cases)
        EXPECT_EQ(dungeons->GetRewardRateIndex(power, 1000), rank) << power;
    EXPECT_TRUE(IsFarTooWeak(249, 1000));
    EXPECT_FALSE(IsFarTooWeak(250, 1000));
}

TEST_F(Expeditions, TellWhatWaitsOnABoard)
{
    using enum e_DgNotice;
    // An expedition that is away already has its result, but the end time 60 seconds ahead keeps
    // it from counting as won.
    const Stage empty{}, ready{.stageIndex = 7}, failed{.stageIndex = 7, .stageType = Stage::Failed},
        won{.stageIndex = 7, .stageType = Stage::Succeeded},
        away{.stageIndex = 7, .stageEndTime_DateTime = in(60), .stageType = Stage::Succeeded},
        delayed{.stageIndex = 7, .stageDelayTime_DateTime = in(60)};
    // Board 2 tells of a running stage first, board 1 of one that can be entered: away and ready
    // together give Running there and Enter here.
    const struct
    {
        std::vector<Stage> stages;
        e_DgNotice usual, climbed;
    } cases[] = {{{empty, delayed}, None, None}, {{away, ready}, Enter, Running}, {{ready, won}, Reward, Reward},
                 {{failed}, Enter, Enter},       {{away}, None, Running},         {{}, None, None}};
    for (size_t i = 0; i < std::size(cases); ++i)
    {
        dungeons->UserDungeonDataClear(false);
        for (const int board : {1, 2})
            for (int slot = 0; Stage stage : cases[i].stages)
            {
                stage.slotIndex = slot++;
                dungeons->AddUserDungeonStageData(board, stage);
            }
        EXPECT_EQ(dungeons->NoticeOf(1), cases[i].usual) << i;
        EXPECT_EQ(dungeons->NoticeOf(2), cases[i].climbed) << i;
    }
}

} // namespace
