#include "shops/orders/ui_whale_shop.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "core/state_manager.h"
#include "data/cash_prices.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "events/places/event_obj_ani.h"
#include "heroes/hero_requests.h"
#include "services/ad_manager.h"
#include "shops/orders/deliveries.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/delivery_tooltip.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/order_requests.h"
#include "shops/orders/piggy_bank_meat.h"
#include "shops/orders/whale_popups.h"
#include "shops/orders/whale_shop_item.h"
#include "social/friends/ui_popup_help.h"
#include "social/trade_house/block_trade.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIWhaleShop> whaleShopScreen{e_UiPanel_WhaleShop, "UIPanelWhaleShop"};

const UnitTaps whaleTaps{{FIELD_WHAEL_BOARD, [](const FieldUnitPtr& board) {
                              if (MayHelp(*board, 0))
                                  OpenScreen<UIWhaleShop>()->StartUIWhaleShop(*board);
                          }}};

namespace
{

const FieldSellproductData_DB& WhaleOrder()
{
    return FieldUnitManager::Instance()->_whaleShopProduct_DB;
}

Ref<FieldUnitObject> WhaleQuay()
{
    return PartOf<FieldUnitObject>(FieldUnitManager::Instance()->FieldUnitByIndex(My<OrderBoards>().whaleShopNum));
}

int SecondsUntil(Instant end)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return end > now ? int((end - now).wholeSeconds()) : 0;
}

// Two or three in a line.
vec3 PlaceOfGoods(size_t row, size_t rows)
{
    constexpr float top = 300, lineHeight = 190, aside = 240;
    const size_t inLine = rows / whaleLines, line = row / inLine, column = row % inLine;
    const float distance = 2 * aside / float(inLine - 1);
    return {distance * float(column) - aside, top - lineHeight * float(line), 0};
}

} // namespace

void UIWhaleShop::describe(Class<UIWhaleShop> c)
{
    using T = UIWhaleShop;
    c.fields<&T::spObj, &T::spLabel>();
    c.field<&T::goldObj>("Money/goldObj");
    c.fields<&T::whaleItem, &T::whaleShopRewardItem, &T::gProductCountLabelList, &T::gProductWhaleSpriteList,
             &T::gProductWhaleSpriteNameList, &T::whaleShopItemToolTip>();
    c.fields<&T::whale, &T::delivery, &T::rewardList, &T::gFriendHelpBgObj, &T::nextMtrlTitle, &T::guideBtn>();
    c.fields<&T::refreshTimeObj, &T::refreshTime, &T::deliveryButton, &T::deliveryTimeObj, &T::deliveryTime,
             &T::deliveryGauge, &T::deliveryCashLabel, &T::returnBtn, &T::adBtn, &T::adMent>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick).lesson();
    c.click("whaleShopItemToolTip/blockObj", &T::BlockTouch).lesson();
    c.click("deliveryButton", &T::WhaleShopMtrlDelivery).lesson("WhaleShopMtrlDelivery");
    c.click("returnBtn", &T::CallBack).click("adBtn", &T::WhaleAdReward).lesson();
    c.method<&T::RefreshAllMtrlAmountSet>();
}

// --- What it shows

void UIWhaleShop::StartUIWhaleShop(const FieldUnit&)
{
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    const bool isOwn = IsOwnTown();
    menuDeliveryState = SecondsUntil(My<OrderBoards>().whaleDeliveryWaitTimeDate) > 0;
    gFriendHelpBgObj->setActive(!isOwn);
    spObj->setActive(!isOwn);
    if (!isOwn)
        ShowMoneyOn(nullptr, nullptr, spLabel);
    for (const auto& part : {guideBtn, delivery, rewardList})
        part->setActive(isOwn);
    whaleShopItemToolTip->object().setActive(false);
    FieldUnitManager::Instance()->ComputeWhaleStoreExtraXP();
    ShowGoods();
    ShowDelivery();
    restart(show, Arrive());
    const auto& helpers = My<OrderBoards>().whaleHelpFriendInfoList;
    if (!menuDeliveryState && !helpers.empty())
        OpenScreen<UIPopupHelp>()->UIPopupHelpStart(helpers);
}

// While it is away, the line in the middle gives an idea of what it will want.
void UIWhaleShop::ShowGoods()
{
    constexpr int preview = 1;
    const auto& goods = WhaleOrder().order_material_info;
    for (size_t i = 0; i < whaleItem.size(); ++i)
    {
        whaleItem[i]->object().setActive(i < goods.size());
        if (i >= goods.size())
            continue;
        whaleItem[i]->SetWhaleShopItem(goods[i], int(i));
        whaleItem[i]->whaleItemClick = [this](WhaleShopItem& item) { WhaleShopItemClick(item); };
        whaleItem[i]->object().setPosition(PlaceOfGoods(i, goods.size()));
        if (menuDeliveryState && whaleItem[i]->Line() != preview)
            whaleItem[i]->object().setActive(false);
    }
    RewardLineCheck();
    const auto& rewards = WhaleOrder().reward_material_info;
    for (size_t i = 0; i < whaleShopRewardItem.size(); ++i)
    {
        whaleShopRewardItem[i]->object().setActive(i < rewards.size());
        if (i < rewards.size())
            whaleShopRewardItem[i]->SetWhaleShopRewardItem(rewards[i].whale_reward_info, int(i) < rewardLineCheckCount);
    }
}

void UIWhaleShop::ShowDelivery()
{
    const bool isAway = menuDeliveryState;
    nextMtrlTitle->setActive(isAway);
    refreshTimeObj->setActive(!isAway);
    deliveryButton->setActive(!isAway);
    deliveryTimeObj->setActive(isAway);
    returnBtn->Ask(false);
    deliveryButton->get<Button>()->setEnabled(rewardLineCheckCount > 0);
    Pulse(*deliveryButton, !isAway && rewardLineCheckCount == whaleLines);
    const Instant end = isAway ? My<OrderBoards>().whaleDeliveryWaitTimeDate : My<OrderBoards>().whaleRefreshTimeDate;
    RefreshTimeSet(Duration::ofSeconds(SecondsUntil(end)));
}

void UIWhaleShop::RefreshTimeSet(Duration left)
{
    const int seconds = int(left.wholeSeconds());
    (menuDeliveryState ? deliveryTime : refreshTime)->text = IntSecondToTimeStringForLab(seconds);
    if (!menuDeliveryState)
        return;
    deliveryCashLabel->text = toText(Get_Instant_Cash3(seconds));
    deliveryGauge->setValue(GetWhaleShippingRate());
    WhaleAdUiSet();
}

void UIWhaleShop::WhaleAdUiSet()
{
    constexpr int soonerBy = 1660;
    const FieldSellproductData_DB& order = WhaleOrder();
    const bool isOffered = order.whaleDeliveryAdValue > 0 &&
                           UserDataManager::Instance()->UserLevel() >= order.whaleDeliveryAdLv &&
                           SecondsUntil(order.whaleDeliveryAdTimeDate) == 0 &&
                           !AdManager::Instance()->IsSkipAds(e_AdRewardType::WhaleShop);
    if (isOffered && !adBtn->activeSelf())
        adMent->text = Text(soonerBy, order.whaleDeliveryAdValue);
    adBtn->setActive(isOffered);
}

// The rewards go by the number of full lines, whichever they are.
void UIWhaleShop::RewardLineCheck()
{
    const auto& goods = WhaleOrder().order_material_info;
    const size_t inLine = goods.size() / whaleLines;
    rewardLineCheckCount = 0;
    for (size_t line = 0; line < gProductCountLabelList.size(); ++line)
    {
        const auto first = goods.begin() + long(line * inLine);
        const auto full =
            std::count_if(first, first + long(inLine), [](const auto& row) { return row.product_reward_state == 1; });
        const bool isCounted = IsOwnTown() && inLine > 0, isFull = isCounted && size_t(full) == inLine;
        gProductCountLabelList[line]->text = formatText("{0}/{1}", full, inLine);
        gProductCountLabelList[line]->object().setActive(isCounted && !menuDeliveryState);
        gProductWhaleSpriteList[line]->object().setActive(isCounted && !menuDeliveryState);
        gProductWhaleSpriteList[line]->spriteName = gProductWhaleSpriteNameList.at(isFull);
        rewardLineCheckCount += isFull;
    }
}

void UIWhaleShop::WhaleShopRewardItemCheck()
{
    RewardLineCheck();
    for (size_t i = 0; i < whaleShopRewardItem.size(); ++i)
        whaleShopRewardItem[i]->SetWhaleShopRewardCheck(int(i) < rewardLineCheckCount);
    AllMtrlAmountSet();
    ShowDelivery();
    PlayClip(*whale, "pleased");
}

void UIWhaleShop::AllMtrlAmountSet()
{
    for (const auto& item : whaleItem)
        if (item->object().active())
            item->MtrlAmountSet();
}

void UIWhaleShop::RefreshAllMtrlAmountSet()
{
    AllMtrlAmountSet();
    TutorialManager::Instance()->TutorialNextStep("WhaleShopRefresh"_lesson);
}

// --- Touches

void UIWhaleShop::WhaleShopItemClick(WhaleShopItem& item)
{
    constexpr int touch = 136;
    HVSoundManager::Instance()->StartSound(touch);
    if (menuDeliveryState || voyage.lasts())
        return;
    doGuided("WhaleShopItemClick"_lesson + std::to_string(item.RowIndex() + 1), [&] {
        const s_Order_material_info& order = item.materialInfo;
        const bool isWanted = order.product_reward_state != 1 && (IsOwnTown() || order.product_friend_help_state == 1);
        whaleShopItemToolTip->object().setActive(false);
        if (isWanted)
            whaleShopItemToolTip->WhaleShopItemToolTipSet(item);
        return isWanted;
    });
}

void UIWhaleShop::BlockTouch()
{
    whaleShopItemToolTip->object().setActive(false);
}

void UIWhaleShop::GuideBtnClick()
{
    constexpr int guideToOrders = 115, guideToVoyage = 139;
    PlayClick();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(menuDeliveryState ? guideToVoyage : guideToOrders, 0);
}

void UIWhaleShop::ExitBtnClick()
{
    if (!voyage.lasts())
        LeaveWithClick();
}

void UIWhaleShop::CloseWhaleShop()
{
    if (!voyage.lasts())
        Close();
}

// --- It sets out

bool UIWhaleShop::WhaleShopMtrlDelivery()
{
    PlayClick();
    if (voyage.lasts() || rewardLineCheckCount == 0)
        return false;
    whaleShopItemToolTip->object().setActive(false);
    OpenScreen<UIWhaleShopDeliveryPop>()->StartUIWhaleShopDeliveryPop(rewardLineCheckCount);
    return true;
}

void UIWhaleShop::WhaleShopMtrlDeliveryPopOk()
{
    if (!voyage.lasts())
        voyage = DBSend_GetNpcShopReward(WhaleOrder().index, rewardLineCheckCount)
                     .Then(callOf(this, &UIWhaleShop::WhaleNewOrderSet))
                     .Request();
}

void UIWhaleShop::WhaleNewOrderSet(bool isPaid)
{
    if (!isPaid)
        return Close();
    My<OrderBoards>().whaleActive = false;
    HandOut();
    DBSend_GetNpcOrderAll();
}

// What the full lines bring. A hero is seen before all else.
void UIWhaleShop::HandOut()
{
    std::vector<s_RewardItemData> rewards;
    const s_RewardItemData* hero = nullptr;
    for (int line = 0; line < rewardLineCheckCount; ++line)
    {
        const WhaleShopRewardItem& step = *whaleShopRewardItem[size_t(line)];
        if (IsHero(step.mtrlRewardItemData.reward_kind))
            hero = &step.mtrlRewardItemData;
        else
            rewards.push_back(step.mtrlRewardItemData);
        if (step.animalFoodItemData.reward_kind == e_RewardType::Mater)
            rewards.push_back(step.animalFoodItemData);
    }
    const auto quay = WhaleQuay();
    if (rewardLineCheckCount == whaleLines)
        FeedPiggyBank(quay, UserDataManager::Instance()->gPiggyBankData.whaleBank);
    if (hero)
    {
        DBSend_GetMyHero(true);
        Close();
        return OpenScreen<UIWhaleShopCharacterReward>()->StartUIWhaleShopCharacterReward(*hero, rewards, quay);
    }
    for (const s_RewardItemData& reward : rewards)
        SendAnalyticsCustomEventGetCurrency(reward.reward_kind, "고래 배송 보상", 0, 0, reward.reward_amount);
    quay->FieldUnitDropItem(rewards, {.startTarget = object(), .uiTarget = true, .startDelay = 0.2});
    restart(show, Sail());
    voyage = show;
}

Sequence UIWhaleShop::Arrive()
{
    whale->setActive(!menuDeliveryState);
    const double way = PlayClip(*whale, "arrive");
    co_await seconds(way);
    PlayClip(*whale, "idle");
}

Sequence UIWhaleShop::Sail()
{
    const double way = PlayClip(*whale, "leave");
    co_await seconds(way);
    Close();
}

// --- It comes back earlier

void UIWhaleShop::CallBack()
{
    const int price = Get_Instant_Cash3(SecondsUntil(My<OrderBoards>().whaleDeliveryWaitTimeDate));
    PlayClick();
    if (voyage.lasts())
        return;
    if (UserDataManager::Instance()->GetCash() < price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (!returnBtn->Press())
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "고래 도착 즉시 완료", My<OrderBoards>().whaleShopNum, 0,
                                          price);
    voyage = DBSend_CallWhaleBack(WhaleOrder().index, price).Then(callOf(this, &UIWhaleShop::WhaleIsBack)).Request();
}

void UIWhaleShop::WhaleIsBack()
{
    My<Deliveries>().isShipping_WhaleStore = false;
    My<OrderBoards>().whaleActive = true;
    RemoveLocalPushDataForPushType(DELIVERY_WHALESHOP, "");
    EventObjAni(e_EventObjAniTarget_Dolphin, e_EventObjAniType_Action);
    NoticeItemCheck();
    Close();
}

void UIWhaleShop::WhaleAdReward()
{
    PlayClick();
    returnBtn->Ask(false);
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::WhaleShop);
}

void UIWhaleShop::ServerViewBtnCallback()
{
    DBSend_WhaleAdReward(My<OrderBoards>().whaleShopNum);
}

} // namespace quillhaven
