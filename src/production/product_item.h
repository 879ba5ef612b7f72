// The product on the screen of a workshop. The player drags it from there: onto a free slot to begin it, over others to
// take what is done.
#pragma once

#include "engine/ui/drag_item.h"
#include "engine/ui/sprite.h"
#include "production/material_tables.h"

namespace quillhaven
{

class UIProductV1;

class ProductItem : public DragItem
{
public:
    s_Material productItem;

    void SetProduct(const s_Material&);
    void on_create() override;

    static void describe(Class<ProductItem>);

protected:
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    Ref<UIProductV1> productV1;
    Ref<Sprite> itemSprite;
};

} // namespace quillhaven
