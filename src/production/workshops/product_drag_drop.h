// The one product of a workshop: each slot that the player drags it over hands out what is done there, and begins anew.
#pragma once

#include "production/workshops/product_item.h"

namespace quillhaven
{

class UIProductV1;

class ProductDragDrop : public ProductItem
{
public:
    void on_create() override;

    static void describe(Class<ProductDragDrop>);

protected:
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object>) override { returnHome(); }

private:
    Ref<UIProductV1> uiProduct;
};

} // namespace quillhaven
