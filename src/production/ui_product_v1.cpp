/*
 * Shows one workshop's slots and handles what the player does with them. SelectBuilding must come
 * first, as it sets the _fieldUnit that the rest reads. on_update draws the slots anew from that
 * unit, so the handlers change the unit and need not redraw them. A touch goes through
 * SelectProductSlot: a locked slot leads to the cash popup and CashCompleteCallback, an open one
 * to ProductSlotCompletEnd, which either takes the product or asks for payment to finish it. The
 * stock count is not part of on_update and needs ShowStock.
 */
#include "production/ui_product_v1.h"

#include <array>

#include "buildings/ui_upgrade.h"
#include "core/analytics.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "net/db_send_manager.h"
#include "production/material_stock.h"
#include "production/product_ani.h"
#include "production/product_start.h"
#include "production/production_tables.h"
#include "production/slot_work.h"
#include "production/ware_info.h"
#include "town/input/field_unit_object.h"
#include "town/input/town_camera.h"
#include "town/input/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_cash_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int slotCount = 5, firstForSale = 2;

// What each of the last slots still costs in this building; none once it is open.
int* PriceIn(FieldUnit& unit, int slot)
{
    // The array is local, but its pointers lead into the unit, so writing through the result
    // changes the unit itself. Slots 0 and 1 have no price and give null; slot 3 gives prices[1],
    // which is slot4_cash.
    const std::array prices{&unit.slot3_cash, &unit.slot4_cash, &unit.slot5_cash};
    return slot < firstForSale || slot >= slotCount ? nullptr : prices[size_t(slot - firstForSale)];
}

} // namespace

void UIProductV1::describe(Class<UIProductV1> c)
{
    using T = UIProductV1;
    c.field("productBg", &T::productBg).field("titleLabel", &T::titleLabel);
    c.field("dragProductItem", &T::dragProductItem).field("productInvenCount", &T::productInvenCount);
    c.field("priceLabel", &T::priceLabel);
    c.field("productSlot", &T::productSlot, "", slotCount).field("productSprite", &T::productSprite, "", slotCount);
    c.field("productTime", &T::productTime, "", slotCount).field("productState", &T::productState, "", slotCount);
    c.field("productCash", &T::productCash, "", slotCount).field("productAni", &T::productAni, "", slotCount);
    // The buttons count from 1, the slots from 0: productSlot3 touches slot 2.
    c.click("productSlot1", &T::Touch<0>).click("productSlot2", &T::Touch<1>).click("productSlot3", &T::Touch<2>);
    c.click("productSlot4", &T::Touch<3>).click("productSlot5", &T::Touch<4>);
    c.click("exitBtn", &T::ExitBtnClick).click("upgradeBtn", &T::ProductUpgrade);
}

void UIProductV1::SelectBuilding(std::shared_ptr<FieldUnit> unit)
{
    _fieldUnit = std::move(unit);
    const auto screens = UiManager::Instance();
    const auto state = StateManager::Instance();
    if (!TutorialManager::Instance()->TutorialState())
    {
        state->activeFullUI = false;
        state->activeFullDragUI = true;
    }
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    // One above this panel, so that the storehouse display isn't hidden behind it.
    screens->GetWareInfo()->object().get<Panel>()->depth = object().get<Panel>()->depth + 1;
    FieldCamMoveToTarget(_fieldUnit->cur_Prefab, true, 0.7f);

    const FieldUnitData_DB& kind = _fieldUnit->_unit_DB();
    const s_Material product = NewProduct(*_fieldUnit);
    productBg->spriteName = productUiAllData.find(_fieldUnit->unit_index).ui_bg;
    titleLabel->text = formatText("[ec2c17]LV.{0}[-]  [ffffff]{1}[-]", _fieldUnit->level, kind.name);
    priceLabel->text = product.product_tot_gold > 0 ? formatText("[1d3163]{0}[-]", product.product_tot_gold) : "";
    dragProductItem->SetProduct(product);
    for (int slot = 0; slot < slotCount; ++slot)
    {
        // The level opens slots without payment: at level 3 the prices of slots 2 and 3 drop to 0,
        // while slot 4 keeps its own until level 4 or a purchase.
        if (int* price = PriceIn(*_fieldUnit, slot); price && _fieldUnit->level >= slot)
            *price = 0;
        productSlot[size_t(slot)]->setActive(slot < kind.slot_num);
    }
    ShowStock();
    // Fills the slots at once, so those of the workshop before don't linger until the next update.
    on_update();
}

void UIProductV1::ShowStock()
{
    constexpr int held = 219;
    // Takes the material from dragProductItem, so SetProduct must have run before.
    productInvenCount->text =
        Text(held) + toText(MaterialInvenCountByIndex(dragProductItem->productItem.material_index));
}

// Its slots

int UIProductV1::PriceOf(int slot) const
{
    const int* price = PriceIn(*_fieldUnit, slot);
    return price ? *price : 0;
}

void UIProductV1::on_update()
{
    for (int slot = 0; _fieldUnit && slot < slotCount; ++slot)
        ShowSlot(slot);
}

void UIProductV1::ShowSlot(int slot)
{
    constexpr int done = 192, empty = 194;
    const auto place = size_t(slot);
    const s_Material& making = _fieldUnit->pMtrlData[place];
    const s_ProductUi& looks = productUiAllData.find(_fieldUnit->unit_index);
    // A material with time left shows the clock and no word. At zero the clock goes, and the word
    // for done and the finished picture take its place.
    const bool isTaken = making.material_index > 0, isDone = isTaken && making.MtrlTimeSpan() == Duration();
    productCash[place]->text = IsLocked(slot) ? toText(PriceOf(slot)) : "";
    productTime[place]->text =
        isTaken && !isDone ? IntSecondToTimeString(int(making.MtrlTimeSpan().wholeSeconds())) : "";
    productState[place]->text = isDone ? Text(done) : isTaken || IsLocked(slot) ? "" : Text(empty);
    productSprite[place]->object().setActive(isTaken);
    productSprite[place]->spriteName = isDone ? looks.product_aft_img : looks.product_bef_img;
}

void UIProductV1::ProductItemStart(int slot)
{
    const bool isOpen = slot < _fieldUnit->_unit_DB().slot_num && !IsLocked(slot);
    // The animation runs only if BeginOwnProduct succeeds; for a locked slot, or one beyond
    // slot_num, it isn't even tried.
    if (isOpen && PartOf<FieldUnitObject>(_fieldUnit)->BeginOwnProduct(slot))
        productAni[size_t(slot)]->ProductAniStart(productUiAllData.find(_fieldUnit->unit_index));
}

void UIProductV1::SelectProductSlot(int slot)
{
    constexpr int sound = 2;
    const std::string step = "SlotBoxQuickBuy" + std::to_string(slot + 1);
    const auto tutorial = TutorialManager::Instance();
    HVSoundManager::Instance()->StartSound(sound);
    if (!IsLocked(slot))
        return ProductSlotCompletEnd(slot);
    // The tutorial can hold back a purchase here, but not a touch on an open slot, which has
    // already gone its way above. Slot 2 asks for SlotBoxQuickBuy3.
    if (!tutorial->TutorialPassByValue(step))
        return;
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, _fieldUnit->unit_index,
                                                      _fieldUnit->guid);
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>(e_UiPanel_HVCash);
    popup->StartCashPopupSlotOpen(FIELD_FACTORY_V1, _fieldUnit->guid, _fieldUnit->unit_index, PriceOf(slot), slot);
    // Holds the panel by Ref and the slot by value, since both are needed after this method has
    // returned.
    popup->OkBtnClickCallback = [self = Ref(*this), slot](const auto&) { self->CashCompleteCallback(slot); };
    tutorial->TutorialNextStep(step);
}

void UIProductV1::CashCompleteCallback(int slot)
{
    const int price = PriceOf(slot);
    StateManager::Instance()->activeFullUI = false;
    // If the cash can't be taken, the price stays, and with it the lock.
    if (!UserDataManager::Instance()->AddCash(-price, true, false))
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "슬롯 확장", _fieldUnit->unit_index, slot, price);
    *PriceIn(*_fieldUnit, slot) = 0;
}

void UIProductV1::ProductSlotCompletEnd(int slot)
{
    constexpr int question = 138, yes = 198, no = 953;
    const s_Material& making = _fieldUnit->pMtrlData[size_t(slot)];
    // An empty slot passes here too; ProductSlotComplet ignores it, so no payment is asked for
    // nothing.
    if (making.material_index == 0 || making.MtrlTimeSpan() == Duration())
        return ProductSlotComplet(slot);
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupNew);
    popup->StartHVPopupNewScriptTwoBtn(Text(yes), Text(no),
                                       formatText("{0}\nx {1}", Text(question), PriceToFinish(*_fieldUnit, slot)));
    // Keeps its own share of the unit, so a yes finishes the slot that was asked about even if the
    // panel has since turned to another workshop.
    popup->OkBtnRetutn = [unit = _fieldUnit, slot](const auto&) { FinishSlot(unit, slot); };
}

void UIProductV1::ProductSlotComplet(int slot)
{
    const auto place = size_t(slot);
    const s_Material& making = _fieldUnit->pMtrlData[place];
    if (making.material_index == 0 || making.MtrlTimeSpan() > Duration())
        return;
    // CollectSlot may give nothing; then no item drops, but the count is still refreshed.
    if (const auto done = CollectSlot(_fieldUnit, slot))
        PartOf<FieldUnitObject>(_fieldUnit)->DropItem(*done, {.startTarget = productSlot[place], .uiTarget = true});
    ShowStock();
}

// Leaving

void UIProductV1::ExitBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("BackArea"))
        return;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true});
    tutorial->TutorialNextStep("BackArea");
}

void UIProductV1::ProductUpgrade()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("BuildUpgadeStartButton"))
        return;
    // The closed panel still holds _fieldUnit, which the upgrade screen is given below.
    UiManager::Instance()->CloseUiPanelGameObj(object());
    StateManager::Instance()->activeFullUI = true;
    if (const auto screen = OpenScreen<UIUpgrade>(e_UiPanel_Upgrade))
        screen->UIUpgradeStart(_fieldUnit, 1);
}

} // namespace quillhaven
