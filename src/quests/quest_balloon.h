// Tells more of a quest: who asks for it, what for, how far the player has come and what it brings. Its button starts
// the quest, leads to where it can be done, or takes the reward.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/tween.h"
#include "quests/quest_item.h"

namespace quillhaven
{

class QuestBalloon : public Component
{
public:
    Ref<Object> heroModelFrame;            // who asks for it
    std::function<void()> onLink, onQuick; // its buttons

    void QuestBalloonSet(Ref<QuestItem>); // opens
    void QuestItemReset();                // its quest looks as before in the list
    void QuestBalloonExit(Ref<Object> toucher);

    static void describe(Class<QuestBalloon>);

private:
    void BackAreaClick() { QuestBalloonExit(backArea); }
    void LinkClick() { onLink(); }
    void QuickClick() { onQuick(); }
    void ShowQuest(const s_QuestData&);
    void ShowGiver(const s_QuestData&);
    void ShowButton(const s_QuestData&);
    Sequence RewardIconDelay();

    Ref<QuestItem> questItem;
    Ref<Object> figureFrame, backArea;
    Ref<ScaleTween> backTweenScale;
    Ref<AlphaTween> backTweenAlpha;
    Ref<TextureView> charImg;
    Ref<Label> charName, questTitle, questCont;
    Ref<Sprite> mtrlIcon; // the goal
    Ref<Label> rewardTitle, mtrlCount;
    Ref<TextureView> rewardIcon;
    Ref<Label> rewardValue;
    Ref<ScaleTween> rewardPop;
    Ref<Object> rewardGlow, CompleteMark, effBoomQuest; // once it is done
    Ref<Button> questLink, quickBtn;
    Ref<Label> linkLabel, quickCash;
};

} // namespace quillhaven
