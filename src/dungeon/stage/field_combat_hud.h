// Floats over a fight in the town: how it stands, how long it takes, and the offer to end it at once.
#pragma once

#include "dungeon/dungeon_records.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/slider.h"
#include "ui/widgets/coupon_button.h"

namespace quillhaven
{

class HVFieldCombatScript;
class WidgetRowLayout;

class FieldCombatHud : public Component
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/FieldCombatHud";

    void SetHVFieldCombatScript(Ref<HVFieldCombatScript>, const Ref<Object>& place);
    void StageInfo(e_StagePlay);
    void CashCompleteObjActive(bool enable);

    // With the share that is still to come
    void UpdateTimeProgerss(float left, int seconds);
    void UpdateDelayTime(float left, int seconds);

    static void describe(Class<FieldCombatHud>);

private:
    void InfoClick();
    void CashCompleteBtnClick();
    void CouponBtnClick();
    void ShowPrice();
    void ShowFinger(bool);

    Ref<Object> stageInfo0, stageInfo1, stageInfo2, stageInfo3, stageInfo4, stageInfo5; // by plays
    Ref<Object> infoGroup, cashComplete, freeLabelObj, fingerAniObj;
    Ref<Label> possibleLabel, delayTimeLabel, playTimeLabel, needCashLabel;
    Ref<Slider> playProgress, delayProgress;
    Ref<Sprite> bgSprite, readyPill;
    Ref<CouponButton> couponBtn;
    Ref<WidgetRowLayout> cashLabelPosition;
    Ref<UIFollowTargetGapPosition> follow;
    Ref<HVFieldCombatScript> parentScript;
};

void HideCashOffers(); // over all fights, unless a tutorial speaks of them

} // namespace quillhaven
