// The academy: the workers of the player's buildings learn there, for gold and goods.
#pragma once

#include "engine/ui/toggle.h"
#include "quests/mastery/mastery_list.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIMastery : public GuidedScreen
{
public:
    void StartUIMastery();
    void MasteryButtonClick(MasteryItem&);
    void ClickMasteryInfo(Object& reward, int type, int amount);
    void HideTooTip();
    void RefreshAllMtrlAmountSet(); // what the player holds has changed
    void GuideBtnClick();

    void ExitBtnClick() override { LeaveWithClick(); }
    void SystemCloseCall() override { Close(); }

    void on_create() override;
    void on_update() override;

    static void describe(Class<UIMastery>);

private:
    void ClickTab();
    void Learn(Ref<MasteryItem>, FieldUnitPtr);
    Sequence ShowLearnt(Ref<MasteryItem>, bool isGradeLearnt);

    std::vector<Ref<Toggle>> tabs;
    Ref<MasteryScroll> masteryScroll;
    Ref<Object> masteryToolTip, emptyText;
    Ref<Label> rewardAmount;
    Ref<Object> explained;  // by the tooltip
    Running masteryUpgrade; // nothing else is learnt meanwhile
};

} // namespace quillhaven
