#include "shops/orders/elephant_item.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/material_tables.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "shops/orders/ui_elephant_shop.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses elephantItemClass{classOf<ElephantItem>};

void ElephantItem::describe(Class<ElephantItem> c)
{
    using T = ElephantItem;
    DescribeRow(c);
    c.fields<&T::boxBack, &T::boxCover, &T::boxClose, &T::checkMark, &T::mtrlReward, &T::adReward,
             &T::rewardAmimalFoodObj, &T::foodTexture, &T::rewardGold, &T::rewardExp, &T::adRewadAmount>();
    c.click("boxBack", &T::OnClick);
}

Ref<UIElephantShop> ElephantItem::Screen() const
{
    return object().getAbove<UIElephantShop>();
}

bool ElephantItem::IsForVideo() const
{
    const s_ElephantShopAd& video = FieldUnitManager::Instance()->elephantShopAd;
    return video.shopNum == shopNum && video.slotIndex == RowIndex();
}

std::string ElephantItem::HelpText() const
{
    return formatText("{0},{1},{2}", materialInfo.product_index, materialInfo.product_qty, shopNum);
}

void ElephantItem::ElephantItemSet(const s_Order_material_info& order, int index, int board)
{
    shopNum = board;
    Keep(order, index);
    const bool isForVideo = IsForVideo();
    mtrlReward->setActive(!isForVideo);
    adReward->setActive(isForVideo);
    rewardAmimalFoodObj->setActive(order.product_reward_animal_food > 0);
    if (order.product_reward_animal_food > 0)
        IconTextureSetByRewardDate(foodTexture, {e_RewardType::Mater, order.product_reward_animal_food});
    ShowBox(order.product_reward_state == 1);
    ShowHelp();
    ShowIcon(isForVideo ? "image_icon" : materialAllData.find(order.product_index).icon);
    adRewadAmount->text = toText(FieldUnitManager::Instance()->elephantShopAd.cashReward);
    rewardGold->text = toText(order.product_reward_gold);
    rewardExp->text = ExpText();
    MtrlAmountSet();
}

void ElephantItem::ShowBox(bool isDelivered)
{
    boxBack->spriteName = isDelivered ? "task_step1_slot_empty_complete" : "task_step1_slot_empty_normal";
    boxCover->spriteName = boxBack->spriteName + "_mask";
    boxClose->setActive(isDelivered);
    checkMark->setActive(isDelivered);
    mtrlTexture->object().setActive(!isDelivered);
}

// The reward was for who came, and their face stands in its place.
void ElephantItem::SetHelpPhoto()
{
    DeliveryRow::SetHelpPhoto();
    mtrlReward->setActive(false);
    rewardAmimalFoodObj->setActive(false);
}

void ElephantItem::OnClick()
{
    if (elephantItemClick)
        elephantItemClick(*this);
}

void ElephantItem::AdView()
{
    Screen()->adViewItem = this;
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::ElephantShop);
}

// --- It is delivered

// The lid falls onto the box, and is ticked.
void ElephantItem::ShowDelivered()
{
    constexpr double fall = 0.25;
    constexpr float high = 90;
    ShowBox(true);
    const vec3 closed = boxClose->position();
    boxClose->setPosition(closed + vec3(0, high, 0));
    PositionTween::begin(*boxClose, fall, closed);
    checkMark->setScale(vec3(0));
    ScaleTween::begin(*checkMark, fall, vec3(1)).delay = fall;
}

void ElephantItem::Leave(const s_Order_material_info&)
{
    constexpr int firstSound = 100;
    const FieldUnitPtr board = Board();
    if (!IsForVideo())
        Screen()->ProductFall(materialAllData.find(materialInfo.product_index).icon);
    HVSoundManager::Instance()->StartSound(firstSound + board->unit_type - FIELD_ELEPHANT_BOARD_1);
    if (const auto model = PartOf<unit_model_script>(board))
    {
        model->PlayReady();
        model->Call_CheckAniState(board, unit_model_script::AfterReady);
    }
}

void ElephantItem::GoOn(const s_Order_material_info& answer)
{
    const auto screen = Screen();
    screen->AllMtrlAmountSet();
    screen->CouponCountCheck();
    screen->reviewConvNum = answer.review_conv_num;
    screen->mtrlLoad = false;
    screen->ElephantShopMtrlDelivery();
}

void ElephantItem::HelperIsThanked()
{
    Screen()->ElephantShopMtrlDelivery();
}

Ref<Object> ElephantItem::Counter(e_RewardType kind) const
{
    const auto screen = Screen();
    return kind == e_RewardType::Gold          ? screen->goldObj
           : kind == e_RewardType::Cash        ? screen->cashObj
           : kind == e_RewardType::SocialPoint ? screen->spObj
                                               : nullptr;
}

} // namespace quillhaven
