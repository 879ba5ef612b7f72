// Asks whether the player wants to sell something from storage, or all of its kind.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupDecoSell : public HVUIPanelInterface
{
public:
    Ref<Object> contentsObject; // the building shop

    void DecoSellPopup(int unitIndex);
    void PopupConfirm(); // one
    void SellAll();

    static void describe(Class<UIPopupDecoSell>);

private:
    void Sell(size_t pieces);

    int selUnitIndex = 0;
    Ref<Sprite> buildTex;
    Ref<Object> okBtn, allBtn;
    Ref<Label> sellGold, sellName, allCount, allGold;
};

} // namespace quillhaven
