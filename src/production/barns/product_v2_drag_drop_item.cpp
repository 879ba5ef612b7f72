#include "production/barns/product_v2_drag_drop_item.h"

#include "core/lessons.h"
#include "production/barns/ui_panel_product_v2.h"
#include "rewards/hv_item_info_script.h"

namespace quillhaven
{

const LayoutClasses productV2DragDropItemClass{classOf<ProductV2DragDropItem>};

void ProductV2DragDropItem::on_create()
{
    DragItem::on_create();
    pV2 = object().getAbove<UIPanelProductV2>();
}

void ProductV2DragDropItem::OnPress(bool pressed)
{
    if (pressed && !IsLed())
        pV2->CloseOffer();
}

void ProductV2DragDropItem::OnDragDropStart()
{
    dragProductCheck = false;
    object().get<HVItemInfoScript>()->on_press(false); // it would hide the animals
}

void ProductV2DragDropItem::OnDragDropRelease(Ref<Object>)
{
    returnHome();
    pV2->SlotDragEnd();
}

} // namespace quillhaven
