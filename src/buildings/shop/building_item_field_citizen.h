// A visitor in the building shop: not to be won yet, on offer, or won and on the way to the next grade.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "town/people/citizen_manager.h"

namespace quillhaven
{

class BuildingScroll;
struct s_VipGradeData;
struct s_VipInfoData;

class BuildingItemFieldCitizen : public Component
{
public:
    s_VipData curVipData;
    int curCastleLevel = 0;

    void SetVipCitizneInfo(const s_VipData&, int castleLevel);
    void UpdateGauge();
    void BuidingItemClickCallBack(); // it was touched
    void ResetBuyButton();           // another one was
    void StartUpgrade(const s_VipData& updated);
    void OnFinishedEffect();

    void on_create() override;

    static void describe(Class<BuildingItemFieldCitizen>);

private:
    const s_VipInfoData& Kind() const;
    void ShowReward();
    void ShowPrice();

    Ref<BuildingScroll> buildingScroll;
    Ref<Sprite> background; // the row's frame
    Ref<Sprite> charTexture, rewardInfoTexture, priceSprite, rewardGauge, placedSprite;
    Ref<Label> lockLabel, charNameLabel, timeInfoLabel, rewardInfoLabel, priceLabel, rewardGaugeLabel, levelLabel,
        levelUpEffLabel;
    Ref<Object> backDecoObj, lockObj, newMark, upMark, infoGroup, buyBtnGroup, buyBtn, buyOKBtn, rewardGaugeObj,
        levelTr, levelBackEffObj, levelUpEffObj, placedObject;
    Ref<ScaleTween> levelTweenScale, levelUpEffScale;
    Ref<AlphaTween> levelUpEffAlpha;
};

} // namespace quillhaven
