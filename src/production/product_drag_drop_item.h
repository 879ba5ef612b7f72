// One thing that a workshop makes, on its older screen: the player drags it onto the slots.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/material_tables.h"

namespace quillhaven
{

class UIProduct;
struct FieldUnit;

class ProductDragDropItem : public DragItem
{
public:
    s_Material productItem;

    void ShowProduct(const FieldUnit&, size_t line); // hidden where it makes less; locked below a level

    void on_create() override;

    static void describe(Class<ProductDragDropItem>);

protected:
    void OnPress(bool pressed) override;
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    Ref<UIProduct> uiProduct;
    Ref<Sprite> itemSprite;
    Ref<Label> productName, productTime, rockProduct;
};

} // namespace quillhaven
