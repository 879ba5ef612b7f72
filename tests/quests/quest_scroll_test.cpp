#include "quests/quest_scroll.h"

#include "engine/layout.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "server/quests/quests.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class QuestList : public InTown
{
protected:
    QuestList()
    {
        server.change(UserDataManager::Instance()->UserGuid(), [](Account& account) {
            auto& known = account.part<Quests>();
            known = {.hasBegun = true};
            std::set<int> lines;
            for (const s_QuestData& quest : questAllData.rows())
                if (quest.start_conv == 0 && lines.insert(quest.line).second)
                    known.offer(quest.quest_index);
        });
        enter();
        QuestManager::Instance()->MainQuest()->object().parent()->setActive(false);
        instantiate("Prefabs/Q_UI_Prefabs/QuestList", UiManager::Instance()->GetUiRoot2D());
        list = world().first<QuestScroll>();
        list->QuestScrollSet();
        player->tap("questButton");
        player->wait(0.5);
    }

    static s_QuestData& quest(int line) { return QuestManager::Instance()->questUseDataList.at(line); }
    void tapRow(int line)
    {
        player->tap("Row" + std::to_string(line) + "/Item");
        player->wait(1.5);
    }

    Ref<QuestScroll> list;
};

TEST_F(QuestList, TurnsToTheQuestThatIsTouched)
{
    const auto isInMiddle = [&](int line) { return list->object().child(size_t(line - 1))->scale().x > 0.99f; };
    tapRow(3);
    EXPECT_TRUE(isInMiddle(3));
    EXPECT_NE(quest(3).questMarkState, e_QuestState::Quest_New) << "it has begun";
    EXPECT_TRUE(player->sees(quest(3).title));
    player->tap("Row3/Item"); // what is open closes
    EXPECT_FALSE(player->sees(quest(3).title));

    list->QuestItemAction(quest(1).quest_index);
    player->wait(1.5);
    EXPECT_TRUE(isInMiddle(1));
    for (const int line : {1, 2}) // a new one would keep it here
        quest(line).questMarkState = e_QuestState::Quest_Ing;
    player->wait(12);
    const auto slide = list->object().getAbove<ScrollView>()->object().parent();
    EXPECT_LT(slide->position().x, -1000) << "it leaves by itself";
    list->QuestScrollStart();
    player->wait(0.5);
    EXPECT_GT(slide->position().x, -1000);
    EXPECT_TRUE(isInMiddle(1));
    show("curved-quests");
}

TEST_F(QuestList, PaysFromItsPopup)
{
    tapRow(1);
    const s_QuestData begun = quest(1);
    QuestManager::Instance()->QuestStateChange(eMissionKind(begun.quest1_kind), begun.quest1_value, begun.quest1_amount,
                                               false, false);
    tapRow(1);
    const int64_t before = gold();
    tapRow(1);
    player->tap("questCompletePop/Back");
    player->wait(3);
    EXPECT_EQ(gold(), before + begun.reward_amount);
    EXPECT_EQ(quest(1).quest_index, begun.jump_to_quest);
}

} // namespace
