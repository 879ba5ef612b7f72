// A resident asks for goods, and the player gives them: from the storehouse, bought on the spot, or for a coupon.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/slider.h"
#include "town/people/vip_controller.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/coupon_button.h"

namespace quillhaven
{

class PendingAnswer;

class UIPanelCharHelpScript : public HVUIPanelInterface
{
public:
    void StartUICharHelp(const Ref<VipController>&);
    void ExitBtnClick() override;

    void on_update() override;

    static void describe(Class<UIPanelCharHelpScript>);

private:
    const s_VipData& Resident() const;
    void ShowRequest();
    void ShowGrade();
    void ShowEvent();
    void OfferTimeSale();

    void ClickProductHelp();
    void AskMtrlItemOK();
    void UseCoupon() { CouponUse(*couponButton, *couponButton_2); }
    void UseCoupon_2() { CouponUse(*couponButton_2, *couponButton); }
    void CouponUse(CouponButton&, CouponButton& other);
    Sequence GiveBought(PendingAnswer goods);

    Ref<VipController> resident;

    Ref<Object> heroModelFrame, gTimeSaleTrans, gaugeGroup;
    Ref<Object> gTimeSale; // a banner beside it
    Ref<Label> charName, mtrl_name, count_1, count_2, helpLevelLabel, helpTotLabel, rewardGoldLabel, rewardExpLabel;
    Ref<Countdown> time;
    Ref<TextureView> mtrl_img, skin_top, operEventItemTexture;
    Ref<Slider> gaugeSlider, helpSlider;
    Ref<CouponButton> couponButton, couponButton_2;
};

} // namespace quillhaven
