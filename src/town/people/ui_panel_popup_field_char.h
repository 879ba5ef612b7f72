// Somebody who may live in the town: who they are, and what the player can do about it now, which is to invite them, to
// give them a place, to let them rest, or to raise them.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "town/people/char_ani_controller.h"
#include "town/people/residents.h"
#include "town/people/visitor_tables.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class BuildingItemFieldCitizen;

class UIPanelPopupFieldChar : public GuidedScreen
{
public:
    void StartPopupFieldChar(const s_VipData&, Ref<BuildingItemFieldCitizen> row, int castleLevel);
    void SetPopupFieldChar(const s_VipData&); // the resident has changed

    static void describe(Class<UIPanelPopupFieldChar>);

private:
    const s_VipInfoData& Kind() const { return vipInfoDataList.find(vipData.vip_index); }
    bool HasRoom() const;
    void ShowProfile();
    void ShowGauge();
    void ShowButtons();
    void ShowPrice();
    Sequence CoFieldCharAni(Ref<CharAniController> figure);

    void BuyBtnClick();
    void BuyOkBtnClick();
    void OkBtnClick();
    void RestBtnClick();
    void UpgradeBtnClick();
    void ExitBtnClick() override { LeaveWithClick(); }
    void Close() override;

    s_VipData vipData;
    Ref<BuildingItemFieldCitizen> fieldCitizen; // the row of the shop
    int curCastleLevel = 0;
    bool btn_IsClick = false; // the server has been asked

    Ref<Object> heroModelFrame, lockObj, buyBtn, buyOkBtn, restBtn, upgradeBtn, placedMark;
    Ref<Label> titleLabel, ageLabel, jobLabel, careerLabel, personalityLabel, wordLabel, storyLabel, lockLabel,
        rewardGaugeLabel, buyAmountLabel;
    Ref<Sprite> buySprite;
    Ref<TextureView> thumbnailTexture;
    Ref<Button> okBtn;
    Ref<Slider> rewardGauge;
    Running Co_FieldCharAni;
};

} // namespace quillhaven
