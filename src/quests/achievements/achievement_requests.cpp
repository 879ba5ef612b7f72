#include "quests/achievements/achievement_requests.h"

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

const ServerModes achievementModes{
    {"myachv", Script::achieve, DBCallBack_GetMyAchieve},
    {"achvupdate", Script::achieve, DBCallBack_AchvUpdate, {.judgesItself = true}},
    {"achvreward", Script::achieve, DBCallBack_AchvReward},
};

namespace
{

auto& AchievementProgress()
{
    return DBSendManager::Instance()->_achieveData_buff;
}

s_UserAchieveData ReadStep(const Answer& row)
{
    s_UserAchieveData step;
    step.achieveIndex = Number(row[0]);
    step.achieveSubIndex = Number(row[1]);
    step.progress = std::max<int64_t>(row[2].AsInt(), 0);
    step.achieveRewardComplete = Number(row[3]);
    step.rewardDataList = RewardsIn(row[4]);
    step.achieveDBData = QuestManager::Instance()->GetArchiveData(step.achieveIndex, step.achieveSubIndex);

    if (const auto* untold = AchievementProgress().Of({step.achieveIndex, step.achieveSubIndex}))
        step.progress = untold->progress; // newer than what the server knows
    step.showNoti = step.achieveSubIndex != 0 && step.IsReached();
    return step;
}

// The step after the last one whose reward was taken. What the server has kept may be ahead of that: the next step
// takes the place of one as it is claimed, and the claim can get lost.
void ListNextSteps(std::vector<s_UserAchieveData>& steps)
{
    std::map<int, int> taken;
    for (const s_UserAchieveData& step : steps)
        if (step.achieveRewardComplete == 1)
            taken[step.achieveIndex] = std::max(taken[step.achieveIndex], step.achieveSubIndex);
    for (s_UserAchieveData& step : steps)
        step.uiActive = step.achieveSubIndex == taken[step.achieveIndex] + 1;
}

} // namespace

const TownNews achievementNews{{.mode = "myachv", .ask = DBSend_GetMyAchieve, .onceBuilt = true}};

PendingAnswer DBSend_GetMyAchieve()
{
    return Send("myachv");
}

void DBCallBack_GetMyAchieve(const Answer& answer)
{
    std::vector<s_UserAchieveData> steps;
    for (const Answer& row : answer["data"])
        steps.push_back(ReadStep(row));
    ListNextSteps(steps);
    const auto manager = QuestManager::Instance();
    manager->SetUserArchiveData(std::move(steps));
    manager->SetAchieveKeyList();
    DBSend_AchvUpdate();
}

void DBSend_AchvUpdate()
{
    SendProgress(AchievementProgress(), "achvupdate");
}

void DBCallBack_AchvUpdate(const Answer& answer)
{
    if (ProgressAnswered(AchievementProgress(), answer))
        DBSend_AchvUpdate();
}

namespace
{

Sequence AskForReward(s_AchieveDataServer step)
{
    co_await WhenKnown(AchievementProgress(), step);
    Send("achvreward", {step.achieveIndex, step.achieveSubIndex}, {.ping = {step.achieveIndex, step.achieveSubIndex}});
}

} // namespace

void DBSend_GetAchvReward(const s_UserAchieveData& step)
{
    DBSend_AchvUpdate();
    QuestManager::Instance()->start(AskForReward({step.achieveIndex, step.achieveSubIndex}));
}

void DBCallBack_AchvReward(const Answer& answer)
{
    const Answer& asked = answer["pong"];
    const std::pair claimed(asked[1].AsInt(), asked[2].AsInt());
    for (const s_UserAchieveData& step : QuestManager::Instance()->userArchiveData)
        if (claimed == std::pair<int64_t, int64_t>(step.achieveIndex, step.achieveSubIndex))
        {
            for (const s_RewardItemData& reward : std::vector(step.rewardDataList)) // which may count for others
                AddInvenItem(reward);
            break;
        }
    UserDataManager::Instance()->UiUpdate(false);
}

} // namespace quillhaven
