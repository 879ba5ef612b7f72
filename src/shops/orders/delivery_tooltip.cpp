#include "shops/orders/delivery_tooltip.h"

#include <algorithm>

#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/touch_events.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_source.h"
#include "production/storehouse/material_stock.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "rewards/reward_icons.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/ui_elephant_shop.h"
#include "shops/orders/whale_shop_item.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/slots.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses deliveryTooltipClasses{classOf<ElephantShopItemToolTip>, classOf<WhaleShopItemToolTip>};

// --- What both show

void DeliveryTooltip::Show(DeliveryRow& shown, const Plan& plan)
{
    row = &shown;
    object().setActive(true);
    mtrlName->text = materialAllData.find(row->materialInfo.product_index).name;
    const bool isEnough = MaterialInvenCountByIndex(row->materialInfo.product_index) >= row->materialInfo.product_qty;
    helpButton->get<Button>()->setEnabled(!isEnough && !IsHelpOnTheWay());
    couponButton->Offer(eCouponItem::MTRL);
    couponButton_2->Offer(row->Kind().coupon);
    Arrange(plan);
    ShowSource();
}

int DeliveryTooltip::CouponCount() const
{
    return int(couponButton->object().activeSelf()) + int(couponButton_2->object().activeSelf());
}

// The coupons that there are, and below them the button that delivers. Friends neither ask for help nor make the goods.
void DeliveryTooltip::Arrange(const Plan& plan)
{
    for (const auto& button : {helpButton, linkButton})
        button->setActive(!IsFriendTown());
    size_t place = 0;
    for (const Ref<Object>& button : {Ref(couponButton->object()), Ref(couponButton_2->object()), loadButton})
        if (button->activeSelf())
            button->setPosition(vec3(0, plan.places.at(place++), 0));
    mainSprite->height = plan.heights.at(size_t(CouponCount()));
}

void DeliveryTooltip::ShowSource()
{
    const s_Material& material = materialAllData.find(row->materialInfo.product_index);
    const int seconds = SecondsToMake(material);
    itemInfoLabel->text = SourceOf(material);
    timeGroup->setActive(seconds > 0);
    timeLabel->text = IntSecondToTimeLabel2(seconds, 0);
}

void DeliveryTooltip::Hide()
{
    object().setActive(false);
}

// --- What can be done

std::string DeliveryTooltip::LoadLesson() const
{
    const bool isWhale = row->Kind().help == HelpKind::Whale;
    return (isWhale ? "WhaleShopMtrlLoad"_lesson : "ElephantShopMtrlLoad"_lesson) + toText(row->RowIndex() + 1);
}

std::string DeliveryTooltip::HelpLesson() const
{
    const bool isWhale = row->Kind().help == HelpKind::Whale;
    return (isWhale ? "WhaleShopMtrlHelp"_lesson : "ElephantShopMtrlHelp"_lesson) + toText(row->RowIndex() + 1);
}

bool DeliveryTooltip::MtrlLoad()
{
    PlayClick();
    if (!MayDeliver())
        return false;
    Hide();
    const s_Order_material_info& order = row->materialInfo;
    const NeededItems missing = MissingOf({{.index = order.product_index, .value = order.product_qty}});
    if (missing.empty())
    {
        DBSend_GetNpcShopRewardOne(*row);
        return true;
    }
    const auto popup = OpenScreen<UIPanelHVMaterialCashPopup>();
    popup->StartMaterialCashPopup(missing, 0, 1, true);
    // The row may show another order by then.
    popup->OkBtnClickCallback = [row = row, stamp = row->Stamp()](int, int) {
        if (row && row->Stamp() == stamp)
            row->MtrlBuyOrderOk();
        else
            DBSendManager::Instance()->OfferEnded();
    };
    popup->OkCancelClickCallback = callOf(this, &DeliveryTooltip::DeliveryIsCancelled);
    return false;
}

void DeliveryTooltip::CouponUse(int slot)
{
    PlayClick();
    CouponButton &pressed = slot == 1 ? *couponButton : *couponButton_2,
                 &other = slot == 1 ? *couponButton_2 : *couponButton;
    other.Ask(false);
    if (!pressed.Press() || !MayDeliver())
        return;
    Hide();
    DBSend_GetNpcShopRewardOne(
        *row, {.couponUse = 1, .mtrlBuy = 1, .fGuid = row->Board()->guid, .couponIndex = pressed.coupon});
}

void DeliveryTooltip::MtrlHelp()
{
    PlayClick();
    DBSend_GetNpcShopHelp(*row, OrderNumber());
    Hide();
}

void DeliveryTooltip::MtrlLink()
{
    const int material = row->materialInfo.product_index, kind = int(row->Kind().carried);
    const int building = parseNumber<int>(materialAllData.find(material).building).value_or(0);
    Hide();
    object().getAbove<HVUIPanelInterface>()->SystemCloseCall();
    const FieldUnitPtr maker = FieldUnitManager::Instance()->FieldUnitByIndex(building);
    const bool isUnderConstruction = maker && IsSite(*maker);
    const auto link = !maker                ? eMissionLink::BUILDING_SHOP
                      : isUnderConstruction ? eMissionLink::BUILDING_MTRL_INDEX
                                            : eMissionLink::MTRL_BUILDING;
    QuestManager::Instance()->MissionLink(int(link), kind, isUnderConstruction ? material : building);
}

// --- Elephants

void ElephantShopItemToolTip::describe(Class<ElephantShopItemToolTip> c)
{
    using T = ElephantShopItemToolTip;
    DescribeTooltip(c);
    c.fields<&T::mainTr, &T::arrowTr, &T::mtrlItem, &T::adItem>();
    c.click("adButton", &T::AdView);
}

void ElephantShopItemToolTip::ElephantShopItemToolTipSet(ElephantItem& item)
{
    constexpr Plan own{{490, 574, 658}, {-230, -315, -400}}, ofFriend{{322, 406, 490}, {-59, -145, -230}};
    constexpr int inColumn = 3, withoutGoods = 322;
    Show(item, IsFriendTown() ? ofFriend : own);
    mtrlItem->setActive(!item.IsForVideo());
    adItem->setActive(item.IsForVideo());
    if (item.IsForVideo())
        mainSprite->height = withoutGoods;

    // Beside its box, and as far up as the screen ends below.
    constexpr float abovePointer = 148, lowest = -520;
    const bool isLeft = item.RowIndex() < inColumn;
    const float end = item.object().position().y + abovePointer - float(mainSprite->height);
    const float raised = std::max(lowest - end, 0.f);
    mainTr->setPosition(vec3(isLeft ? 75 : -540, raised - 181, 0));
    arrowTr->setPosition(vec3(isLeft ? -180 : 180, -abovePointer - raised, 0));
    arrowTr->setAngles(vec3(0, 0, isLeft ? 180 : 0));
}

void ElephantShopItemToolTip::AdView()
{
    PlayClick();
    object().setActive(false);
    row->object().get<ElephantItem>()->AdView();
}

bool ElephantShopItemToolTip::MayDeliver()
{
    const auto screen = object().getAbove<UIElephantShop>();
    if (screen->ElephantMoveChk())
        return false;
    screen->mtrlLoad = true;
    return true;
}

void ElephantShopItemToolTip::DeliveryIsCancelled()
{
    object().getAbove<UIElephantShop>()->mtrlLoad = false;
}

bool ElephantShopItemToolTip::IsHelpOnTheWay() const
{
    return std::ranges::any_of(row->Lines(), [](const auto& line) { return line.product_friend_help_state > 0; });
}

int ElephantShopItemToolTip::OrderNumber() const
{
    return FieldUnitManager::Instance()->elephantshop_DB.at(row->ShopNum()).orderIndex;
}

// --- The whale

void WhaleShopItemToolTip::describe(Class<WhaleShopItemToolTip> c)
{
    using T = WhaleShopItemToolTip;
    DescribeTooltip(c);
    c.fields<&T::gArrowTrf, &T::mtrlIcon, &T::itemTex, &T::goldLabel, &T::xpLabel, &T::mtrlCount, &T::mtrlSaveCount>();
}

void WhaleShopItemToolTip::WhaleShopItemToolTipSet(WhaleShopItem& item)
{
    constexpr Plan own{{644, 724, 808}, {-370, -456, -540}}, ofFriend{{476, 560, 640}, {-204, -286, -372}};
    const s_Order_material_info& order = item.materialInfo;
    Show(item, IsFriendTown() ? ofFriend : own);
    goldLabel->text = toText(order.product_reward_gold);
    xpLabel->text = item.ExpText();
    itemTex->object().setActive(order.product_reward_animal_food > 0);
    if (order.product_reward_animal_food > 0)
        IconTextureSetByRewardDate(itemTex, {e_RewardType::Mater, order.product_reward_animal_food});
    IconTextureSetByRewardDate(mtrlIcon, {e_RewardType::Mater, order.product_index});
    item.ShowStock(*mtrlSaveCount, *mtrlCount, -1.5);
    Place(item.Line());
}

// Beside the row, and as far up as its line is down.
void WhaleShopItemToolTip::Place(int line)
{
    constexpr float x = -250, arrowX = 161;
    const bool isFull = CouponCount() == 2, isNine = row->Lines().size() >= 9;
    vec2 at(0, -148); // of the box, and of its arrow
    if (line == 1)
        at = IsFriendTown() ? vec2(140, -340) : vec2(224, -424);
    else if (line == 2 && IsFriendTown())
        at = vec2(isFull ? 320 : 185, -340);
    else if (line == 2)
        at = isFull ? vec2(404, -584) : vec2(isNine ? 353 : 269, -508);
    object().setParent(row->object(), false);
    object().setPosition(vec3(x, at.x, 0));
    gArrowTrf->setPosition(vec3(arrowX, at.y, 0));
}

bool WhaleShopItemToolTip::IsHelpOnTheWay() const
{
    const auto& lines = row->Lines();
    const size_t inLine = std::max<size_t>(lines.size() / whaleLines, 1), line = size_t(row->RowIndex()) / inLine;
    for (size_t i = 0; i < lines.size(); ++i)
        if (i / inLine == line && lines[i].product_friend_help_state == 1)
            return true;
    return false;
}

int WhaleShopItemToolTip::OrderNumber() const
{
    return FieldUnitManager::Instance()->_whaleShopProduct_DB.index;
}

} // namespace quillhaven
