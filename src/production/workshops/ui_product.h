// A workshop that makes several things: whatever is dropped on the row of slots begins in the first free one.
#pragma once

#include "production/storehouse/material_tables.h"
#include "production/workshops/workshop_screen.h"

namespace quillhaven
{

class ProductDragDropItem;

class UIProduct : public WorkshopScreen
{
public:
    void SelectBuilding(std::shared_ptr<FieldUnit>) override;

    void ProductItemDragOn(const std::string& icon, bool isOverSlots); // shows where it would begin
    void ProductItemStart(const s_Material& product);

    static void describe(Class<UIProduct>);

private:
    int FreeSlot() const; // -1: there is none
    void ShowWhatToDo();

    std::vector<Ref<ProductDragDropItem>> productList;
};

} // namespace quillhaven
