// One quest of the column on the HUD: what it is about and how far the player has come, or the reward that waits.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "quests/quest_tables.h"

namespace quillhaven
{

class QuestItem : public Component
{
public:
    s_QuestData questItemData; // as it is shown
    int questRealIndex = 0;    // its place in a list

    void itemMenuSet(const s_QuestData&);
    void itemSet(const s_QuestData&, int rIndex);
    void itemEmpty(int rIndex);

    void QuestCompleteRotation(std::function<void()> turned); // its reward is taken

    static void describe(Class<QuestItem>);

private:
    void ShowGoal();
    void ShowReward();

    Ref<Sprite> questBack, questIcon;
    Ref<Object> questObj, completeQuestObj; // its two faces
    Ref<Object> questNew;
    Ref<Label> questName, mtrlCount, completeAmount;
    Ref<TextureView> completeIcon;
};

void ShowQuestPicture(Sprite&, const std::string& name, int side); // in a square
std::string ProgressText(const s_QuestData&);                      // "2/4"
s_RewardItemData RewardOf(const s_QuestData&);

} // namespace quillhaven
