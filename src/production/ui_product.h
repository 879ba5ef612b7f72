// The older inside of a workshop: its slots in a row, and below them what it makes, to be dragged there. Whatever is
// dropped on the row begins in the first free slot. The town offers the work on panels over its buildings; nothing
// leads here yet.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "production/material_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class ProductBox;
class ProductDragDropItem;
struct FieldUnit;

class UIProduct : public HVUIPanelInterface
{
public:
    std::shared_ptr<FieldUnit> _fieldUnit; // the workshop

    virtual void SelectBuilding(std::shared_ptr<FieldUnit>);
    void ExitBtnClick();
    void ProductUpgrade(); // the workshop's next level
    void AndroidBackBtnClick() override { ExitBtnClick(); }
    void SystemCloseCall() override { ExitBtnClick(); }

    void ProductItemDragOn(const std::string& icon, bool isOverSlots); // shows where it would begin
    void ProductItemStart(const s_Material& product);

    void on_update() override;

    static void describe(Class<UIProduct>);

private:
    void LayOut();        // as many slots and products as the workshop has
    int FreeSlot() const; // -1: there is none

    std::vector<Ref<ProductBox>> SlotGroup;
    std::vector<Ref<ProductDragDropItem>> productList;
    Ref<Label> titleLabel;
};

} // namespace quillhaven
