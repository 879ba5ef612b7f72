// One thing that a workshop makes, on its older screen: the player drags it onto the slots.
#pragma once

#include "engine/ui/label.h"
#include "production/workshops/product_item.h"

namespace quillhaven
{

class UIProduct;
struct FieldUnit;

class ProductDragDropItem : public ProductItem
{
public:
    void ShowProduct(const FieldUnit&, size_t line); // hidden where it makes less; locked below a level

    void on_create() override;

    static void describe(Class<ProductDragDropItem>);

protected:
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    Ref<UIProduct> uiProduct;
    Ref<Label> productName, productTime, rockProduct;
};

} // namespace quillhaven
