// What a board tells over each of its stages: that it is ready, how long the party will be on its way, what has
// happened there, and what the player can do about it. It knows no rules: the stage does.
#pragma once

#include <functional>

#include "dungeon/dungeon_records.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "ui/widgets/coupon_button.h"

namespace quillhaven
{

class WidgetRowLayout;
struct s_DungeonStageData;

std::string ConceptIcon(int board, const s_DungeonStageData&); // a fight, a search, a treasure, or the board's boss

class HVDGStageInfoPrefab : public Component
{
public:
    std::function<void()> ReadyBtnCallback, CompleteBtnCallback;
    std::function<void(eCouponItem)> CouponBtnCallback;

    void SetLevelCutLabel(const std::string& cutLevel); // no stage is there yet
    void SetDgStageInfoType(e_StagePlay, int board, const s_DungeonStageData&, bool isRequire);
    void HideInfo();
    void PlayTimeLabelUpdate(const std::string& time, float gauge);
    void DelayTimeLabelUpdate(const std::string& time, float gauge);

    // The offer to end the way at once
    void EnableCompleteGroup(bool shown);
    bool GetcompleteGroupActive() const { return completeGroup->active(); }
    void CompleteGroupCashCount(int cash);

    static void describe(Class<HVDGStageInfoPrefab>);

private:
    void ShowOnly(std::initializer_list<Ref<Object>> groups);
    void ShowReady(int board, const s_DungeonStageData&, bool isRequire);
    void CompleteBtnClick();
    void CouponBtnClick();
    void ReadyBtnClick();

    Ref<Object> intoReadyGroup, failGroup, accidentGroup, delayGroup, levelCutGroup, playGroup, completeGroup;
    Ref<Label> needCashLabel, levelCutLabel, playTimeLabel, delayTimeLabel, intoReadyLabel, readyTitle, readyTimeLabel;
    Ref<Sprite> intoReadySprite, readySprite;
    Ref<Slider> playTimeGage, delayTimeGage;
    Ref<Button> completeBtn;
    Ref<CouponButton> couponBtn;
    Ref<WidgetRowLayout> cashLabelPosition;
    Ref<Object> freeLabelObj;
};

} // namespace quillhaven
