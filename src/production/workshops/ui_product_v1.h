// A workshop that makes one thing, for gold: the player drags it onto the slot where it is to be made.
#pragma once

#include "engine/ui/sprite.h"
#include "production/workshops/workshop_screen.h"

namespace quillhaven
{

class ProductDragDrop;

class UIProductV1 : public WorkshopScreen
{
public:
    void SelectBuilding(std::shared_ptr<FieldUnit>) override;
    void ProductItemStart(ProductBox& slot);

    void on_update() override;

    static void describe(Class<UIProductV1>);

private:
    Ref<Sprite> productBg;
    Ref<Label> productInvenCount, priceLabel;
    Ref<ProductDragDrop> dragProductItem;
};

} // namespace quillhaven
