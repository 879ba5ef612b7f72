// The quests on the HUD: a column of them at the left edge, and a balloon that tells more of one.
//
// The balloon of a quest that waits for the player opens by itself, one at a time. A new quest then flies into the
// column; of a finished one the player takes the reward.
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

    s_EffectCtrlData cur_EffectCtrl; // what flies to a quest that begins, or to a new button

    void MainQuestSet(); // shows the quests, and the balloon of the one that waits for the player
    void MainQuestBalloonSet(int line);
    void QuestItemClick(Ref<QuestItem>);
    void QuestLinkBtnClick();  // starts it, leads to where it can be done, or takes its reward
    void QuestQuickBtnClick(); // asks whether to have it done at once, for cash
    void QuestQuickComplete(int line);
    void LevelRewardEffect();
    void InitQuestItemForPindleRestart();

    void on_create() override;

    static void describe(Class<MainQuest>);

private:
    static constexpr int lines = 3; // a child for each

    QuestItem& SlotOf(int line) const;
    s_QuestData* PickedQuest() const; // none when it has gone
    void ShowColumn();
    void QuestIconPositionSort();
    void OpenBalloon(int line);
    void PowerUp(Ref<Object> target, std::function<void()> arrived);
    void MainQuestStateChange();
    void TakeReward();

    Ref<QuestItem> questItem; // the one that the player looks at
    Ref<Object> itemEffectFrame;
    Running powerUp;
};

} // namespace quillhaven
