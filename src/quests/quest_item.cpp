/*
 * Draws one place in the quest column, which has two faces: the goal with its progress, or the
 * reward of a finished quest. itemMenuSet stores a copy of the quest and picks the face from its
 * state, so a later change to the original shows only after another call. A place without a quest
 * uses the goal's face with its parts hidden. The helpers at the end also serve the balloon.
 */
#include "quests/quest_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses questItemClass{classOf<QuestItem>};

void QuestItem::describe(Class<QuestItem> c)
{
    using T = QuestItem;
    c.fields<&T::questBack, &T::questIcon, &T::questObj, &T::completeQuestObj, &T::questNew, &T::questName,
             &T::mtrlCount, &T::completeIcon, &T::completeAmount>();
}

void QuestItem::itemSet(const s_QuestData& quest, int rIndex)
{
    questRealIndex = rIndex;
    itemMenuSet(quest);
}

void QuestItem::itemMenuSet(const s_QuestData& quest)
{
    // Stored first, because ShowGoal and ShowReward read the copy and not the argument.
    questItemData = quest;
    const bool isDone = quest.questMarkState == e_QuestState::Quest_Complete;
    questObj->setActive(!isDone);
    completeQuestObj->setActive(isDone);
    isDone ? ShowReward() : ShowGoal();
}

void QuestItem::ShowGoal()
{
    constexpr int side = 84;
    questBack->spriteName = "quest_frame_2";
    // itemEmpty hides the icon and changes the frame, so both are set again here for a place that
    // was empty before.
    questIcon->object().setActive(true);
    ShowQuestPicture(*questIcon, questItemData.icon, side);
    questNew->setActive(questItemData.questMarkState == e_QuestState::Quest_New);
    questName->text = questItemData.quest_type != 0 ? questItemData.quest1_subject : "";
    mtrlCount->text = questItemData.step != 0 ? ProgressText(questItemData) : "";
}

void QuestItem::ShowReward()
{
    // The turn that took an earlier reward may have left the item at an angle. It is stopped
    // before the angle is set to zero, or it could turn the item further.
    object().get<RotationTween>()->setEnabled(false);
    object().setAngles(vec3(0));
    IconTextureSetByRewardDate(completeIcon, RewardOf(questItemData));
    completeAmount->text = toText(questItemData.reward_amount);
}

// `turned` replaces the callback of an earlier turn, and is set before the replay so that even a
// very short one finds it.
void QuestItem::QuestCompleteRotation(std::function<void()> turned)
{
    const auto questRotation = object().get<RotationTween>();
    questRotation->onFinish = {std::move(turned)};
    questRotation->replay();
}

void QuestItem::itemEmpty(int rIndex)
{
    questRealIndex = rIndex;
    // Clears the old quest as well, so nobody who reads questItemData still finds it in an empty
    // place.
    questItemData = {};
    questObj->setActive(true);
    completeQuestObj->setActive(false);
    questIcon->object().setActive(false);
    questNew->setActive(false);
    questName->text = mtrlCount->text = "";
    questBack->spriteName = "main_quest_empty";
}

void ShowQuestPicture(Sprite& sprite, const std::string& name, int side)
{
    GameResManager::Instance()->QuestIconSprite(sprite, name);
    FitInto(sprite, side, side);
}

std::string ProgressText(const s_QuestData& quest)
{
    // An amount below zero shows as 0, so -1 of 4 reads "0/4". Nothing is cut at the top: 5 of 4
    // reads "5/4".
    return toText(std::max(quest.quest_complete_amount, 0)) + "/" + toText(quest.quest1_amount);
}

s_RewardItemData RewardOf(const s_QuestData& quest)
{
    return {quest.reward_kind, quest.reward_value, quest.reward_amount};
}

} // namespace quillhaven
