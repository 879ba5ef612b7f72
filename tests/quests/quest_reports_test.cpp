#include <gtest/gtest.h>

#include "quests/quest_manager.h"

#include "tests/user/asked_server.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;
using enum e_QuestState;
using Requests = std::vector<std::string>;

class QuestReportsTest : public testing::Test
{
protected:
    QuestReportsTest() { UserDataManager::Instance()->UserGuid() = 7; }

    void ask(eMissionKind kind, int value, int amount, int done = 0, e_QuestState state = Quest_Ing)
    {
        quests->questUseDataList[1] = {.quest_index = 5,
                                       .line = 1,
                                       .quest1_kind = int(kind),
                                       .quest1_value = value,
                                       .quest1_amount = amount,
                                       .quest_complete_amount = done,
                                       .questMarkState = state};
    }
    void frame() { game.frame(0.02); }

    Runtime game{{}};
    AskedServer server;
    Ref<QuestManager> quests = QuestManager::Instance();
};

TEST_F(QuestReportsTest, CountForThoseThatAskForThem)
{
    const struct
    {
        const char* name;
        eMissionKind wanted;
        int wantedValue, done;
        e_QuestState state;
        int value, amount;
        bool isWhole;
        int doneThen;
        e_QuestState stateThen;
    } cases[] = {
        {"any building will do", HARVESTING_COUNT, 0, 0, Quest_None, 3, 1, false, 1, Quest_Ing},
        {"this one is asked for", HARVESTING_COUNT, 7, 0, Quest_None, 7, 1, false, 1, Quest_Ing},
        {"another one is", HARVESTING_COUNT, 7, 0, Quest_None, 3, 1, false, 0, Quest_None},
        {"no material is the material 0", HARVESTING_SPECIAL_COUNT, 0, 0, Quest_None, 1, 1, false, 0, Quest_None},
        {"a kind beyond the others", MASTERY_BUILDING_LEVEL, 0, 0, Quest_None, 8, 2, false, 2, Quest_Ing},
        {"not begun yet", HARVESTING_COUNT, 0, 0, Quest_New, 3, 1, false, 0, Quest_New},
        {"more than needed", HARVESTING_COUNT, 0, 8, Quest_Ing, 3, 5, false, 13, Quest_Complete},
        {"the whole may be less", HARVESTING_COUNT, 0, 8, Quest_Ing, 3, 3, true, 3, Quest_Ing},
        {"done already", HARVESTING_COUNT, 0, 10, Quest_Complete, 3, 1, false, 10, Quest_Complete},
    };
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.name);
        ask(each.wanted, each.wantedValue, 10, each.done, each.state);
        quests->QuestStateChange(each.wanted, each.value, each.amount, each.isWhole, false);
        EXPECT_EQ(quests->questUseDataList[1].quest_complete_amount, each.doneThen);
        EXPECT_EQ(quests->questUseDataList[1].questMarkState, each.stateThen);
    }
}

TEST_F(QuestReportsTest, LeaveOnceAFrame)
{
    ask(HARVESTING_COUNT, 0, 100);
    for (int field = 0; field < 30; ++field)
        quests->QuestStateChange(HARVESTING_COUNT, 3, 1, false, true);
    frame();
    EXPECT_EQ(server.asked(), Requests{}) << "a sweep goes on";

    quests->QuestStateChange(FOG_UNLOCK, 0, 1, false, false);
    frame();
    EXPECT_EQ(server.asked(), Requests{R"(questupdate ["7",[["5","2","30","0","0"]]])"});
}

// What comes while the server is being told waits for its answer: only then is it sure to arrive later.
TEST_F(QuestReportsTest, FollowOneAnother)
{
    DBSend_GetMyQuest();
    ask(HARVESTING_COUNT, 0, 100);
    const auto harvest = [&] {
        quests->QuestStateChange(HARVESTING_COUNT, 3, 1, false, false);
        frame();
    };
    auto& batch = DBSendManager::Instance()->_questdata_buff;
    harvest();
    const int first = GuidManager::Instance()->GetCurPingGuid();
    harvest();
    EXPECT_EQ(GuidManager::Instance()->GetCurPingGuid(), first);
    DBCallBack_SetQuestUpdate(parseAnswer(R"({"retcd": 0, "pong": [)" + std::to_string(first) + "]}", "test"));
    EXPECT_GT(GuidManager::Instance()->GetCurPingGuid(), first);
    ASSERT_TRUE(batch.Of({5}));
    EXPECT_EQ(batch.Of({5})->quest_complete_amount, 2);

    // Whoever comes back from the title has lost nothing, unless it is somebody else.
    quests->InitQuest();
    const Answer known = parseAnswer(R"({"data": [[5, 2, 1], [6, 1, 0]]})", "test");
    DBSend_GetMyQuest();
    DBCallBack_GetMyQuest(known);
    ASSERT_EQ(quests->questDataServerList.size(), 2u);
    EXPECT_EQ(quests->questDataServerList[0].quest_complete_amount, 2);
    UserDataManager::Instance()->UserGuid() = 8;
    DBSend_GetMyQuest();
    DBCallBack_GetMyQuest(known);
    EXPECT_EQ(quests->questDataServerList[0].quest_complete_amount, 1);
}

} // namespace
