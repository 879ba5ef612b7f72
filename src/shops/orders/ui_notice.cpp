#include "shops/orders/ui_notice.h"

#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "engine/text.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "net/server_clock_requests.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "shops/orders/board_rules.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "social/market/market_tables.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

const GameScreen<UINotice> noticeScreen{e_UiPanel_SellNotice, "UIPanelNotice"};

const UnitTaps dragonTaps{
    {FIELD_BOARD, [](const FieldUnitPtr& board) { OpenScreen<UINotice>()->StartNotice(*board); }}};

int PriceOfWait(int seconds)
{
    return std::min(dearestOrder, Get_Instant_Cash3(seconds));
}

namespace
{

bool IsVideoOffered()
{
    return My<OrderBoards>().dragonShopAdCount > 0 && !AdManager::Instance()->IsSkipAds(e_AdRewardType::DragonShop);
}

// Where each of the goods lies: side by side, and of more than two the last ones below.
vec3 SlotPlace(size_t slot, size_t slots)
{
    constexpr float aside = 119, upper = 210, lower = 30, middle = 130;
    const bool isAlone = slots % 2 == 1 && slot + 1 == slots;
    const float x = isAlone ? 0 : slot % 2 == 0 ? -aside : aside;
    return {x, slots <= 2 ? middle : slot < 2 ? upper : lower, 0};
}

std::string NextOrderIn(int seconds)
{
    constexpr int before = 20, after = 21;
    return Text(before) + IntSecondToTimeStringForLab(seconds) + Text(after);
}

std::string PriceLabelOf(int seconds)
{
    return std::to_string(PriceOfWait(seconds));
}

} // namespace

void UINotice::describe(Class<UINotice> c)
{
    using T = UINotice;
    c.fields<&T::goods, &T::buildOrderList, &T::itemInfoBack, &T::emptyInfo, &T::waitInfo, &T::adView>();
    c.fields<&T::rewards, &T::rewardGold, &T::rewardXp, &T::rewardAmimalFoodObj, &T::rewardCash, &T::goldLabel,
             &T::exLabel, &T::foodLabel, &T::rewardCashLabel, &T::foodIcon>();
    c.fields<&T::orderBtn, &T::normalButtonLabel, &T::adButtonLabel, &T::reorderAdObj, &T::orderBtnSprite,
             &T::cashOrderBtn, &T::waitOrderLabel, &T::cashOrderBtnLabel>();
    c.fields<&T::heroModelFrame, &T::npcBalloon, &T::npcBalloonMent, &T::moveMsg>();
    c.click("orderBtn", &T::OrderOk).click("cancelBtn", &T::OrderCancel).click("exitBtn", &T::ExitBtnClick);
    c.click("cashOrderBtn", &T::OrderQuick).click("reorderAdObj", &T::OrderQuick);
}

void UINotice::StartNotice(const FieldUnit& unit)
{
    constexpr double opening = 0.5;
    board = unit.cur_Prefab->get<FieldUnitObject>();
    orderState = isEndDelayRun = false;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    DBSend_Get_ServerInfo(true);
    for (const auto& part : {itemInfoBack, waitInfo, emptyInfo})
        part->setActive(false);
    for (const auto& card : goods)
        card->object().setActive(false);
    DragonNpcModelDel();
    later(opening, [this] { ShowCards(); });
}

void UINotice::ExitBtnClick()
{
    if (!orderState)
        LeaveWithClick();
}

void UINotice::Close()
{
    DragonNpcModelDel();
    NoticeItemCheck();
    GuidedScreen::Close();
}

// --- The cards

// One that can be delivered is chosen, of several never the last; else the former one stays it.
void UINotice::ShowCards()
{
    const auto town = FieldUnitManager::Instance();
    town->ComputeDragonStoreExtraXP();
    std::vector<Ref<NoticeItem>> ready;
    const size_t orders = std::min<size_t>(town->_fieldSellproductList_DB.size(), NoticeItem::ofVideo);
    for (size_t i = 0; i < orders; ++i)
    {
        goods[i]->object().setActive(true);
        goods[i]->SetNoticeItem(int(i));
        if (goods[i]->IsReady())
            ready.push_back(goods[i]);
    }
    AdItemSet();
    if (ready.size() > 1)
        ready.pop_back();
    if (!ready.empty())
        selectItem = anyOf(ready);
    if (selectItem && !selectItem->object().activeSelf())
        selectItem = nullptr;
    for (const auto& card : goods)
        card->SellItemAniSet(card == selectItem);
    DragonShopNoticeStartSet();
    start(ShowDelivery());
    isEndDelayRun = true;
}

void UINotice::AdItemSet()
{
    NoticeItem& card = *goods[NoticeItem::ofVideo];
    if (card.object().activeSelf() == IsVideoOffered())
        return;
    card.object().setActive(IsVideoOffered());
    card.SetNoticeItem(NoticeItem::ofVideo);
    card.SellItemAniSet(false);
    if (IsSelected(card) && !IsVideoOffered())
    {
        selectItem = nullptr;
        DragonShopNoticeStartSet();
    }
}

void UINotice::ClickNotice(NoticeItem& card)
{
    constexpr int touch = 136;
    HVSoundManager::Instance()->StartSound(touch);
    if (!orderState &&
        TutorialManager::Instance()->TutorialPassByValue("OrderSlot"_lesson + std::to_string(card.Slot())))
        Select(card);
}

void UINotice::ClickNoticeFlow(const Ref<Object>& card)
{
    if (isEndDelayRun && !orderState && !(selectItem && selectItem->IsVideo()))
        Select(*card->get<NoticeItem>());
}

void UINotice::Select(NoticeItem& card)
{
    if (selectItem)
        selectItem->SellItemAniSet(false);
    selectItem = card;
    card.SellItemAniSet(true);
    DragonShopNoticeStartSet();
}

void UINotice::DragonShopNoticeStartSet()
{
    const bool isWaiting = selectItem && selectItem->IsWaiting(), isOrder = selectItem && !isWaiting;
    emptyInfo->setActive(!selectItem);
    waitInfo->setActive(isWaiting);
    itemInfoBack->setActive(isOrder);
    if (isOrder)
        SellProductListSet();
    else
        DragonNpcModelDel();
    if (isWaiting)
        ShowWait();
    if (selectItem)
        TutorialManager::Instance()->TutorialNextStep((isWaiting ? "OrderCancel"_lesson : "OrderSlot"_lesson) +
                                                      std::to_string(selectItem->Slot()));
}

void UINotice::ShowWait()
{
    const Instant end = selectItem->Order().noticeCompletTime;
    waitOrderLabel->CountTo(end, NextOrderIn);
    cashOrderBtnLabel->CountTo(end, PriceLabelOf);
    cashOrderBtn->Ask(false);
    cashOrderBtn->object().setActive(!selectItem->HasReorderVideo());
    reorderAdObj->setActive(selectItem->HasReorderVideo());
}

// --- The chosen order

void UINotice::SellProductListSet()
{
    const auto& lines = selectItem->Order().order_material_info;
    for (size_t i = 0; i < buildOrderList.size(); ++i)
    {
        Object& slot = buildOrderList[i]->object();
        slot.setActive(i < lines.size());
        if (i >= lines.size())
            continue;
        slot.setPosition(SlotPlace(i, lines.size()));
        buildOrderList[i]->SetNoticeSellMtrl(lines[i], int(i));
    }
    ShowRewards();
    orderBtnChk();
    DragonNpcModelSet();
}

void UINotice::ShowRewards()
{
    constexpr float distance = 176;
    const FieldSellproductData_DB& order = selectItem->Order();
    const bool isVideo = selectItem->IsVideo();
    goldLabel->text = toText(order.reward_gold);
    exLabel->text = std::to_string(order.reward_xp);
    if (order.happy_reward_xp > 0)
        exLabel->text += "[00CACAFF]+" + std::to_string(order.happy_reward_xp) + "[-]";
    if (order.orderAnimalFood > 0)
        IconTextureSetByRewardDate(foodIcon, {e_RewardType::Mater, order.orderAnimalFood, 1});
    foodLabel->text = std::to_string(AnimalFoodOf(order));
    rewardCashLabel->text = std::to_string(My<OrderBoards>().dragonShopAdValue);

    adView->setActive(isVideo);
    rewardGold->setActive(!isVideo);
    rewardXp->setActive(!isVideo);
    rewardAmimalFoodObj->setActive(order.orderAnimalFood > 0);
    rewardCash->setActive(isVideo);
    const auto isShown = [](const auto& reward) { return reward->activeSelf(); };
    float x = -distance * float(std::ranges::count_if(rewards, isShown) - 1) / 2;
    for (const auto& reward : rewards)
        if (isShown(reward))
            reward->setPosition({std::exchange(x, x + distance), 0, 0});
}

void UINotice::orderBtnChk()
{
    const bool isVideo = selectItem->IsVideo();
    normalButtonLabel->setActive(!isVideo);
    adButtonLabel->setActive(isVideo);
    orderBtnSprite->fillAmount = 1;
    Pulse(*orderBtn, isVideo || selectItem->IsReady());
}

void UINotice::StockHasChanged()
{
    for (const auto& card : goods)
        card->NoticeItemCheckSet();
    for (const auto& slot : buildOrderList)
        if (slot->object().active())
            slot->ResetNoticeSellMtrl();
    if (selectItem)
        orderBtnChk();
}

// --- The dragon

const s_DragonShopAniData& UINotice::Dragon() const
{
    return selectItem->IsVideo() ? dragonShopAdAniData() : dragonAniData.find(selectItem->Order().npc_ani_key);
}

void UINotice::DragonNpcModelSet()
{
    DragonNpcModelDel();
    const s_DragonShopAniData& dragon = Dragon();
    heroModel = ShowFigure(heroModelFrame, GetCharacterPrefabByModelName(dragon.model));
    if (!heroModel)
        return;
    const bool isReady = selectItem->IsReady();
    heroModel->setAngles({0, 180, 0}); // looks at the player
    MoveDragon(isReady ? dragon.ready_animation : dragon.order_animation);
    npcBalloonMent->text = isReady ? dragon.ready_ment : dragon.order_ment;
    npcBalloon->setActive(true);
}

void UINotice::DragonNpcModelDel()
{
    if (heroModel)
        heroModel->destroy();
    heroModel = nullptr;
    npcBalloon->setActive(false);
}

void UINotice::MoveDragon(const std::string& clip)
{
    if (heroModel)
        ControllerOf(*heroModel).CharAniStartByModelType("None", clip, false);
}

} // namespace quillhaven
