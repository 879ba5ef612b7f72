#include "quests/quest_steps.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "quests/quest_item.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsTimeForQuests()
{
    return !UserDataManager::Instance()->levelupChkStart && StateManager::Instance()->IsNotActiveUIWork();
}

// A lesson has had the player build their first barn. Another one would refuse the touch that opens it.
bool HasYetToOpenBarn()
{
    constexpr int cowBarn = 41;
    const auto units = FieldUnitManager::Instance();
    return units->GetUnitBuildStateByIndex(cowBarn) && units->HaveUnitCountByIndex(cowBarn) == 1;
}

Sequence GoOnOnceFree(double pause, int conversation, int nextQuest)
{
    const auto quests = QuestManager::Instance();
    co_await seconds(pause);
    co_await until(IsTimeForQuests);
    if (conversation > 0) // it belongs to the one before
        OpenTalk(conversation);
    if (nextQuest > 0)
        quests->QuestListAdd(nextQuest);
    quests->OfferWaitingQuests();
    quests->MainQuestBalloonSetCheck();
}

Sequence TakeQuestReward(s_QuestData quest, Ref<Object> place, Ref<Component> list, std::function<void()> ended)
{
    co_await TellOfQuest(quest.quest_index);
    const s_RewardItemData reward = co_await DBSend_GetQuestReward(quest.quest_index);
    QuestManager::Instance()->QuestListRemove(quest.quest_index);
    SendAnalyticsCustomEventGetCurrency(reward.reward_kind, "퀘스트 보상", 0, 0, reward.reward_amount);
    TutorialManager::Instance()->TutorialNextStep("QuestCompletePopClick"_lesson);
    if (!list)
        co_return UserDataManager::Instance()->UiUpdate(false); // nobody shows how it comes
    if (FliesToHud(reward.reward_kind))
        FlyReward(place, reward, true, GetBezierCurveEndWorldPosition(reward.reward_kind));
    ended();
    GoOnAfterQuest(quest.jump_to_conv, quest.jump_to_quest);
}

} // namespace

bool IsOffered(const s_QuestData& quest)
{
    const bool beginsWithTalk = quest.start_conv > 0; // which may lead into a lesson
    return quest.questMarkState == e_QuestState::Quest_New && quest.level <= UserDataManager::Instance()->UserLevel() &&
           !(beginsWithTalk && HasYetToOpenBarn());
}

void BeginQuest(s_QuestData& quest)
{
    quest.questMarkState = e_QuestState::Quest_None;
    RecountQuest(quest);
    Add_QuestSend_List(quest);
    DBSend_SetQuestUpdate();
}

void EndQuest(const s_QuestData& quest, Ref<Object> place, Ref<Component> list, std::function<void()> ended)
{
    const auto quests = QuestManager::Instance();
    quests->ending = quests->start(TakeQuestReward(quest, place, list, std::move(ended)));
}

bool IsQuestEnding()
{
    return QuestManager::Instance()->ending.lasts();
}

void GoOnAfterStart(int conversation)
{
    constexpr double toSeeIt = 0.5; // seconds
    QuestManager::Instance()->start(GoOnOnceFree(toSeeIt, conversation, 0));
}

void GoOnAfterQuest(int conversation, int nextQuest)
{
    QuestManager::Instance()->start(GoOnOnceFree(0, conversation, nextQuest));
}

void TellAnalyticsOfQuest(std::string_view event, const s_QuestData& quest)
{
    OrderedJson values = UserValues();
    values["Quest_index"] = quest.quest_index;
    if (quest.questMarkState == e_QuestState::Quest_Complete)
    {
        const auto user = UserDataManager::Instance();
        values["User_Left_Exp"] = user->GetExpMax() - user->GetExp();
    }
    SendAllAnalyticsCustomEvent(event, values);
}

} // namespace quillhaven
