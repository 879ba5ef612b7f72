#include <gtest/gtest.h>

#include "events/season/season_event_tables.h"

#include "core/game_time_manager.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "events/places/event_object_tables.h"

namespace
{

using namespace quillhaven;

class SeasonEventTables : public testing::Test
{
protected:
    // A row of so many cells, of which these matter.
    static std::string row(size_t cells, const std::map<int, Json>& told, const Json& other)
    {
        Json row = Json::array_t(cells, other);
        for (const auto& [cell, value] : told)
            row[cell] = value;
        return Json({row}).dump();
    }

    Runtime game{{}};
};

TEST_F(SeasonEventTables, ListsSideBySideMakeEntries)
{
    const auto read = [&](const Json& materials) {
        return seasonEventData.loadText(row(14,
                                            {{1, "240101000000"},
                                             {2, "0"},
                                             {6, {31, 32}},
                                             {7, {10, 11}},
                                             {8, materials},
                                             {9, {{1, 0, 500}}},
                                             {11, {{1, {1, 0, 9}, {2, 0, 3}}, {4}}},
                                             {13, Json::array()}},
                                            0));
    };
    ASSERT_TRUE(read({951, 952}));
    const s_SeasonEventData event = seasonEventData.first();
    EXPECT_EQ(event.dungeonMtrlData, (std::map<int, int>{{1, 31}, {2, 32}}));
    EXPECT_EQ(event.productData.at(2).bulding_index, 11);
    EXPECT_EQ(event.productData.at(2).mtrl_index, 952);
    EXPECT_EQ(event.rewardData.at(1).Reward_amount, 500);
    EXPECT_EQ(event.GetRankRewardList(3).size(), 2u);
    EXPECT_EQ(event.GetRankRewardList(4).size(), 0u);

    EXPECT_FALSE(read({951}));
    EXPECT_NE(takeReports().at(0).find("row 1, mtrl_index, item 2"), std::string::npos);
}

TEST_F(SeasonEventTables, PicturesComeFromSeveralCells)
{
    const Json none = Json::array();
    ASSERT_TRUE(eventUIData.loadText(row(33,
                                         {{0, 1},
                                          {4, {{"a", "b"}, {"c"}}},
                                          {5, {{{1, 2}, {3, 4}}, {{5, 6}}}},
                                          {6, {"gold"}},
                                          {7, {{7, 8}}},
                                          {12, "x"},
                                          {13, "y"},
                                          {14, "z"},
                                          {15, none},
                                          {16, none},
                                          {17, {{"tip"}, {"tip_back"}}},
                                          {19, none},
                                          {20, {{"end1", {1, 1}}, none, {"end3", {3, 3}}}},
                                          {21, none},
                                          {23, {"first", "second"}},
                                          {24, none},
                                          {25, {{9, 9}}},
                                          {26, none},
                                          {27, {"desc", "back", "effect", 7, "popup"}}},
                                         "")));
    const s_SeasonEvent_UIInfo& look = eventUIData.find(1);
    EXPECT_EQ(look.stepInfo.at(1)[1].imageName, "b");
    EXPECT_EQ(look.stepInfo.at(1)[1].position, vec3(3, 4, 0));
    EXPECT_EQ(look.stepInfo.at(2)[0].imageName, "c");
    EXPECT_EQ(look.rewardInfo.at(1).tooltipTexture, "tip_back");
    EXPECT_EQ(look.rewardInfo.at(1).position, vec3(7, 8, 0));
    EXPECT_EQ(look.helpTextList, (std::vector<std::string>{"x", "y", "z"}));
    EXPECT_EQ(look.stepEndInfo.size(), 2u);
    EXPECT_EQ(look.stepEndInfo.at(3).imageName, "end3");
    EXPECT_EQ(look.mentData.at(2), "second");
    EXPECT_EQ(look.startConvNum, 7);
    EXPECT_EQ(look.mtrlPopupDesc, "popup");
}

TEST_F(SeasonEventTables, TheCalendarHasWhatIsToCome)
{
    GameTimeManager::Instance()->g_ServerTime = *parseInstant("250601000000");
    const auto event = [](int index, const char* start, const char* end, int type) {
        return Json{index, start, end, type, "", "", "", "", {0, 0}, "", {0, 0}, "", {0, 0}, 1, ""};
    };
    ASSERT_TRUE(eventScheduleList.loadText(
        Json{event(1, "240101000000", "240201000000", 0), event(2, "250501000000", "250531235959", 1),
             event(3, "250601000000", "250701000000", 2), event(4, "0", "250701000000", 1),
             event(5, "250601000000", "250615000000", 1)}
            .dump()));
    std::vector<int> events;
    for (const s_EventScheduleData& one : eventScheduleList)
        events.push_back(one.event_index);
    EXPECT_EQ(events, (std::vector{4, 5, 3, 1}));
}

TEST_F(SeasonEventTables, EventsOfBothTypesMayHaveOneIndex)
{
    const std::string text = R"([[1, [[70, [1, 2, 3], [4, 5]]], [2, [0, 0, 0], 1], 1], [1, [], [3, [0, 0, 0], 1], 2]])";
    ASSERT_TRUE(seasonEventUnitData.loadText(text) && miniGameEventUnitData.loadText(text));
    EXPECT_EQ(seasonEventUnitData.find(1).fieldUnitInfoList[0].lookData.at(2), 5);
    EXPECT_EQ(miniGameEventUnitData.find(1).event_unit_index, 3);

    const std::string ranks = R"([[1, 1, "old", "", 0, [], ""], [1, 1, "new", "", 0, [[1, 3, [[1, 0, 5]]]], ""],
                                  [1, 2, "game", "", 0, [], ""], [2, 3, "nobody's", "", 0, [], ""]])";
    ASSERT_TRUE(SeasonEventGlobalRankRewardTable.loadText(ranks) && MiniGameGlobalRankRewardTable.loadText(ranks));
    EXPECT_EQ(GetGlobalRankRewardData(EventType::Season, 1).title, "new");
    EXPECT_EQ(GetGlobalRankRewardData(EventType::MiniGame, 1).title, "game");
    EXPECT_EQ(GetGlobalRankRewardData(EventType::Always, 1).title, "");
}

TEST_F(SeasonEventTables, AnObjectWithoutItsAnimationsIsNone)
{
    const std::string start =
        R"([{"event_index": 1, "effect_position": "1.5,0,-2", "aniTimeTask": "3,4", "event_data": [)";
    ASSERT_TRUE(eventObjStepData.loadText(start + R"({"anistart": "1,2", "aniing": "", "gold": 5}, {"anistart": "",
        "aniing": "7"}]}])"));
    const s_EventObjStepData& steps = eventObjStepData.find(1);
    EXPECT_EQ(steps.effect_z, -2);
    EXPECT_EQ(steps.aniTimeTaskList, (std::vector{3, 4}));
    EXPECT_EQ(steps.eventObjStepDataSub.at(0).aniStartList, (std::vector{1, 2}));
    EXPECT_EQ(steps.eventObjStepDataSub.at(1).aniIngkList, std::vector{7});
    EXPECT_FALSE(eventObjStepData.loadText(start + R"({"anistart": "1"}]}])"));
    EXPECT_EQ(takeReports().size(), 1u);
}

} // namespace
