/*
 * Shows one slot of a workshop and decides what a touch on it does. What is made there, the time
 * left, the price and whether the slot is reached are read anew from the unit on each call, not
 * kept in the box. Picture, texts and touch test them in a fixed order, and the first that applies
 * wins. ShowSlot has to run before a touch, since the handlers use the unit it stores.
 */
#include "production/workshops/product_box.h"

#include "buildings/upgrades/ui_upgrade.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "production/production_tables.h"
#include "production/queues/craft_queue.h"
#include "production/slot_work.h"
#include "shops/hv_cash_popup.h"
#include "shops/ui_popup.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int byLevel = 1; // the slot that opens with the building's level

// In a FIELD_FACTORY_V2 the count of slots decides. Elsewhere only slot 1 waits for a level; the
// others are reached from the start, though they may still have a price.
bool IsReached(const FieldUnit& unit, int slot)
{
    if (unit.unit_type == FIELD_FACTORY_V2)
        return slot < unit.product_slot_count; // the barn's own screen sells the others
    return slot != byLevel || unit.level >= unit._unit_DB().slot_unlockLV;
}

} // namespace

bool IsSlotOpen(const FieldUnit& unit, int slot)
{
    return slot < unit._unit_DB().slot_num && IsReached(unit, slot) && PriceOfCraftSlot(unit, slot) == 0;
}

const LayoutClasses productBoxClass{classOf<ProductBox>};

void ProductBox::describe(Class<ProductBox> c)
{
    using T = ProductBox;
    c.base<Button>();
    c.fields<&T::productSprite, &T::productTime, &T::productState, &T::productCash>();
    // The name bound here leads to Finish, not to the method ProductSlotComplet, which hands out
    // what is done.
    c.method("ProductSlotComplet", &T::Finish);
}

// What it shows

void ProductBox::ShowSlot(FieldUnitPtr unit, int number)
{
    fieldUnit = std::move(unit);
    slot = number;
    const s_Material& made = fieldUnit->pMtrlData[size_t(slot)];
    const int price = PriceOfCraftSlot(*fieldUnit, slot);
    // An empty slot counts as having no time left, without asking its entry for a time.
    const Duration left = made.material_index > 0 ? made.MtrlTimeSpan() : Duration();
    productTime->text = left > Duration() ? IntSecondToTimeStringForLab(int(left.wholeSeconds())) : "";
    productCash->object().setActive(price > 0);
    productCash->text = toText(price);
    // The state gives way to a running time, a price or a picture held over the slot, so it never
    // stands beside them.
    productState->text = left > Duration() || price > 0 || !hovering.empty() ? "" : StateText();
    productSprite->spriteName = Picture();
}

std::string ProductBox::Picture() const
{
    const s_Material& made = fieldUnit->pMtrlData[size_t(slot)];
    const s_ProductUi& looks = productUiAllData.find(fieldUnit->unit_index);
    // While work runs, the building's own picture, if it has one, replaces the product's icon. A
    // product comes before the hovering icon, so dragging over an occupied slot does not change
    // its picture.
    if (made.material_index > 0 && made.MtrlTimeSpan() > Duration() && !looks.product_bef_img.empty())
        return looks.product_bef_img;
    return made.material_index > 0                  ? made.icon
           : !hovering.empty()                      ? hovering
           : PriceOfCraftSlot(*fieldUnit, slot) > 0 ? "task_icon_plus"
           : !IsReached(*fieldUnit, slot)           ? "task_icon_lock"
                                                    : "";
}

// ShowSlot asks for this only when no time is left, so a material in the slot means that it is
// done. A slot not yet reached, with slot_unlockLV at 5, reads "LV.5" followed by text 193.
std::string ProductBox::StateText() const
{
    constexpr int ready = 192, needed = 193, empty = 194;
    if (fieldUnit->pMtrlData[size_t(slot)].material_index > 0)
        return Text(ready);
    if (fieldUnit->unit_type == FIELD_FACTORY_V2 && !IsReached(*fieldUnit, slot))
        return "";
    return IsReached(*fieldUnit, slot) ? Text(empty)
                                       : "LV." + toText(fieldUnit->_unit_DB().slot_unlockLV) + Text(needed);
}

void ProductBox::ShowHovering(const std::string& icon)
{
    // Only kept here; the box looks different from the next ShowSlot on.
    hovering = icon;
}

// How it is touched

void ProductBox::on_click()
{
    PlayClick();
    SelectProductSlot();
}

// Running work leads to the offer to finish it, and finished work is taken. Only a slot that gave
// nothing goes on to its price, and only one without a price to the upgrade screen. An empty slot
// that is reached and paid for does nothing.
void ProductBox::SelectProductSlot()
{
    const s_Material& made = fieldUnit->pMtrlData[size_t(slot)];
    if (made.material_index > 0 && made.MtrlTimeSpan() > Duration())
        return AskToFinish();
    if (ProductSlotComplet())
        return;
    if (const int price = PriceOfCraftSlot(*fieldUnit, slot); price > 0)
        return AskToBuy(price);
    if (!IsReached(*fieldUnit, slot))
        if (const auto screen = OpenScreen<UIUpgrade>())
            screen->UIUpgradeStart(fieldUnit, 0);
}

bool ProductBox::ProductSlotComplet()
{
    // False means that nothing was handed over, which callers take as the sign to go on to the
    // slot's other uses.
    const auto done = CollectSlot(fieldUnit, slot);
    if (done)
        PartOf<FieldUnitObject>(fieldUnit)->DropItem(*done, {.startTarget = object(), .uiTarget = true});
    return bool(done);
}

void ProductBox::AskToFinish()
{
    constexpr int rightNow = 138;
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = object();
    popup->price->text = "x " + toText(PriceToFinish(*fieldUnit, slot));
    popup->QuickProduct(Text(rightNow), slot);
}

void ProductBox::Finish(int asked) // the box may show another slot by now
{
    FinishSlot(fieldUnit, asked);
}

void ProductBox::AskToBuy(int price)
{
    // Slots count from 0 here but from 1 in the lesson's step, so slot 2 adds a 3 to the name.
    doGuided("SlotBoxQuickBuy"_lesson + std::to_string(slot + 1), [&] {
        DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, fieldUnit->unit_index,
                                                          fieldUnit->guid);
        const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
        popup->StartCashPopupSlotOpen(fieldUnit->unit_type, fieldUnit->guid, fieldUnit->unit_index, price, slot);
        // The answer can come when the box is gone, so the callback keeps a Ref and tests it
        // before use.
        popup->OkBtnClickCallback = [self = Ref(*this)](const auto&) {
            if (self)
                self->UnlockSlot();
        };
    });
}

// The server has opened it.
void ProductBox::UnlockSlot()
{
    // Read before the slot is opened, because an open slot has a price of 0 and the sum to spend
    // would be lost.
    const int price = PriceOfCraftSlot(*fieldUnit, slot);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "슬롯 확장", fieldUnit->unit_index, slot, price);
    UserDataManager::Instance()->SpendCash(price);
    OpenCraftSlot(*fieldUnit, slot);
}

} // namespace quillhaven
