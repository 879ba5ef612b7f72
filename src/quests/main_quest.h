// The quests on the HUD: a column of them at the left edge, and a balloon that tells more of one.
//
// The balloon of a quest that waits for the player opens by itself, one at a time. A new one then flies into the column.
// Of a finished one the player takes the reward; what that brings comes in order: the server's answer, a new level, the
// quest's last words, and the next balloon.
//
// main_quest.cpp has the column, main_quest_steps.cpp how quests begin and end.
#pragma once

#include "heroes/flying_effect.h"
#include "quests/quest_item.h"

namespace quillhaven
{

class MainQuest : public Component
{
public:
    Ref<Object> questBalloon;
    bool IsBalloonShown() const { return questBalloon && questBalloon->active(); }

    s_EffectCtrlData cur_EffectCtrl; // what flies to a quest that begins

    void MainQuestSet(); // shows the quests, and the balloon of the one that waits for the player
    void MainQuestBalloonSet(int line);
    void QuestItemClick(Ref<QuestItem>);
    void QuestLinkBtnClick();  // starts it, leads to where it can be done, or takes its reward
    void QuestQuickBtnClick(); // has it done at once, for cash
    void LevelRewardEffect();
    void InitQuestItemForPindleRestart();

    void on_create() override;

    static void describe(Class<MainQuest>);

private:
    static constexpr int lines = 3;

    QuestItem& SlotOf(int line) const; // a child for each
    s_QuestData* PickedQuest() const;  // none when it has gone
    void QuestIconPositionSort();
    void PlaceTimeAttackButton();
    void OpenBalloon(int line);
    void ItemClick();

    void QuestSpecialMove();
    void MainQuestStateChange();
    void TakeReward();
    void QuestCompleteRotationOk(QuestItem&);
    void QuestCompletePopEnd_Rev(const s_RewardItemData&, const s_QuestData& ended);
    Sequence GoOn(int conversation, int nextQuest = 0);

    Ref<QuestItem> questItem; // the one that the player looks at
    Ref<Object> itemEffectFrame;
    Running powerUp, goingOn;
    int claimed = 0; // the quest whose reward is on its way; 0: none
};

} // namespace quillhaven
