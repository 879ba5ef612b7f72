#include "quests/quest_requests.h"

#include <algorithm>

#include "core/town_news.h"
#include "net/progress_requests.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

auto& QuestProgress()
{
    return DBSendManager::Instance()->_questdata_buff;
}

} // namespace

namespace
{

PendingAnswer AskForQuests()
{
    QuestManager::Instance()->Init();
    return DBSend_GetMyQuest();
}

} // namespace

const TownNews questNews{{.mode = "myquest", .ask = AskForQuests, .of = TownOf::Player}};

PendingAnswer DBSend_GetMyQuest(bool netLock)
{
    DBSendManager::Instance()->ProgressOf(UserDataManager::Instance()->UserGuid());
    return Send("myquest", {}, {.netLock = netLock});
}

void DBCallBack_GetMyQuest(const Answer& answer)
{
    std::vector<s_QuestDataServer> quests = QuestProgress().rows(); // newer than what the server knows
    for (const Answer& row : answer["data"])
    {
        const s_QuestDataServer quest{Number(row[0]), Number(row[1]), Number(row[2])};
        const auto known = std::ranges::find_if(quests, [&](const auto& newer) { return newer.IsOf(quest); });
        if (known == quests.end())
            quests.push_back(quest);
        else // an answer may have been lost
            known->quest_complete_amount = std::max(known->quest_complete_amount, quest.quest_complete_amount);
    }
    const auto manager = QuestManager::Instance();
    manager->questDataServerList = std::move(quests);
    DBSend_SetQuestUpdate();
}

void Add_QuestSend_List(const s_QuestData& quest, int cash)
{
    QuestProgress().Add(
        {quest.quest_index, int(quest.questMarkState), quest.quest_complete_amount, cash, quest.quest_type});
}

void DBSend_SetQuestUpdate()
{
    SendProgress(QuestProgress(), "questupdate");
}

void DBCallBack_SetQuestUpdate(const Answer& answer)
{
    if (ProgressAnswered(QuestProgress(), answer))
        DBSend_SetQuestUpdate();
}

namespace
{

void Take(const s_RewardItemData& reward)
{
    if (reward.reward_kind == e_RewardType::Gold)
        UserDataManager::Instance()->AddGold(reward.reward_amount, false, false, GoldFrom::Rewards);
    else
        AddInvenItem(reward);
}

s_RewardItemData QuestRewardIn(const Answer& answer)
{
    return RewardIn(answer["data"]);
}

void DBCallBack_GetQuestReward(const Answer& answer)
{
    --DBSendManager::Instance()->exp_call_count;
    Take(QuestRewardIn(answer));
}

const ServerModes questModes{
    {"myquest", Script::Quest, DBCallBack_GetMyQuest},
    {"questupdate", Script::Quest, DBCallBack_SetQuestUpdate, {.judgesItself = true}},
    {"questreward", Script::Quest, DBCallBack_GetQuestReward, {.target = {1}}},
};

} // namespace

Sequence TellOfQuest(int quest)
{
    ++DBSendManager::Instance()->exp_call_count; // a level-up waits for the experience
    DBSend_SetQuestUpdate();
    const s_QuestDataServer done{quest};
    co_await WhenKnown(QuestProgress(), done);
}

Pending<s_RewardItemData> DBSend_GetQuestReward(int quest)
{
    return {Send("questreward", {quest, UserDataManager::Instance()->GetData()}), QuestRewardIn};
}

} // namespace quillhaven
