// How a quest begins and ends, and what comes after it.
#include "quests/main_quest.h"

#include "core/analytics.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "events/hv_event_objects_manager.h"
#include "quests/power_up_effect.h"
#include "quests/quest_manager.h"
#include "quests/quest_requests.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup.h"
#include "ui/reward_flights.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_QuestState;

constexpr int click = 2, powerUpSound = 134, begins = 135, turns = 35;

// The user's values come first, then the quest's index, then what the caller adds: QUEST_COMP
// brings User_Left_Exp this way, while QUEST_START adds nothing.
void TellAnalytics(std::string_view event, int quest, const OrderedJson& more = {})
{
    OrderedJson values = UserValues();
    values["Quest_index"] = quest;
    values.update(more);
    SendAllAnalyticsCustomEvent(event, values);
}

// Decides whether a reward flies to a counter. Heroes and roulette stars are ruled out before a
// counter is looked up; any other kind needs one.
bool HasPlaceOnHud(e_RewardType kind)
{
    return !IsHero(kind) && kind != e_RewardType::RouletteStar && HudCounter(kind);
}

// GoOn waits on this: a level-up still to be shown or a screen at work holds back the talk and the
// next balloon.
bool IsTownFree()
{
    return !UserDataManager::Instance()->levelupChkStart && StateManager::Instance()->IsNotActiveUIWork();
}

void Talk(int conversation)
{
    const auto speaker = OpenScreen<UIConv>(e_UiPanel_Conv);
    speaker->StartOpenConv(conversation, CONV_NIGHT_ACTION_NONE);
    // The balloon check moves to the end of the conversation, which is why GoOn leaves out its own
    // when it calls Talk.
    speaker->UIConvEndCallBack = [](int) { QuestManager::Instance()->MainQuestBalloonSetCheck(); };
}

} // namespace

void MainQuest::QuestLinkBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    UiManager::Instance()->GetUiMainScript()->UIGoldCashEffect(true);
    if (!tutorial->TutorialPassByValue("QuestLinkBtnClick"))
        return;
    HVSoundManager::Instance()->StartSound(click);
    if (IsFriendTown())
        return;
    questBalloon->setActive(false);
    const s_QuestData* quest = PickedQuest();
    // The quest may have gone while its balloon was open; TakeReward and QuestSpecialMove rely on
    // this check.
    if (!quest)
        return;
    if (quest->questMarkState == Quest_New)
    {
        TellAnalytics("QUEST_START", quest->quest_index);
        QuestSpecialMove();
        HVEventObjectsManager::Instance()->UserLevelUpTouchIconCheck();
    }
    else if (quest->questMarkState == Quest_Complete)
    {
        const auto user = UserDataManager::Instance();
        // What is still lacking for the next level, before the reward is added: with 420 of 500 it
        // is 80.
        TellAnalytics("QUEST_COMP", quest->quest_index, {{"User_Left_Exp", user->GetExpMax() - user->GetExp()}});
        TakeReward();
    }
    else
    {
        QuestManager::Instance()->MissionLink(quest->quest1_link, quest->quest1_kind, quest->quest1_value);
        tutorial->TutorialNextStep("QuestLinkBtnClick");
    }
}

void MainQuest::QuestQuickBtnClick()
{
    constexpr int question = 138;
    HVSoundManager::Instance()->StartSound(click);
    OpenScreen<UIPopup>(e_UiPanel_Popup)->QuickQuest(Text(question), questItem->questItemData.line);
}

// It begins

void MainQuest::QuestSpecialMove()
{
    const PowerUpWay way{.glow = itemEffectFrame, .star = itemEffectFrame, .target = questItem->object()};
    // Runs on arrival. The slot, hidden while its quest was new, appears first, and then the quest
    // changes its state. It reads questItem at that moment, not at the start of the flight.
    const auto arrived = [this] {
        questItem->object().setActive(true);
        MainQuestStateChange();
        HVSoundManager::Instance()->StartSound(begins);
        TutorialManager::Instance()->TutorialNextStep("QuestLinkAction");
    };
    HVSoundManager::Instance()->StartSound(powerUpSound);
    restart(powerUp, PowerUpEffect(cur_EffectCtrl, way, arrived));
}

void MainQuest::MainQuestStateChange()
{
    s_QuestData* quest = PickedQuest();
    // A quest that has gone or has already begun is neither changed nor sent again.
    if (!quest || quest->questMarkState != Quest_New)
        return;
    // The state and the recount come before the slot is drawn and the quest is put on the list, so
    // that the player and the server get the same, final entry.
    quest->questMarkState = Quest_None;
    RecountQuest(*quest);
    questItem->itemMenuSet(*quest);
    Add_QuestSend_List(*quest);
    DBSend_SetQuestUpdate(e_ServerPHPType::Quest);
    restart(goingOn, GoOn(quest->start_conv));
}

// It ends

void MainQuest::TakeReward()
{
    // A copy, since QuestCompletePopEnd_Rev erases the entry from the map and still reads its line
    // and what follows it.
    const s_QuestData quest = *PickedQuest();
    // Holds the index of the quest whose reward is asked for, 0 for none. It blocks a second
    // request until the reply has come.
    if (claimed != 0)
        return;
    claimed = quest.quest_index;
    HVSoundManager::Instance()->StartSound(turns);
    // The rotation and the request start together and neither waits for the other here. The slot
    // is captured by itself, as questItem may change meanwhile.
    questItem->QuestCompleteRotation([this, slot = questItem] { QuestCompleteRotationOk(*slot); });
    DBSend_GetQuestReward(e_ServerPHPType::Quest, quest.quest_index,
                          [this, quest](const s_RewardItemData& reward) { QuestCompletePopEnd_Rev(reward, quest); });
}

void MainQuest::QuestCompleteRotationOk(QuestItem& slot)
{
    slot.object().setActive(false);
    QuestIconPositionSort();
}

void MainQuest::QuestCompletePopEnd_Rev(const s_RewardItemData& reward, const s_QuestData& ended)
{
    // Opens the way for the next claim.
    claimed = 0;
    // Frees the line before GoOn may add the quest that follows. The slot is a child of this
    // object and not part of the map, so the reward can still fly from it.
    QuestManager::Instance()->questUseDataList.erase(ended.line);
    if (HasPlaceOnHud(reward.reward_kind))
        FlyReward(SlotOf(ended.line).object(), reward, true, GetBezierCurveEndWorldPosition(reward.reward_kind));
    TutorialManager::Instance()->TutorialNextStep("QuestCompletePopClick");
    restart(goingOn, GoOn(ended.jump_to_conv, ended.jump_to_quest));
}

// What a step brings: a level that it has filled is celebrated, somebody may have something to say, and then the next
// balloon opens.
Sequence MainQuest::GoOn(int conversation, int nextQuest)
{
    const auto quests = QuestManager::Instance();
    // Runs over several frames: half a second, then as long as the town is busy, then the steps
    // below. GoOn(0, 12) adds quest 12 and looks for a balloon at once; GoOn(7, 0) adds none and
    // lets conversation 7 end first.
    co_await seconds(0.5);
    co_await until(IsTownFree);
    if (nextQuest > 0)
        quests->QuestListAdd(nextQuest); // while its line is taken, it waits on the server
    if (conversation > 0)
        Talk(conversation);
    else
        quests->MainQuestBalloonSetCheck();
}

// The HUD has a new button.
void MainQuest::LevelRewardEffect()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    const PowerUpWay way{.glow = itemEffectFrame, .star = itemEffectFrame, .target = hud->MotivateTrf(), .speed = 4};
    // The button appears when the star reaches it, and the lesson moves on half a second later.
    const auto arrived = [this, hud] {
        hud->SetMotivationObj(true);
        later(0.5, [] { TutorialManager::Instance()->TutorialNextStep("ScrollCloseAni"); });
    };
    HVSoundManager::Instance()->StartSound(powerUpSound);
    restart(powerUp, PowerUpEffect(cur_EffectCtrl, way, arrived));
}

} // namespace quillhaven
