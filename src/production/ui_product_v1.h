// The slots of a workshop in a row. The player drags its product onto a free one, and takes what is done or pays to
// have it now. The town offers workshops on the panel over them; nothing leads here yet.
#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/product_item.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class ProductAni;
struct FieldUnit;

class UIProductV1 : public HVUIPanelInterface
{
public:
    void SelectBuilding(std::shared_ptr<FieldUnit>);

    void ProductItemStart(int slot);      // the product was dropped there
    void SelectProductSlot(int slot);     // it was touched: buys it, or goes on to the next
    void ProductSlotCompletEnd(int slot); // asks before it pays for what is still being made
    void ProductSlotComplet(int slot);    // takes what is done
    void CashCompleteCallback(int slot);  // it is bought

    void ExitBtnClick();
    void ProductUpgrade(); // the workshop's next level
    void AndroidBackBtnClick() override { ExitBtnClick(); }
    void SystemCloseCall() override { ExitBtnClick(); }

    void on_update() override;

    static void describe(Class<UIProductV1>);

private:
    template <int slot>
    void Touch()
    {
        SelectProductSlot(slot);
    }
    bool IsLocked(int slot) const { return PriceOf(slot) > 0; }
    int PriceOf(int slot) const;
    void ShowSlot(int slot);
    void ShowStock();

    std::shared_ptr<FieldUnit> _fieldUnit;
    Ref<Sprite> productBg;
    Ref<Label> titleLabel, productInvenCount, priceLabel;
    Ref<ProductItem> dragProductItem;
    std::vector<Ref<Object>> productSlot;
    std::vector<Ref<Label>> productTime, productState, productCash;
    std::vector<Ref<Sprite>> productSprite;
    std::vector<Ref<ProductAni>> productAni;
};

} // namespace quillhaven
