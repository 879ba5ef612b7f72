/*
 * Checks how rows of plain cells become data about the town's people, and how that data is looked
 * up. Most tests load a small JSON table, where a cell's place in the row decides its meaning, and
 * then compare the fields read from it. The others ask the lookup functions, including for keys
 * that match nothing.
 */
#include <gtest/gtest.h>

#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/runtime.h"
#include "town/people/citizen_tables.h"
#include "town/people/visitor_tables.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(People, AnswerByBuildingAndWhatIsDoneThere)
{
    uiNpcAllData.loadText(R"([[[1, 7, 4, 50, "", "", "", "", "", "", []], [2, 7, 4, 51, "", "", "", "", "", "", []],
                               [3, 8, 2, 50, "", "", "", "", "", "", [[1, 2], [3]]]]])");
    // With kind 4 the last argument must equal the fourth cell: 51 finds row 2, and 52 finds
    // nothing, which gives index 0. With kind 2 it doesn't matter here, as 99 still finds the row
    // that holds 50.
    EXPECT_EQ(UiNpcDataByInteractionKind(7, 4, 51).index, 2);
    EXPECT_EQ(UiNpcDataByInteractionKind(7, 4, 52).index, 0);
    EXPECT_EQ(UiNpcDataByInteractionKind(8, 2, 99).index, 3);
    EXPECT_EQ(UiNpcDataByAniKind(2).index, 3);
    EXPECT_EQ(UiNpcDataByAniKind(2).char_sound, (std::vector<std::vector<int>>{{1, 2}, {3}}));
}

TEST(People, GiveGoldByThePlayersLevel)
{
    Runtime game({});
    const auto data = GameDataManager::Instance();
    // From level, to level, gold: 15 falls within 11 to 20 and gives 150, while 25 is past the
    // last range and gives 0.
    data->field_npc_reward_list = {{1, 10, 100}, {11, 20, 150}};
    data->field_npc_type_count = {{{1, 4}, {2, 2}, {3, 1}}};
    int& level = UserDataManager::Instance()->UserLevel();
    level = 15;
    EXPECT_EQ(GetFieldNpcRewardGold(), 150);
    level = 25;
    EXPECT_EQ(GetFieldNpcRewardGold(), 0);
    EXPECT_EQ(GetFieldNpcCount(2), 2);
    EXPECT_EQ(GetFieldNpcCount(5), 0) << "nobody of a type that the numbers leave out";
}

TEST(People, CitizensHaveLinesByTheirType)
{
    // Both rows have the same four lines, but the second cell, 5 or 3, differs. Only the first
    // citizen gets lines, and the fourth, d, isn't among them.
    ASSERT_TRUE(citizenDataList.loadText(R"([
        [1, 5, 0, 0, "1,2.5,-3", 90, "4,5", "7,8", "", 0, "", 0, "a", "b", "c", "d", "", "", "", "", "", "last"],
        [2, 3, 0, 0, "0,0,0", 0, "4,5,6", "", "", 0, "", 0, "a", "b", "c", "d", "", "", "", "", "", ""]])"));
    const s_CitizenNpcData &one = citizenDataList.find(1), &other = citizenDataList.find(2);
    EXPECT_EQ(one.start_position, vec3(1, 2.5, -3));
    EXPECT_EQ(one.end_position, vec3(0)) << "it has two numbers only";
    EXPECT_EQ(one.mentList, (std::vector<std::string>{"a", "b", "c"}));
    EXPECT_EQ(one.action_weapon02, "last");
    EXPECT_EQ(other.end_position, vec3(4, 5, 6));
    EXPECT_TRUE(other.mentList.empty());
}

TEST(People, WorkersChangeWithTheStepsOfTheWork)
{
    // Filler cells are "0", so a step without an animation can be told from a filled one.
    Json row = Json::array_t(21, "0");
    row[0] = 12;
    row[8] = "left";
    row[9] = "right";
    row[15] = "Work_Type001_Saw";
    ASSERT_TRUE(fieldUnitCharAllData.loadText(Json({row}).dump()));
    const s_FieldUnitChar& worker = fieldUnitCharAllData.find(12);
    // A single cell serves the steps: the text of cell 8 is there at step 5 too.
    EXPECT_EQ(worker.weapon_name_L[5], "left");
    EXPECT_EQ(worker.weapon_name_R[0], "right");
    // The text is split at its underscores into type and animation. A bare "0" has no such parts
    // and leaves the name empty.
    EXPECT_EQ(worker._ProCharInfo[0].type_name, "Type001");
    EXPECT_EQ(worker._ProCharInfo[0].ani_name, "Saw");
    EXPECT_EQ(worker._ProCharInfo[5].ani_name, "");
}

TEST(People, AVisitorHasFourGrades)
{
    Json row = Json::array();
    // Plain cells hold their own number, so a value read from the wrong place gives itself away.
    for (int cell = 0; cell < 51; ++cell)
        row.push_back(cell >= 32 && cell <= 49 ? Json::array() : Json(cell));
    row[30] = {10, 0, 25};
    row[31] = {0, 0, 0};
    for (int number : {39, 41, 42, 47, 48})
        row[number] = number;
    row[40] = "Type001_Idle";
    row[46] = {"Help!", "Please"};
    ASSERT_TRUE(vipInfoDataList.loadText(Json({row}).dump()));
    const s_VipInfoData& visitor = vipInfoDataList.first();
    const auto& grades = visitor.grade_data;
    // Counts and prices have cells for three grades only, 8 to 10 and 11 to 13, so the fourth
    // grade gets 0. Help times run from 14 to 17 and cover all four.
    EXPECT_EQ((std::vector{grades[0].up_count, grades[2].up_count, grades[3].up_count}), (std::vector{8, 10, 0}));
    EXPECT_EQ((std::vector{grades[0].up_price, grades[2].up_price, grades[3].up_price}), (std::vector{11, 13, 0}));
    EXPECT_EQ((std::vector{grades[0].up_help_time, grades[3].up_help_time}), (std::vector{14, 17}));
    EXPECT_EQ((std::vector{grades[1].reward_value, grades[3].reward_time}), (std::vector{21, 29}));
    EXPECT_EQ(visitor.pos_1, vec3(10, 0, 25));
    EXPECT_EQ(visitor.ani_ui_name, "Idle");
    EXPECT_EQ(visitor.cash, 42);
    EXPECT_EQ(visitor.ani_dial_help, (std::vector<std::string>{"Help!", "Please"}));
    // A number is accepted where text is expected.
    EXPECT_EQ(visitor.tooltipDesc, "50");
}

TEST(People, ASecondCharacterOnlyTakesPartWhereThereIsOne)
{
    // The tenth cell decides: it is 0 in the first row, so the name after it is ignored, and 9 in
    // the second, where Type002_Wave gives Wave.
    ASSERT_TRUE(vipAniDataList.loadText(R"([
        [1, "", "Type001_Sit", 0, [3, 4], 0, "", [0, 0], 0, 0, "nobody", [0, 0], 0, 0, 1.5],
        [2, "", "Type001_Sit", 0, [3, 4], 0, "", [0, 0], 0, 9, "Type002_Wave", [5, 6], 0, 0, 1.5]])"));
    // Two numbers are taken as x and z, with height 0.
    EXPECT_EQ(vipAniDataList.find(1).pos, vec3(3, 0, 4));
    EXPECT_EQ(vipAniDataList.find(1).sub_aniname, "");
    EXPECT_EQ(vipAniDataList.find(2).sub_aniname, "Wave");
    EXPECT_EQ(vipAniDataList.find(2).move_speed, 1.5f);
}

} // namespace
