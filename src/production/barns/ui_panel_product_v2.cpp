/*
 * Runs the inside of one barn: it fills itself from the barn's record, sets out five slots, and
 * turns touches and drags on them into feeding, taking, buying and finishing at once. Slots call
 * into the panel, which changes the barn through FillSlot, CollectSlot and FinishSlot. In between,
 * on_update hands each open slot its entry of pMtrlData, so the slots follow the barn's data. The
 * offer remembers its slot by index, so it has to be closed while the list still holds the slots
 * it was shown for.
 */
#include "production/barns/ui_panel_product_v2.h"

#include "buildings/town_buff_manager.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "production/barns/product_v2_drag_drop_item.h"
#include "production/barns/product_v2_slot_pregfab.h"
#include "production/finish_offer.h"
#include "production/product_manager.h"
#include "production/product_start.h"
#include "production/production_tables.h"
#include "production/slot_requests.h"
#include "production/slot_work.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/text_hud.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int feedSound = 133;
constexpr int slotMaxCount = 5, firstSlots = 3;

// Slots count from 0 and the columns from 1: slot 3 takes slot_gold_4 and slot 4 takes
// slot_gold_5. Slots 0 to 2 belong to every barn and get an empty price.
SlotPrice PriceOf(const FieldUnitData_DB& barn, int slot)
{
    return slot < firstSlots    ? SlotPrice()
           : slot == firstSlots ? SlotPrice{barn.slot_gold_4, barn.slot_gold_4_kind}
                                : SlotPrice{barn.slot_gold_5, barn.slot_gold_5_kind};
}

void ShowMaterial(Sprite& icon, const s_Material& material)
{
    icon.spriteName = material.icon;
    const auto info = icon.object().get<HVItemInfoScript>();
    info->on_press(false);
    info->SetItemInfo(material.material_index, e_UITooltipType::ACQUISITION);
}

} // namespace

const GameScreen<UIPanelProductV2> productV2Screen{e_UiPanel_ProductV2, "UIPanelProductV2"};

void UIPanelProductV2::describe(Class<UIPanelProductV2> c)
{
    using T = UIPanelProductV2;
    c.fields<&T::backTexture, &T::titleLabel, &T::masteryGroup, &T::masteryLabel, &T::slotGroup, &T::buffStartObj,
             &T::baseItem>();
    c.field<&T::baseSprite>("baseItem");
    c.fields<&T::baseCountLabel, &T::productSprite, &T::productCountLabel>();
    c.field<&T::blockObj>();
    c.click("blockObj", &T::BlockObjClick).click("backTexture", &T::CloseOffer).click("exitBtn", &T::ExitBtnClick);
    c.click("rightArrow", &T::RightArrowBtnClick).click("leftArrow", &T::LeftArrowBtnClick);

    c.field<&T::cashCompleteGroup>();
}

void UIPanelProductV2::on_create()
{
    // A drag that reaches the backdrop counts as a touch on it, except while the food is held;
    // otherwise carrying food between two animals would close the screen.
    listenTo(*blockObj).onDragOver.push_back([this](Object&, Object&) {
        if (!baseItem->pressed())
            BlockObjClick();
    });
}

// Opening and closing

void UIPanelProductV2::StartUIPanelProductV2(FieldUnitPtr barn)
{
    fieldUnit = std::move(barn);
    const FieldUnitData_DB& kind = fieldUnit->_unit_DB();
    const s_ProductV2UiData& look = productV2UiAllData.find(kind.unit_index);
    const auto screens = UiManager::Instance();
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    baseItem->Init();
    SlotDragEnd();
    // Has to come before MakeSlots: after Browse, the list still holds the slots of the barn
    // before, and an open offer points into them.
    CloseOffer();
    cashCompleteGroup->onAccept = [this](eCouponItem coupon) { Finish(coupon); };
    // Without a look or a product there is nothing to show, so the screen leaves by itself,
    // through later and not from within this call.
    if (look.unitIndex == 0 || kind.product_info.empty())
        return (void)later(0, [this] { ExitBtnClick(); });

    // The product comes first, since the food is looked up from its craft_material1.
    endMtrl = NewProduct(*fieldUnit);
    startMtrl = materialAllData.find(endMtrl.craft_material1);
    titleLabel->text = kind.name;
    backTexture->spriteName = look.backTextureName;
    masteryGroup->setActive(fieldUnit->masteryLevel > 0);
    masteryLabel->text = toText(fieldUnit->masteryLevel);
    ShowMaterial(*baseSprite, startMtrl);
    ShowMaterial(*productSprite, endMtrl);
    UserMaterialCountReset();
    MakeSlots();
    const auto tutorial = TutorialManager::Instance();
    // The tutorial manager holds this callback, not the screen, so it can be called when the
    // screen is gone; hence the test of self.
    tutorial->ProductRefreshCallback = [tutorial, self = Ref(*this)] {
        if (!self)
            return;
        self->UserMaterialCountReset();
        tutorial->TutorialNextStep("ProductRefresh"_lesson);
    };
}

// Replaces all slots. With 3 open, slots 0 to 2 are Open, 3 is ForSale and 4 is Later; with 5 open
// nothing is for sale. A count below 3 in the record is taken as 3.
void UIPanelProductV2::MakeSlots()
{
    constexpr float apart = 225;
    const std::string layout = "Prefabs/Q_UI_Prefabs/UI_ProductV2/ProductV2SlotPregfab";
    const int open = std::max(fieldUnit->product_slot_count, firstSlots);
    for (const auto& slot : slots)
        slot->object().destroy();
    slots.clear();
    for (int i = 0; i < slotMaxCount; ++i)
    {
        using Slot = ProductV2SlotPregfab;
        const auto slot = addChild(slotGroup, layout)->get<Slot>();
        slot->object().setPosition({apart * i, 0, 0});
        slot->StartProductV2SlotPregfab(productV2UiAllData.find(fieldUnit->unit_index), i,
                                        i < open    ? Slot::Open
                                        : i == open ? Slot::ForSale
                                                    : Slot::Later,
                                        PriceOf(fieldUnit->_unit_DB(), i));
        slots.push_back(slot);
    }
    // Fills the new slots at once, so that they needn't wait for the next update to show their
    // product.
    on_update();
}

// Goes round in a circle. Adding count keeps the index from going negative: with 4 barns, a step
// of -1 from place 0 gives (0 - 1 + 4) % 4 = 3. A barn that is not in the list counts as place 0.
void UIPanelProductV2::Browse(int step)
{
    const auto barns = FieldUnitManager::Instance()->GetActiveV2UnitShopDBList();
    const auto shown = std::ranges::find(barns, fieldUnit);
    if (IsLed() || baseItem->pressed() || barns.empty())
        return;
    const auto count = int(barns.size());
    const auto place = shown == barns.end() ? 0 : int(shown - barns.begin());
    PlayClick();
    // Both ways of leaving a barn, this one and Close, call SendAll first; another way out would
    // need it too.
    Products()->SendAll();
    StartUIPanelProductV2(barns[size_t((place + step + count) % count)]);
    TutorialManager::Instance()->TutorialUnitClickCheck(*fieldUnit); // what is new here is told before it is done
}

void UIPanelProductV2::ExitBtnClick()
{
    if (!baseItem->pressed())
        Leave();
}

void UIPanelProductV2::Close()
{
    Products()->SendAll();
    GuidedScreen::Close();
}

// With an offer open, a touch beside it closes just the offer; the next one leaves the barn. The
// tutorial can hold back both.
void UIPanelProductV2::BlockObjClick()
{
    if (!TutorialManager::Instance()->TutorialPassByValue("ExitButton"_lesson))
        return;
    PlayClick();
    if (cashCompleteGroup->Slot() >= 0)
        CloseOffer();
    else
        ExitBtnClick();
}

void UIPanelProductV2::on_focus(bool focused)
{
    if (!focused)
        baseItem->Init();
}

// What it shows

void UIPanelProductV2::on_update()
{
    // Slots that aren't open are passed over, so pMtrlData needs an entry only for each open one,
    // which means at least three.
    for (const auto& slot : slots)
        if (IsOpen(*slot))
            slot->ShowProduct(fieldUnit->pMtrlData[size_t(slot->slotIndex)]);
}

// Goes by the barn's count and not by slotType. A slot that was just bought is neither updated nor
// fed until that count includes it.
bool UIPanelProductV2::IsOpen(const ProductV2SlotPregfab& slot) const
{
    return slot.slotIndex < std::max(fieldUnit->product_slot_count, firstSlots);
}

void UIPanelProductV2::UserMaterialCountReset()
{
    const int held = MaterialInvenCountByIndex(startMtrl.material_index);
    baseCountLabel->text = toText(held);
    MarkShort(*baseCountLabel, held == 0);
    productCountLabel->text = toText(MaterialInvenCountByIndex(endMtrl.material_index));
}

// Being a set, it names a type once, even if several heroes have skills of that type.
std::set<int> UIPanelProductV2::BuffSkillTypeSet() const
{
    std::set<int> types;
    for (const int hero : ResearchersOf(fieldUnit->_unit_DB().group))
        for (const int skill : GetUserHeroDataByUserIndex(hero).own_skillList)
            types.insert(skillAllData.find(skill).type);
    return types;
}

// A finger that goes over the slots

bool UIPanelProductV2::IsFeeding() const
{
    return baseItem->dragging();
}

bool UIPanelProductV2::HasFood() const
{
    return MaterialInvenCountByIndex(startMtrl.material_index) >= endMtrl.craft_material1_amount;
}

// A quick finger can skip slots between two reports, so those in between react first, in the order
// of the sweep. From slot 0 to 3 within 0.3 seconds, 1 and 2 react, then 3; from 4 to 1 it is 3,
// 2, 1. After a longer pause, or with no last slot (-1), just the slot reached reacts.
void UIPanelProductV2::SlotDragOver(int slot)
{
    constexpr double quick = 0.3;
    const auto [time, last] = std::exchange(dragSlotV2Info, {Time::game, slot});
    const int step = last < slot ? 1 : -1;
    if (last >= 0 && last != slot && Time::game - time < quick)
        for (int crossed = last + step; crossed != slot; crossed += step)
            slots[size_t(crossed)]->SlotDragReaction();
    slots[size_t(slot)]->SlotDragReaction();
}

// Forgets the last slot, or a new drag soon after would sweep from where the old one ended.
void UIPanelProductV2::SlotDragEnd()
{
    dragSlotV2Info = {};
}

// Feeding

void UIPanelProductV2::StartProductProductV2(ProductV2SlotPregfab& slot)
{
    if (!IsOpen(slot))
        return;
    const auto missing = MissingOf(NeededItems{{startMtrl.material_index, endMtrl.craft_material1_amount}});
    // Read before StopDragging, which might change it. With 5 in stock and 2 for each animal, a
    // sweep feeds two; the third lacks 1, so the drag stops without an offer. If the first animal
    // already lacks food, the offer comes.
    const bool hasFed = baseItem->dragProductCheck; // then the food has just run out
    if (!missing.empty())
        baseItem->StopDragging();
    if (missing.empty() || !hasFed)
        CoverCosts(
            missing, *fieldUnit,
            [self = Ref(*this), barn = fieldUnit, slot = Ref(slot)] {
                // This may run after a purchase, when the player has left or gone to another barn.
                // The food must not go to a slot that is gone, or to a barn other than the one it
                // was bought for.
                if (self && slot && self->fieldUnit == barn)
                    self->MakeMaterialServerSend(*slot);
            },
            OfferMaterials);
}

void UIPanelProductV2::MakeMaterialServerSend(ProductV2SlotPregfab& slot)
{
    // A reference on purpose: before FillSlot it tells whether the slot is taken, and afterwards
    // the icons and the time saved are read from the new product in the same entry.
    const s_Material& made = fieldUnit->pMtrlData[size_t(slot.slotIndex)];
    if (made.material_index > 0 || !TutorialManager::Instance()->TutorialPassByValue(
                                       "MtrlProduct"_lesson + std::to_string(endMtrl.material_index)))
        return;
    // Marks that this drag has fed an animal, which StartProductProductV2 asks about when the food
    // runs out.
    baseItem->dragProductCheck = true;
    DeleteMaterialInven(startMtrl.material_index, endMtrl.craft_material1_amount);
    FillSlot(fieldUnit, slot.slotIndex, NewProduct(*fieldUnit));

    HVSoundManager::Instance()->StartSound(feedSound);
    UserMaterialCountReset();
    slot.DropFood(startMtrl.material_index);
    slot.FlyInBuffIcons(made, buffStartObj->worldPosition());
    if (made.product_reduce_time > 0)
        UiTextHudMulti(slot.object(),
                       IntTimeSpanToTimeStringForProduct(std::chrono::seconds(made.product_reduce_time), false),
                       {.depth = overScreens});
}

void UIPanelProductV2::HarvestMatlProductV2(ProductV2SlotPregfab& slot)
{
    const auto done = CollectSlot(fieldUnit, slot.slotIndex);
    if (!done)
        return;
    PartOf<FieldUnitObject>(fieldUnit)->DropItem(*done, {.startTarget = slot.object(), .uiTarget = true});
    // Empties the view at once instead of at the next update.
    slot.ShowProduct({});
    UserMaterialCountReset();
}

// Done at once

void UIPanelProductV2::CashCompleteProductV2(ProductV2SlotPregfab& slot)
{
    // Takes down the offer before it, and with it the time bar of that slot, so that one bar at
    // most stays up for an offer.
    CloseOffer();
    cashCompleteGroup->Show(fieldUnit, slot.slotIndex, formatText("{0} X{1}", endMtrl.name, endMtrl.product_material),
                            slot.object().worldPosition());
    slot.ShowTimeBar(true);
}

void UIPanelProductV2::CloseOffer()
{
    // The slot has to be read before Hide, which sets it to -1. With no offer open, no slot is
    // touched.
    if (const int offered = cashCompleteGroup->Slot(); offered >= 0)
        slots[size_t(offered)]->ShowTimeBar(false);
    cashCompleteGroup->Hide();
}

void UIPanelProductV2::EndProductProductV2(ProductV2SlotPregfab& slot)
{
    if (cashCompleteGroup->Slot() == slot.slotIndex)
        CloseOffer();
}

// The offer then moves on to the next one that still eats.
void UIPanelProductV2::Finish(eCouponItem coupon)
{
    // Kept here because CloseOffer forgets it, and both FinishSlot and the search below need it.
    const int finished = cashCompleteGroup->Slot();
    CloseOffer();
    if (!FinishSlot(fieldUnit, finished, coupon))
        return;
    const auto eats = [](const auto& slot) { return slot->nowSlotProductType == e_SlotProductType::ProductPlay; };
    const auto begin = slots.begin(), done = begin + finished;
    // Looks to the right first, then from the left end: after slot 1 come 2, 3, 4 and then 0. The
    // second search returns done if it finds none, which is why next is compared with done as
    // well.
    auto next = std::find_if(done + 1, slots.end(), eats);
    if (next == slots.end())
        next = std::find_if(begin, done, eats);
    if (next != slots.end() && next != done)
        (*next)->SlotClickAcive();
}

// One more slot

void UIPanelProductV2::OpenSlotProductV2(ProductV2SlotPregfab& slot)
{
    const auto user = UserDataManager::Instance();
    const auto [price, kind] = slot.price;
    const bool inCash = kind == SlotPrice::inCash;
    // If the payment is refused, nothing else happens: no report, no change to the slots and
    // nothing sent.
    if (!(inCash ? user->SpendCash(price) : user->SpendGold(price)))
        return;
    SendAnalyticsCustomEventSpendCurrency(inCash ? e_RewardType::Cash : e_RewardType::Gold, "슬롯 확장",
                                          fieldUnit->unit_index, slot.slotIndex, price);
    slot.OpenSlotUpdate();
    // The slot after the bought one comes up for sale: buying 3 updates 4, while buying 4 has no
    // follower.
    if (slot.slotIndex + 1 < slotMaxCount)
        slots[size_t(slot.slotIndex) + 1]->OpenSlotUpdate();
    DBSend_Set_UnlockSlot(fieldUnit->guid, slot.slotIndex);
}

} // namespace quillhaven
