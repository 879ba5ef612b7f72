/*
 * Takes a slot of a building from its start, through an early finish for cash or a coupon, to the
 * storehouse. The state lies in the unit's pMtrlData, where a material_index of 0 marks an empty
 * slot. Buildings of type V0 and V2 leave their starts and harvests with ProductManager, to be
 * sent together, while the others have a request for each start. After a change to the slot,
 * ProductReActive is called on the unit, and quests and the tutorial are told.
 */
#include "production/slot_work.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "data/cash_prices.h"
#include "production/product_manager.h"
#include "production/product_requests.h"
#include "production/product_start.h"
#include "production/queues/craft_queue.h"
#include "production/queues/craft_recipe.h"
#include "production/storehouse/inventory.h"
#include "production/ui_product_drag.h"
#include "quests/quest_manager.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool TutorialAllows(const std::string& step)
{
    return TutorialManager::Instance()->TutorialPassByValue(step);
}

std::string StepOf(const s_Material& done)
{
    return "MtrlReap"_lesson + std::to_string(done.product_id);
}

int PiecesOf(const s_Material& done) // with all that workers and research have added
{
    return done.product_material + done.product_bonus_mtrl_amount;
}

// A workshop's doubled product counts once.
int PiecesForQuests(const FieldUnit& unit, const s_Material& done)
{
    // If product_material is 3 and product_bonus_mtrl_amount is 4, a doubled product of a V1
    // building puts 7 pieces into the storehouse, but quests count 7 - 3 = 4.
    return PiecesOf(done) - (unit.unit_type == FIELD_FACTORY_V1 && done.is_bouns ? done.product_material : 0);
}

bool HasRoomFor(const FieldUnitPtr& unit, int pieces)
{
    constexpr int noStorehouse = 34, storehouseFull = 35;
    const auto storehouse = FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE);
    // A lesson does without the room, but not without the storehouse itself: with none in the
    // town, the answer is no even then.
    if (storehouse && (IsLed() || WareMaterialRestCount() >= pieces)) // a lesson has to go on
        return true;
    UiManager::Instance()->GetUIProductDragScrt()->ProductDragEnd(); // one refusal ends a sweep
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    if (popup && storehouse)
    {
        popup->PopupWareVolume(Text(storehouseFull));
        popup->OkBtnCallback = callOf(*PartOf<FieldUnitObject>(unit), &FieldUnitObject::WareUpgrade);
    }
    else if (popup)
        popup->HVPopupSetting(Text(noStorehouse));
    return false;
}

// What never rests goes on, as long as the player can pay for it.
bool GoesOn(const FieldUnit& unit)
{
    return unit.unit_type == FIELD_FACTORY_V10 &&
           NewProduct(unit).product_tot_gold <= UserDataManager::Instance()->GetGold();
}

// Only the last branch gives back a request that is under way. In the other cases the result is
// empty, and the caller has nothing to wait for.
Running AskToCollect(const FieldUnit& unit, int slot)
{
    const auto products = ProductManager::Instance();
    if (GoesOn(unit))
        return {}; // the server hears of it together with what follows
    if (unit.unit_type == FIELD_FACTORY_V0)
        products->fieldProductCollectDataList.insert(unit.guid);
    else if (unit.unit_type == FIELD_FACTORY_V2)
        products->ServerSendHarvestData(slot, unit);
    else
        return DBSend_Get_CollectProdTask(slot, unit).Request();
    return {};
}

// The workshop's screen always shows the one that can be finished in front.
std::string StepToFinish(const FieldUnit& unit, int slot)
{
    // Slot 2 of another building gives the step that ends in 3, as the steps count from 1.
    return "ProductSlotQuickComplete"_lesson + std::to_string(unit.unit_type == FIELD_FACTORY_V3 ? 1 : slot + 1);
}

void MoveUpQueue(FieldUnit& unit, const s_Material& finished)
{
    // The time still left is what all later products gain. If 10 minutes were left and a later one
    // was to end in 25, it now ends in 15. Products that end earlier, and the finished one itself,
    // keep their time.
    const Duration saved = finished.MtrlTimeSpan();
    for (s_Material& later : unit.pMtrlData)
        if (later.material_index > 0 && later.MtrlCompletTime > finished.MtrlCompletTime)
        {
            later.MtrlCompletTime -= saved;
            AddLocalPushDataForFieldUnit(unit, later.slot_index);
        }
}

void CountCollected(const FieldUnit& unit, const s_Material& done)
{
    const auto quests = QuestManager::Instance();
    const bool later = IsSwept(unit.unit_type); // a sweep is counted as a whole
    quests->QuestStateChange(eMissionKind::HARVESTING_COUNT, unit.unit_att_type, 1, false, later);
    quests->QuestStateChange(eMissionKind::SPECIAL_BUILDING_HARVESTING_COUNT, unit.unit_index, 1, false, later);
    quests->QuestStateChange(eMissionKind::HARVESTING_SPECIAL_COUNT, done.product_id, PiecesForQuests(unit, done),
                             false, later);
}

// The season that it was made for had ended: the storehouse gets back what was to go into it.
void TakeBack(const FieldUnitPtr& unit, int slot)
{
    // Empties the slot but keeps what was in it, because the ingredients to give back are worked
    // out from that product.
    const s_Material begun = std::exchange(unit->pMtrlData[size_t(slot)], {});
    for (const s_NeedItemData& need : IngredientsOf(begun))
        InsertMaterialInven(need.index, need.value, false);
    unit->ProductReActive();
}

} // namespace

// How it begins

PendingAnswer FillSlot(const FieldUnitPtr& unit, int slot, const s_Material& product)
{
    PendingAnswer told = PendingAnswer::Here(); // a sweep is told as a whole
    const auto products = ProductManager::Instance();
    // A reference into the unit, so the assignment below fills the slot itself. This has to come
    // before the server is told, as the requests are given only the unit and the slot's number.
    s_Material& begun = unit->pMtrlData[size_t(slot)];
    begun = product;
    if (unit->unit_type == FIELD_FACTORY_V0)
        products->fieldProductSeedDataList[unit->guid] = BeginSlot(*unit, begun);
    else if (unit->unit_type == FIELD_FACTORY_V2)
        products->ServerSendProductData(slot, *unit);
    else
        told = DBSend_Get_SetProdTask(slot, *unit).IfEnded([unit, slot] { TakeBack(unit, slot); });
    unit->ProductReActive();
    CountBegun(*unit, begun);
    return told;
}

void CountBegun(const FieldUnit& unit, const s_Material& begun)
{
    const auto quests = QuestManager::Instance();
    const bool isSwept = unit.unit_type == FIELD_FACTORY_V0 || unit.unit_type == FIELD_FACTORY_V2;
    const bool later = unit.unit_type != FIELD_FACTORY_V1;
    if (!isSwept) // a sweep is counted as a whole
        quests->ArchiveStateChange(ARCHIVE_MtrlProduct, unit.unit_index, unit.unit_att_type, 1);
    TutorialManager::Instance()->TutorialNextStep("MtrlProduct"_lesson + std::to_string(begun.product_id));
    quests->QuestStateChange(eMissionKind::PRODUCTION_COUNT, unit.unit_att_type, 1, false, later);
    quests->QuestStateChange(eMissionKind::SPECIAL_BUILDING_PRODUCTION_COUNT, unit.unit_index, 1, false, later);
    // Starting a batch of 5 in a craft queue or a V2 building counts 5 for the quest; anywhere
    // else a start counts 1, whatever it yields.
    const int made = unit.unit_type == FIELD_FACTORY_V2 || HasCraftQueue(unit) ? begun.product_material : 1;
    quests->QuestStateChange(eMissionKind::PRODUCTION_SPECIAL_COUNT, begun.product_id, made, false, later);
}

// At once

int PriceToFinish(const FieldUnit& unit, int slot)
{
    // Worked out anew at each call from the seconds left, so FinishSlot may take another price
    // than the one a screen showed before.
    const auto left = int(unit.pMtrlData[size_t(slot)].MtrlTimeSpan().wholeSeconds());
    return IsLed() ? 0 : Get_Instant_Cash3(left);
}

std::optional<PendingAnswer> FinishSlot(const FieldUnitPtr& unit, int slot, eCouponItem coupon)
{
    const auto user = UserDataManager::Instance();
    const std::string step = StepToFinish(*unit, slot);
    const bool isQueue = HasCraftQueue(*unit);
    s_Material& making = unit->pMtrlData[size_t(slot)];
    const bool byCoupon = coupon != eCouponItem::NONE;
    const int price = byCoupon ? 0 : PriceToFinish(*unit, slot);
    // SpendCash stands last, so it is not reached when any other check refuses, and no cash goes
    // for nothing. With a coupon it is called with a price of 0. Only a queue needs room in the
    // storehouse at this point. An empty slot, or a product that is done already, is refused as
    // well.
    if (making.material_index == 0 || making.MtrlTimeSpan() == Duration() || !TutorialAllows(step) ||
        (isQueue && !HasRoomFor(unit, making.product_material)) ||
        (byCoupon && user->GetAvailableCoupon(coupon).couponIndex == eCouponItem::NONE) || !user->SpendCash(price))
        return {};
    ProductManager::Instance()->SendAll(); // it may have begun just now
    const PendingAnswer told = DBSend_SetInstantProdTask(slot, *unit, price, int(coupon));
    if (byCoupon)
        user->AddCoupon(coupon, -1, false);
    else
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "생산 즉시완료", making.material_index, 0, price);
    // Has to run before the end is set to now: it needs the time still left, and the old end to
    // tell which products come later.
    if (isQueue)
        MoveUpQueue(*unit, making);
    // Now counts as done, so CollectSlot will accept the slot.
    making.MtrlCompletTime = GameTimeManager::Instance()->g_ServerTime;
    making.started_by = 0; // whatever the server still tells of its end
    unit->ProductReActive();
    TutorialManager::Instance()->TutorialNextStep(step);
    return told;
}

// Into the storehouse

std::optional<s_Material> CollectSlot(const FieldUnitPtr& unit, int slot, Running* request)
{
    s_Material& making = unit->pMtrlData[size_t(slot)];
    // Refuses an empty slot and a product with time left. Room is needed for all pieces, those
    // added by workers and research included, since they go in together below.
    if (making.material_index == 0 || making.MtrlTimeSpan() > Duration() || !TutorialAllows(StepOf(making)) ||
        !HasRoomFor(unit, PiecesOf(making)))
        return {};
    // Asked while the product still lies in the slot, because AskToCollect gets only the unit and
    // the slot's number.
    const Running asked = AskToCollect(*unit, slot);
    if (request)
        *request = asked;
    // From here on the slot is blank. Whatever follows, the tutorial's step included, must read
    // from this copy.
    const s_Material done = std::exchange(making, {});
    InsertMaterialInven(done.product_id, PiecesOf(done), false);
    UserDataManager::Instance()->AddExp(done.product_xp + done.product_bonus_exp, false);
    if (unit->unit_type == FIELD_FACTORY_V10)
        PartOf<FieldUnitObject>(unit)->CollectCallBackAutoProd();
    else if (unit->unit_type == FIELD_FACTORY_V0)
        FieldUnitManager::Instance()->ChangeFarmPrefab(unit, unit->unit_index); // it lies bare
    unit->ProductReActive();
    CountCollected(*unit, done);
    TutorialManager::Instance()->TutorialNextStep(StepOf(done));
    return done;
}

} // namespace quillhaven
