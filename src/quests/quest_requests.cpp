#include "quests/quest_requests.h"

#include <algorithm>

#include "net/progress_requests.h"
#include "net/reward_answers.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> questModes = {
    {"myquest", DBCallBack_GetMyQuest},
    {"questupdate", DBCallBack_SetQuestUpdate, ServerMode::Method},
    {"questreward", DBCallBack_GetQuestReward},
};

namespace
{

auto& Progress()
{
    return DBSendManager::Instance()->_questdata_buff;
}

} // namespace

void DBSend_GetMyQuest(e_ServerPHPType script, bool netLock)
{
    const auto user = UserDataManager::Instance();
    DBSendManager::Instance()->ProgressOf(user->UserGuid());
    Send(script, "myquest", {user->UserGuid()}, {.netLock = netLock});
}

void DBCallBack_GetMyQuest(const Answer& answer)
{
    std::vector<s_QuestDataServer> quests = Progress().rows(); // newer than what the server knows
    for (const Answer& row : answer["data"])
    {
        const s_QuestDataServer quest{int(row[0].AsInt()), int(row[1].AsInt()), int(row[2].AsInt())};
        const auto known = std::ranges::find_if(quests, [&](const auto& newer) { return newer.IsOf(quest); });
        if (known == quests.end())
            quests.push_back(quest);
        else // an answer may have been lost
            known->quest_complete_amount = std::max(known->quest_complete_amount, quest.quest_complete_amount);
    }
    const auto manager = QuestManager::Instance();
    manager->questDataServerList = std::move(quests);
    manager->isLoadMyQuest = true;
    DBSend_SetQuestUpdate(e_ServerPHPType::Quest);
}

void Add_QuestSend_List(const s_QuestData& quest, int cash)
{
    Progress().Add({quest.quest_index, int(quest.questMarkState), quest.quest_complete_amount, cash, quest.quest_type});
}

void DBSend_SetQuestUpdate(e_ServerPHPType script)
{
    SendProgress(Progress(), script, "questupdate");
}

void DBCallBack_SetQuestUpdate(const Answer& answer)
{
    if (ProgressAnswered(Progress(), answer))
        DBSend_SetQuestUpdate(e_ServerPHPType::Quest);
}

namespace
{

void Take(const s_RewardItemData& reward)
{
    constexpr int gainOfQuest = 3;
    if (reward.reward_kind == e_RewardType::Gold)
        UserDataManager::Instance()->AddGold(reward.reward_amount, false, false, gainOfQuest);
    else
        AddInvenItem(reward);
}

} // namespace

void DBSend_GetQuestReward(e_ServerPHPType script, int quest, QuestRewarded rewarded)
{
    const auto manager = QuestManager::Instance();
    manager->questRewarded[quest] = std::move(rewarded);
    ++DBSendManager::Instance()->exp_call_count; // a level-up waits for the experience
    DBSend_SetQuestUpdate(script);
    manager->start(WhenKnown(Progress(), {quest}, [script, quest] {
        const auto user = UserDataManager::Instance();
        Send(script, "questreward", {user->UserGuid(), quest, user->GetData()}, {.ping = {quest}});
    }));
}

void DBCallBack_GetQuestReward(const Answer& answer)
{
    const s_RewardItemData reward = RewardIn(answer["data"]);
    --DBSendManager::Instance()->exp_call_count;
    Take(reward);
    auto& askers = QuestManager::Instance()->questRewarded;
    if (const auto asker = askers.extract(int(answer["pong"][1].AsInt())); asker && asker.mapped())
        asker.mapped()(reward);
    else
        UserDataManager::Instance()->UiUpdate(false); // nobody shows how it comes
}

} // namespace quillhaven
