#include "shops/orders/order_cards.h"

#include <algorithm>

#include "buildings/upgrades/ui_upgrade_info.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "production/storehouse/material_stock.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "shops/orders/ui_notice.h"
#include "social/market/market_tables.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/held_count.h"

namespace quillhaven
{

const LayoutClasses orderCardClasses{classOf<NoticeItem>, classOf<NoticeSellMtrl>};

int AnimalFoodOf(const FieldSellproductData_DB& order)
{
    const bool isTraded = GameDataManager::Instance()->contShopDataDic.contains(order.orderAnimalFood);
    return isTraded ? int(order.order_material_info.size()) : 1;
}

namespace
{

struct CardLook
{
    const char *back, *frame;
};

CardLook LookOf(const NoticeItem& card)
{
    if (card.IsVideo() || card.HasReorderVideo())
        return {"dragon_btn_image", "dragon_btn_image_select"};
    const int food = card.Order().orderAnimalFood;
    if (food > 0 && !card.IsWaiting() && !GameDataManager::Instance()->contShopDataDic.contains(food))
        return {"dragon_btn_normalred", "dragon_btn_selectred"};
    return {"dragon_btn_normal", "dragon_btn_select"};
}

bool IsInStock(const s_Order_material_info& line)
{
    return MaterialInvenCountByIndex(line.product_index) >= line.product_qty;
}

} // namespace

// --- An order

void NoticeItem::describe(Class<NoticeItem> c)
{
    using T = NoticeItem;
    c.fields<&T::orderBack, &T::selectObj, &T::npcImg, &T::checkObj, &T::timeObj, &T::videoObj>();
    c.click("orderBack", &T::Click);
}

const FieldSellproductData_DB& NoticeItem::Order() const
{
    static const FieldSellproductData_DB none;
    const auto& orders = FieldUnitManager::Instance()->_fieldSellproductList_DB;
    const auto found = orders.find(Slot());
    return found == orders.end() ? none : found->second;
}

bool NoticeItem::IsReady() const
{
    const auto& lines = Order().order_material_info;
    return !lines.empty() && std::ranges::all_of(lines, IsInStock);
}

bool NoticeItem::HasReorderVideo() const
{
    return IsWaiting() && Order().reOrderAdValue > 0 &&
           !AdManager::Instance()->IsSkipAds(e_AdRewardType::DragonShopReorder);
}

void NoticeItem::SetNoticeItem(int index)
{
    noticeItemListIndex = index;
    buyRefreshOrder = byItself;
    priceOfOrder = 0;
    wait.stop();
    const bool isWaiting = IsWaiting();
    const CardLook look = LookOf(*this);
    orderBack->spriteName = look.back;
    selectObj->spriteName = look.frame;
    timeObj->setActive(isWaiting);
    videoObj->setActive(IsVideo() || HasReorderVideo());
    npcImg->object().setActive(!isWaiting);
    npcImg->spriteName = IsVideo() ? dragonShopAdAniData().image : dragonAniData.find(Order().npc_ani_key).image;
    NoticeItemCheckSet();
    if (isWaiting && SecondsLeft() == 0)
        wait = start(TakeOrder(false));
    else if (isWaiting)
        wait = start(ProgressStartNoticeTimer());
}

void NoticeItem::NoticeItemCheckSet()
{
    checkObj->setActive(IsReady());
}

void NoticeItem::SellItemAniSet(bool isSelected)
{
    selectObj->object().setActive(isSelected);
}

void NoticeItem::Click()
{
    object().getAbove<UINotice>()->ClickNotice(*this);
}

// --- The wait for the next one

int NoticeItem::SecondsLeft() const
{
    const Duration left = Order().noticeCompletTime - GameTimeManager::Instance()->g_ServerTime;
    return int(std::max(left, Duration()).wholeSeconds()); // also where no time is told
}

void NoticeItem::startNoticeTimer(Instant next, int reorderAdValue)
{
    FieldSellproductData_DB& order = FieldUnitManager::Instance()->_fieldSellproductList_DB[Slot()];
    order = {.index = order.index, .npc_ani_key = order.npc_ani_key};
    order.noticeCompletTime = next;
    order.reOrderAdValue = reorderAdValue;
    SetNoticeItem(noticeItemListIndex);
}

void NoticeItem::OrderIsCancelled(const s_DragonReorderInfo& next)
{
    const auto board = object().getAbove<UINotice>();
    board->AdItemSet();
    if (IsVideo())
        return; // it waits for nothing
    startNoticeTimer(readInstant(next.reorderTime) + 2s, next.reorderAdValue);
    board->ClickNoticeFlow(object());
}

void NoticeItem::EndWait(BuyRefreshOrder way, int price)
{
    if (!IsWaiting() || SecondsLeft() == 0 || buyRefreshOrder != byItself)
        return;
    buyRefreshOrder = way;
    priceOfOrder = price;
}

Sequence NoticeItem::ProgressStartNoticeTimer()
{
    const auto isOver = [this] { return buyRefreshOrder != byItself || SecondsLeft() == 0; };
    co_await until(isOver);
    co_await TakeOrder(true);
}

// Refused, it asks again, in the same way: who has paid will get it for that. The board turns to a card whose wait it
// has seen.
Sequence NoticeItem::TakeOrder(bool hasSeenWait)
{
    constexpr double pause = 2;
    const auto town = FieldUnitManager::Instance();
    for (;; hasSeenWait = true)
    {
        town->_fieldSellproductList_DB[Slot()].npc_ani_key = SocialShopManager::Instance()->DragonAniKeySet();
        const bool isThere = co_await DBSend_GetNpcAddOrder(Slot(), buyRefreshOrder, priceOfOrder);
        if (isThere)
            break;
        co_await seconds(pause);
    }
    town->ComputeDragonStoreExtraXP();
    SetNoticeItem(noticeItemListIndex);
    const auto board = object().getAbove<UINotice>();
    if (hasSeenWait || board->IsSelected(*this))
        board->ClickNoticeFlow(object());
}

// --- What it asks for

void NoticeSellMtrl::describe(Class<NoticeSellMtrl> c)
{
    using T = NoticeSellMtrl;
    c.fields<&T::icon, &T::mtrlCheck, &T::mtrlName, &T::mtrlSaveCount, &T::mtrlCount>();
    c.field<&T::tooltip>("icon");
    c.click("Plate", &T::ShowSources);
}

void NoticeSellMtrl::SetNoticeSellMtrl(const s_Order_material_info& line, int place)
{
    mtrlItemData = line;
    sellMtrlIdex = place;
    IconTextureSetByRewardDate(icon, {e_RewardType::Mater, line.product_index, line.product_qty});
    tooltip->SetItemInfo(line.product_index, e_UITooltipType::ACQUISITION);
    tooltip->onClickEvent = callOf(this, &NoticeSellMtrl::ShowSources);
    mtrlName->text = materialAllData.find(line.product_index).name;
    mtrlCount->text = "/" + std::to_string(line.product_qty);
    ResetNoticeSellMtrl();
}

void NoticeSellMtrl::ResetNoticeSellMtrl()
{
    const bool isThere = IsInStock(mtrlItemData);
    mtrlCheck->setActive(isThere);
    mtrlSaveCount->text = std::to_string(MaterialInvenCountByIndex(mtrlItemData.product_index));
    MarkShort(*mtrlSaveCount, !isThere);
}

void NoticeSellMtrl::ShowSources()
{
    doGuided("MtrlSlotHelp"_lesson + std::to_string(sellMtrlIdex + 1), [this] {
        PlayClick();
        const auto board = object().getAbove<UINotice>();
        const auto sources = OpenScreen<UIUpgradeInfo>();
        sources->UIUpgradeInfoSet(materialAllData.find(mtrlItemData.product_index), mtrlItemData.product_qty);
        sources->onBought = callOf(&*board, &UINotice::StockHasChanged);
    });
}

} // namespace quillhaven
