// What a workshop makes, on its older screens: a touch tells about it, and the player drags it onto the slots.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/sprite.h"
#include "production/storehouse/material_tables.h"

namespace quillhaven
{

class ProductBox;

class ProductItem : public DragItem
{
public:
    s_Material productItem;

    void SetProduct(const s_Material&);

    static void describe(Class<ProductItem>);

protected:
    void OnPress(bool pressed) override;

    static Ref<ProductBox> SlotAt(const Ref<Object>& touched); // none elsewhere

    Ref<Sprite> itemSprite;
};

} // namespace quillhaven
