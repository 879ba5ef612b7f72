/*
 * Fills a product's card from the workshop's data and turns a drag of it into work. During the
 * drag the screen above hears which icon is carried and whether a slot lies under the touch. The
 * work starts on release, and only over a slot. ShowProduct has to come first, since the drag
 * passes on the product it sets.
 */
#include "production/workshops/product_drag_drop_item.h"

#include "engine/text.h"
#include "production/product_start.h"
#include "production/workshops/product_box.h"
#include "production/workshops/ui_product.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

// 45 gives the text for 45 seconds, 75 gives 1 and 15 with their units, and 120 the text for 2
// minutes. Hours are not split off: 3600 reads as 60 minutes.
std::string TimeToMake(int sec)
{
    constexpr int m = 26, s = 58, minutes = 613, seconds = 614;
    if (sec < 60)
        return Text(seconds, sec);
    return sec % 60 > 0 ? toText(sec / 60) + Text(m) + toText(sec % 60) + Text(s) : Text(minutes, sec / 60);
}

} // namespace

const LayoutClasses productDragDropItemClass{classOf<ProductDragDropItem>};

void ProductDragDropItem::describe(Class<ProductDragDropItem> c)
{
    using T = ProductDragDropItem;
    c.base<ProductItem>();
    c.fields<&T::productName, &T::productTime, &T::rockProduct>();
}

void ProductDragDropItem::on_create()
{
    ProductItem::on_create();
    uiProduct = object().getAbove<UIProduct>();
}

void ProductDragDropItem::ShowProduct(const FieldUnit& workshop, size_t line)
{
    constexpr int fromLevel = 284;
    constexpr Color locked{130 / 255.f, 130 / 255.f, 130 / 255.f, 190 / 255.f};
    const auto& lines = workshop._unit_DB().product_info;
    object().parent()->setActive(line < lines.size()); // its card
    // Past the last line there is no product to build, so the hidden card keeps its old contents.
    if (line >= lines.size())
        return;
    SetProduct(NewProduct(workshop, int(line)));
    // A product_unlock of 5 locks the card at level 4 and frees it at level 5; colour and level
    // label follow from this.
    interactable = workshop.level >= productItem.product_unlock;
    itemSprite->color = interactable ? Color() : locked;
    productName->text = productItem.name;
    productTime->text = TimeToMake(productItem.product_tot_time);
    rockProduct->object().setActive(!interactable);
    rockProduct->text = Text(fromLevel, productItem.product_unlock);
}

void ProductDragDropItem::OnDragDropMove(vec2 delta)
{
    DragItem::OnDragDropMove(delta);
    uiProduct->ProductItemDragOn(productItem.icon, bool(SlotAt(touchEvents().current().current)));
}

void ProductDragDropItem::OnDragDropRelease(Ref<Object> surface)
{
    returnHome();
    // Told on release over a slot or elsewhere, so that no slot goes on showing the carried icon.
    uiProduct->ProductItemDragOn(productItem.icon, false);
    if (SlotAt(surface))
        uiProduct->ProductItemStart(productItem);
}

} // namespace quillhaven
