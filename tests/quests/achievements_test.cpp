#include <gtest/gtest.h>

#include "quests/achievements/achievement_requests.h"

#include "quests/quest_manager.h"
#include "tests/user/asked_server.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using Requests = std::vector<std::string>;

class AchievementReportsTest : public testing::Test
{
protected:
    AchievementReportsTest() { UserDataManager::Instance()->UserGuid() = 7; }

    static void build(FIELD_UNIT_TYPE type, int level)
    {
        const auto unit = std::make_shared<FieldUnit>();
        auto& units = FieldUnitManager::Instance()->_fieldUnitList;
        unit->guid = std::to_string(units.size() + 1);
        unit->unit_type = type;
        unit->level = level;
        units.push_back(unit);
    }

    Runtime game{{}};
    AskedServer server;
    Ref<QuestManager> quests = QuestManager::Instance();
};

TEST_F(AchievementReportsTest, CountWhatTheyAreAbout)
{
    build(FIELD_HOUSE, 1);
    build(FIELD_HOUSE, 3);
    build(FIELD_FACTORY_V1, 3);
    build(FIELD_ROAD, 3);
    constexpr int houses = 1, workshops = 3, houseTab = 4, workshopTab = 6;
    const struct
    {
        const char* name;
        e_ArchiveKind kind;
        int wantedTarget, wantedMore; // of the step
        int target, objValue, value;  // of the report
        int64_t doneThen;             // from 5 on
    } cases[] = {
        {"a house", ARCHIVE_FieldUnitGet, 0, houses, 20, houseTab, 1, 6},
        {"no house", ARCHIVE_FieldUnitGet, 0, houses, 8, workshopTab, 1, 5},
        {"this building", ARCHIVE_FieldUnitGet, 8, 0, 8, workshopTab, 1, 6},
        {"another building", ARCHIVE_FieldUnitGet, 9, 0, 8, workshopTab, 1, 5},
        {"all that stand, but no roads", ARCHIVE_FieldUnitHave, 0, 0, 8, workshopTab, 1, 3},
        {"all houses that stand", ARCHIVE_FieldUnitHave, 0, houses, 8, workshopTab, 1, 2},
        {"an unknown category", ARCHIVE_FieldUnitHave, 0, 6, 8, workshopTab, 1, 0},
        {"the level itself", ARCHIVE_FieldUnitUpgradeLevel, 0, workshops, 8, workshopTab, 2, 2},
        {"the level of another", ARCHIVE_FieldUnitUpgradeLevel, 0, workshops, 20, houseTab, 2, 5},
        {"houses of a level", ARCHIVE_FieldUnitUpgradeLevelCategory, houses, 2, 20, houseTab, 3, 1},
        {"goods", ARCHIVE_MtrlProduct, 0, 0, 39, 1, 30, 35},
        {"a hero of the grade", ARCHIVE_HeroGetGradeByJob, 0, 3, 1, 3, 0, 6},
        {"a lesser hero", ARCHIVE_HeroGetGradeByJob, 0, 3, 1, 2, 0, 5},
    };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.name);
        quests->userArchiveData = {{.achieveIndex = 1,
                                    .achieveSubIndex = 1,
                                    .progress = 5,
                                    .achieveDBData = {.archiv_kind = each.kind,
                                                      .archiv_target = each.wantedTarget,
                                                      .archiv_sub_target = each.wantedMore,
                                                      .archiv_value = 100}}};
        quests->ArchiveStateChange(each.kind, each.target, each.objValue, each.value);
        EXPECT_EQ(quests->userArchiveData[0].progress, each.doneThen);
    }
}

TEST_F(AchievementReportsTest, LetTheNextStepTakeItsPlace)
{
    archiveAllData.loadText(R"([
        {"archiv_index": 1, "archiv_sub_index": 0, "archiv_kind": 10},
        {"archiv_index": 1, "archiv_sub_index": 1, "archiv_kind": 10, "archiv_value": 10},
        {"archiv_index": 1, "archiv_sub_index": 2, "archiv_kind": 10, "archiv_value": 20},
        {"archiv_index": 1, "archiv_sub_index": 3, "archiv_kind": 10, "archiv_value": 30},
        {"archiv_index": 2, "archiv_sub_index": 1, "archiv_kind": 12, "archiv_value": 5}])");
    DBCallBack_GetMyAchieve(parseAnswer(R"({"data": [
        [1, 0, 15, 0, [], 1], [1, 1, 15, 1, [[1, 0, 50]], 0], [1, 2, 15, 0, [], 0], [1, 3, 15, 0, [], 0],
        [2, 1, -1, 0, []]]})",
                                        "test"));
    const auto listed = [&] {
        std::vector<std::pair<int, int>> steps;
        for (const s_UserAchieveData& step : quests->ArchiveShowList())
            steps.emplace_back(step.achieveIndex, step.achieveSubIndex);
        return steps;
    };
    using Steps = std::vector<std::pair<int, int>>;
    EXPECT_EQ(listed(), (Steps{{1, 2}, {2, 1}}));
    EXPECT_EQ(quests->userArchiveData[4].progress, 0);

    quests->ArchiveStateChange(ARCHIVE_GoldGet, 0, 0, 5);
    quests->ArchiveComplete(1, 2);
    quests->ActiveArchiveDataChange(1, 2);
    EXPECT_EQ(listed(), (Steps{{1, 3}, {2, 1}}));
    EXPECT_EQ(quests->ArchiveCompleteCount(), 2);

    // The reward is asked for once the server knows that the step is reached.
    EXPECT_EQ(server.asked(),
              Requests{R"(achvupdate ["7",[["1","0","20","0"],["1","2","20","1"],["1","3","20","0"]]])"});
}

} // namespace
