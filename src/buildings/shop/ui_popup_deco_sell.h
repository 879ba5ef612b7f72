// Asks whether the player wants to sell something from storage.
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
    void PopupConfirm();

    static void describe(Class<UIPopupDecoSell>);

private:
    int selUnitIndex = 0;
    Ref<Sprite> buildTex;
    Ref<Label> sellGold, sellName;
};

} // namespace quillhaven
