#include "shops/orders/ui_elephant_shop.h"

#include <algorithm>

#include "buildings/ui_building_time.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/field/hit_box.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "production/product_effects.h"
#include "quests/levels/level_requests.h"
#include "shops/orders/coupon_switch.h"
#include "shops/orders/delivery_tooltip.h"
#include "shops/orders/elephant_chests.h"
#include "shops/orders/elephant_item.h"
#include "shops/orders/elephant_move_item.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "shops/orders/piggy_bank_meat.h"
#include "social/friends/ui_popup_help.h"
#include "social/trade_house/block_trade.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIElephantShop> elephantShopScreen{e_UiPanel_ElephantShop, "UIPanelElephantshop"};

namespace
{

void OpenElephant(const FieldUnitPtr& board)
{
    if (!FieldUnitManager::Instance()->elephantshop_DB.contains(board->unit_index))
        return UIBuildingTime::StartUnitInfo(board); // it has yet to say what it wants
    if (MayHelp(*board, size_t(board->unit_type - FIELD_ELEPHANT_BOARD_1 + 1)))
        OpenScreen<UIElephantShop>()->StartUIElephantShop(*board);
}

} // namespace

const UnitTaps elephantTaps{{FIELD_ELEPHANT_BOARD_1, OpenElephant},
                            {FIELD_ELEPHANT_BOARD_2, OpenElephant},
                            {FIELD_ELEPHANT_BOARD_3, OpenElephant}};

// The player's own: a friend's is at home.
bool IsElephantAway(int elephant)
{
    return IsOwnTown() && GetElephantShippingRate(elephant) > 0;
}

void UIElephantShop::describe(Class<UIElephantShop> c)
{
    using T = UIElephantShop;
    c.fields<&T::spObj, &T::spLabel>();
    c.field<&T::goldObj>("Money/goldObj").field<&T::cashObj>("Money/cashObj");
    c.fields<&T::elephantItem, &T::elephantMoveItem, &T::elephantToolTip, &T::elephantRewardPop>();
    c.fields<&T::elephant, &T::figure, &T::gaugeIcon, &T::elephantShopTitle, &T::gaugeNumber, &T::gaugeSlider,
             &T::keyCollider, &T::boxEffObj, &T::gAutoObj, &T::couponSwitches, &T::moveMsg>();
    c.click("exitBtn", &T::ExitBtnClick).click("keyCollider", &T::RewardBoxClick);
    c.click("guideBtn", &T::GuideBtnClick).lesson().click("gAutoBtn", &T::AutoButtonClick).lesson();
    c.click("elephantToolTip/blockObj", &T::HideTooltip);
    c.method<&T::RefreshAllMtrlAmountSet>();
}

// --- The board

void UIElephantShop::StartUIElephantShop(const FieldUnit& board)
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    for (int i = 0; i < elephantCount; ++i)
        elephantMoveItem[size_t(i)]->StandBeside(board.unit_type - FIELD_ELEPHANT_BOARD_1, i);
    ShowBoard(board);
    ShowHelpers();
}

void UIElephantShop::ShowBoard(const FieldUnit& board)
{
    constexpr std::array sizes{450, 510, 570};
    shopNum = board.unit_index;
    shippingIndex = board.unit_type - FIELD_ELEPHANT_BOARD_1;
    mtrlLoad = actionState = false;
    reviewConvNum = 0;
    deliveries.stop();

    figure->spriteName = gaugeIcon->spriteName = ElephantPicture(shippingIndex);
    figure->width = figure->height = sizes.at(size_t(shippingIndex));
    elephantShopTitle->text = ElephantName(shippingIndex);
    spObj->setActive(IsFriendTown());
    if (IsFriendTown())
        ShowMoneyOn(nullptr, nullptr, spLabel);
    gAutoObj->setActive(IsOwnTown());
    elephantToolTip->object().setActive(false);
    elephantRewardPop->object().setActive(false);
    ShowGauge();
    ShowOrders();
    CouponCountCheck();
    restart(show, Arrive());
    ElephantShopMtrlDelivery(); // it may have been full when the game was left
}

void UIElephantShop::ShowOrders()
{
    const auto town = FieldUnitManager::Instance();
    town->ComputeElephantStoreExtraXP(shopNum);
    const auto order = town->elephantshop_DB.find(shopNum);
    const size_t rows = order != town->elephantshop_DB.end() ? order->second.mtrlInfoList.size() : 0;
    for (size_t i = 0; i < elephantItem.size(); ++i)
    {
        elephantItem[i]->object().setActive(i < rows);
        if (i >= rows)
            continue;
        elephantItem[i]->ElephantItemSet(order->second.mtrlInfoList[i], int(i), shopNum);
        elephantItem[i]->elephantItemClick = [this](ElephantItem& box) { ElephantShopItemClick(box); };
    }
}

void UIElephantShop::ShowHelpers()
{
    const auto& helpers = My<OrderBoards>().elephantHelpFriendInfoList;
    if (!helpers.empty())
        OpenScreen<UIPopupHelp>()->UIPopupHelpStart(helpers);
}

void UIElephantShop::ShowGauge()
{
    const int boards = My<OrderBoards>().elephantShopOrderSaveCount;
    gaugeSlider->setValue(shareOf(boards, boardsForChest));
    gaugeNumber->text = formatText("{0}/{1}", boards, boardsForChest);
    ShowChest();
}

void UIElephantShop::ShowChest()
{
    const bool isReady = My<OrderBoards>().elephantShopOrderSaveCount >= boardsForChest;
    boxEffObj->setActive(isReady);
    Pulse(*keyCollider, isReady);
}

void UIElephantShop::AllMtrlAmountSet()
{
    for (const auto& box : elephantItem)
        if (box->object().active())
            box->MtrlAmountSet();
}

void UIElephantShop::RefreshAllMtrlAmountSet()
{
    AllMtrlAmountSet();
    TutorialManager::Instance()->TutorialNextStep("ElephantShopRefresh"_lesson);
}

bool UIElephantShop::IsBusy() const
{
    return actionState || mtrlLoad || deliveries.lasts();
}

// --- Touches

void UIElephantShop::ElephantShopItemClick(ElephantItem& box)
{
    constexpr int touch = 136;
    constexpr vec3 beside(230, 187, 0);
    HVSoundManager::Instance()->StartSound(touch);
    HideTooltip();
    const s_Order_material_info& order = box.materialInfo;
    if (IsBusy() || order.product_reward_state == 1 || (IsFriendTown() && order.product_friend_help_state != 1))
        return;
    doGuided("ElephantShopItemClick"_lesson + std::to_string(box.RowIndex() + 1), [&] {
        elephantToolTip->object().setParent(box.object(), false);
        elephantToolTip->object().setPosition(beside);
        elephantToolTip->ElephantShopItemToolTipSet(box);
    });
}

void UIElephantShop::HideTooltip()
{
    if (!IsLed())
        elephantToolTip->object().setActive(false);
}

void UIElephantShop::ChooseElephant(int chosen)
{
    const auto town = FieldUnitManager::Instance();
    const FieldUnitPtr board = town->GetUnitOfType(FIELD_UNIT_TYPE(FIELD_ELEPHANT_BOARD_1 + chosen));
    if (!board && IsOwnTown())
        return moveMsg->Say(WhereElephantIs(chosen, false));
    if (board && IsElephantAway(chosen))
        return moveMsg->Say(WhereElephantIs(chosen, true));
    const bool isTurning = elephantMoveItem.front()->IsTweeningPosition();
    if (!board || chosen == shippingIndex || IsBusy() || isTurning ||
        !town->elephantshop_DB.contains(board->unit_index))
        return;
    for (const auto& item : elephantMoveItem)
        item->ElephantMoveItemShift(shippingIndex, chosen);
    ShowBoard(*board);
}

bool UIElephantShop::ElephantMoveChk()
{
    if (!IsElephantAway(shippingIndex))
        return false;
    moveMsg->Say(WhereElephantIs(shippingIndex, true));
    return true;
}

void UIElephantShop::RewardBoxClick()
{
    if (IsOwnTown() && !IsBusy())
        elephantRewardPop->StartElephantRewardPop(shopNum, shippingIndex);
}

void UIElephantShop::GuideBtnClick()
{
    constexpr int guide = 114;
    PlayClick();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(guide, 0);
}

void UIElephantShop::ExitBtnClick()
{
    if (elephantRewardPop->object().active())
        return elephantRewardPop->ExitBtnClick();
    if (!actionState && !mtrlLoad)
        LeaveWithClick();
}

void UIElephantShop::SystemCloseCall()
{
    elephantRewardPop->object().setActive(false);
    ExitBtnClick();
}

// --- A box is filled

void UIElephantShop::ProductFall(const std::string& icon)
{
    start(DropGoods(icon));
}

Sequence UIElephantShop::DropGoods(std::string icon)
{
    constexpr int pieces = 3;
    constexpr double apart = 0.5;
    PlayClip(*elephant, "pleased");
    for (int i = 0; i < pieces; ++i)
    {
        const auto falling = instantiate("Prefabs/Q_UI_Prefabs/ProductFall", elephant);
        falling->get<quillhaven::ProductFall>()->StartProductFall(icon, 0, 1, 1390);
        co_await seconds(apart);
    }
}

void UIElephantShop::ServerViewBtnCallback()
{
    elephantToolTip->object().setActive(false);
    if (!adViewItem)
        return;
    const s_DeliveryWay byVideo{.couponUse = 1};
    mtrlLoad = true;
    DBSend_GetNpcShopRewardOne(*adViewItem, byVideo);
}

void UIElephantShop::ElephantShopMtrlDelivery()
{
    mtrlLoad = false;
    const auto& orders = FieldUnitManager::Instance()->elephantshop_DB;
    const auto order = orders.find(shopNum);
    if (order == orders.end() || order->second.mtrlInfoList.empty() || actionState || !IsOwnTown())
        return;
    const auto isDelivered = [](const s_Order_material_info& line) { return line.product_reward_state == 1; };
    actionState = std::ranges::all_of(order->second.mtrlInfoList, isDelivered);
    if (actionState)
        start(MasteryGaugeUp(DBSend_GetNpcShopRefresh(shopNum)));
}

// --- The elephant

Sequence UIElephantShop::Arrive()
{
    elephant->setActive(!IsElephantAway(shippingIndex));
    const double way = PlayClip(*elephant, "arrive");
    co_await seconds(way);
    PlayClip(*elephant, "idle");
}

// A full board is counted in elephantShopOrderSaveCount, and the next is there.
Sequence UIElephantShop::MasteryGaugeUp(PendingAnswer next)
{
    const bool wasFull = My<OrderBoards>().elephantShopOrderSaveCount >= boardsForChest;
    co_await next;
    FeedPiggyBank(PartOf<FieldUnitObject>(FieldUnitManager::Instance()->FieldUnitByIndex(shopNum)),
                  UserDataManager::Instance()->gPiggyBankData.elephantBank);
    restart(show, Leave(!wasFull));
}

// It is never quite full as it grows: the chest says that.
Sequence UIElephantShop::ProgressMasteryGauge()
{
    constexpr float most = 0.99f, perSecond = 0.6f;
    constexpr double loading = 0.8;
    const int boards = My<OrderBoards>().elephantShopOrderSaveCount;
    const float end = std::min(shareOf(boards, boardsForChest), most);
    gaugeNumber->text = formatText("{0}/{1}", boards, boardsForChest);
    while (gaugeSlider->value() < end)
    {
        gaugeSlider->setValue(std::min(gaugeSlider->value() + perSecond * float(Time::frame), end));
        co_await nextFrame();
    }
    ShowChest();
    co_await seconds(loading);
}

// Where no board is counted any more, it is off at once.
Sequence UIElephantShop::Leave(bool countsBoard)
{
    constexpr int firstVoice = 100;
    if (countsBoard)
    {
        co_await ProgressMasteryGauge();
        HVSoundManager::Instance()->StartSound(firstVoice + shippingIndex);
    }
    const double way = PlayClip(*elephant, "leave");
    co_await seconds(way);
    Depart();
}

// In the town it can be seen on its way.
void UIElephantShop::Depart()
{
    const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByIndex(shopNum);
    StartElephantShipping(shippingIndex);
    if (const auto creature = PartOf<unit_model_script>(unit))
    {
        unit->pro_state = MOVE_STATE_READY_ACT;
        creature->PlayReady();
        creature->Call_CheckAniState(unit, unit_model_script::ShipOut);
        if (const auto box = creature->object().child(size_t(0))->get<HitBox>())
            box->setEnabled(false); // until it is back
    }
    actionState = false;
    AskForReview();
    Close();
}

void UIElephantShop::AskForReview() const
{
    constexpr int knowsTheGame = 9, threeDays = 4320; // sign-ins, and minutes
    const auto user = UserDataManager::Instance();
    if (user->uInfoCallCount > knowsTheGame && user->reviewLinkState == 0 && IsOwnTown() &&
        user->GetDurationTimeFromCreateCharDate() > threeDays)
        DBSend_CheckGoodRv(reviewConvNum, 1, 0, true);
}

} // namespace quillhaven
