// Another view of the quests: a curved list that slides in at the edge of the screen and leaves by itself. The quest in
// its middle is the one that the player means; small balloons beside it tell how it stands.
#pragma once

#include "engine/ui/tween.h"
#include "quests/quest_item.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class QuestScroll : public VKScroll
{
public:
    void QuestScrollSet(); // the player's quests, from the first line on
    void QuestScrollStart();
    void QuestBtnClick();                     // it comes, or goes
    void ItemClick(Ref<Object> row);          // it moves to the middle, or what it asks for happens
    void QuestItemAction(int quest);          // turns to that quest and tells how it stands
    void QuestQuickCompleteAction(int quest); // only tells it
    void QuestQuickComplete(int position);    // the player pays to have it done at once

    void on_create() override;

    static void describe(Class<QuestScroll>);

protected:
    void OnMove(Panel&) override;
    void itemCustom(Object& row, int realIndex) override;

private:
    s_QuestData* QuestAt(int position) const; // by line; none beyond the last one
    s_QuestData* PickedQuest() const { return questItem ? QuestAt(questItem->questRealIndex) : nullptr; }
    static Ref<QuestItem> ItemOf(const Object& row);
    static bool IsInMiddle(const Object& row) { return row.scale().x > 0.99f; }

    void Slide(bool shown);
    Sequence waitCountCor();
    void Rest(Object& row);
    void HideBalloons();
    void QuestItemBalloonSet();

    void ItemMoveClick(Object& row);
    void Begin(s_QuestData&);
    void ShowCompletePop(const s_QuestData&);
    void QuestCompletePopEnd();
    Sequence QuestScrollResetCor();
    void OpenBalloon();
    void QuestLinkBtnClick();
    void QuestQuickBtnClick();

    Ref<QuestItem> questItem;  // the one that the player means
    int rotateActionIndex = 0; // the quest that is still to tell how it stands; 0: none
    bool showState = false;
    int waitCount = 0;          // seconds until it leaves
    bool sideItemClick = false; // the quest on which the list comes to rest is meant
    Ref<PositionTween> questScollObj;
    Ref<Sprite> questButtonArrow;
    Ref<Object> questBalloon, questIngBalloon, questCompleteBalloon, questCompletePop;
    Ref<Sprite> ingPicture;
    Ref<Label> ingLabel, completeLabel, popTitle, popAmount;
    Ref<TextureView> popIcon;
    Running leaving, changing;
};

} // namespace quillhaven
