/*
 * One item of the drag panel, which stands for a tool, a product or a crop and is carried over
 * fields to sow or gather. A Show method sets the index and the look; pressing begins a sweep,
 * moving passes the touch on to the fields, and the release ends it through the panel. A crop
 * above the player's level shows its level and can't be dragged.
 */
#include "production/product_v1_drag_drop_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "production/product_manager.h"
#include "production/product_start.h"
#include "production/storehouse/material_stock.h"
#include "production/ui_product_drag.h"
#include "rewards/text_hud.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/widgets/held_count.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses productV1DragDropItemClass{classOf<ProductV1DragDropItem>};

void ProductV1DragDropItem::describe(Class<ProductV1DragDropItem> c)
{
    using T = ProductV1DragDropItem;
    c.fields<&T::dragItemSprite, &T::card, &T::countBadge, &T::countLabel, &T::priceTag, &T::priceLabel, &T::levelTag,
             &T::levelLabel>();
    c.field<&T::completeButton>("FarmProductCashBuy");
    c.field<&T::completeLabel>("FarmProductCashBuy/contents/completeLabel");
    c.click("FarmProductCashBuy", &T::BuyBtnClick);
}

void ProductV1DragDropItem::on_create()
{
    DragItem::on_create();
    uiProduct = object().getAbove<UIProductDrag>();
}

// What it shows

void ProductV1DragDropItem::Show(const std::string& icon)
{
    // Brings the item back to a bare state. It hides the tags and the buy button, so the Show
    // methods switch on their own parts after calling it.
    dragItemSprite->atlas = GameResManager::Instance()->GetUiItemAtlas();
    dragItemSprite->spriteName = icon;
    dragItemSprite->color = card->color = {};
    for (const auto& part : {countBadge, priceTag, levelTag})
        part->setActive(false);
    completeButton->object().setActive(false);
    interactable = true;
    object().setActive(true);
}

void ProductV1DragDropItem::ShowTool(const std::string& icon)
{
    farmProductIndex = 0;
    Show(icon);
}

void ProductV1DragDropItem::ShowProduct(const std::string& icon, int price)
{
    constexpr int free = 1745;
    // Index 0 means that this is no crop, so OnPress does not bring the count badge back on
    // release.
    farmProductIndex = 0;
    Show(icon);
    priceTag->setActive(true);
    priceLabel->text = price > 0 ? toText(price) : Text(free);
}

void ProductV1DragDropItem::ShowCrop(const s_FarmProduct& crop)
{
    constexpr Color locked{0.392f, 0.392f, 0.392f, 0.745f};
    // Set before anything else, since IsLocked looks the crop up by this index.
    farmProductIndex = crop.productMtrl.material_index;
    Show(crop.productMtrl.icon);
    const int held = MaterialInvenCountByIndex(farmProductIndex);
    levelTag->setActive(IsLocked());
    countBadge->setActive(!IsLocked());
    countLabel->text = toText(held);
    MarkShort(*countLabel, false);
    if (IsLocked())
    {
        levelLabel->text = LevelText(crop.fieldLevel.userLevel);
        dragItemSprite->color = locked;
    }
    // Offered when less is held than one sowing takes: with 2 held and 3 needed it appears. The
    // price is that of the full amount, here 3 pieces.
    completeButton->object().setActive(!IsLocked() && held < crop.productMtrl.farmProdutAmount);
    completeLabel->text = toText(SeedPrice(crop.productMtrl, crop.productMtrl.farmProdutAmount));
    completeButton->Ask(false);
}

bool ProductV1DragDropItem::IsLocked() const
{
    const s_FarmProduct* crop = ProductManager::Instance()->farmProductData.find(farmProductIndex);
    // The crop's own level is enough: one of level 12 is open to a player of level 12. An index
    // without a crop is never locked.
    return crop && crop->fieldLevel.userLevel > UserDataManager::Instance()->UserLevel();
}

void ProductV1DragDropItem::BuyBtnClick()
{
    uiProduct->NeedBuyFarmMtrl(*this);
}

// How it is dragged

void ProductV1DragDropItem::OnPress(bool pressed)
{
    constexpr int fromLevel = 811;
    if (!pressed)
    {
        uiProduct->HideTooltip();
        countBadge->setActive(farmProductIndex > 0 && !IsLocked());
        if (!dragging()) // else the release comes at its end
            uiProduct->ProductDragEnd();
        return;
    }
    if (IsLocked())
    {
        // Drops the chosen product and returns before any sweep begins, so moving on over the
        // fields sows nothing. The lookup can't fail here, as IsLocked is true only for a crop it
        // has found.
        uiProduct->productItem = {};
        const s_FarmProduct* crop = ProductManager::Instance()->farmProductData.find(farmProductIndex);
        return UiTextHudMulti(object(), Text(fromLevel, crop->fieldLevel.userLevel), {.depth = overScreens});
    }
    countBadge->setActive(false); // it stays, and this is carried
    FieldInputManager::Instance()->BeginSweep(uiProduct->collectState ? e_EditMode::Havesting : e_EditMode::Seeding);
    // Gathering needs no product, so none is set and no tooltip is shown.
    if (uiProduct->collectState)
        return;
    uiProduct->ProductItemSet(farmProductIndex);
    uiProduct->ShowTooltip(object());
}

void ProductV1DragDropItem::OnDragDropMove(vec2 delta)
{
    // The press began no sweep for a locked crop, so it must neither move nor touch the fields.
    if (IsLocked())
        return;
    DragItem::OnDragDropMove(delta);
    FieldInputManager::Instance()->SweepFields(touchEvents().current().at);
}

void ProductV1DragDropItem::OnDragDropRelease(Ref<Object>)
{
    returnHome();
    // OnPress leaves this call out while a drag is under way, so the sweep is ended here, once.
    uiProduct->ProductDragEnd();
}

} // namespace quillhaven
