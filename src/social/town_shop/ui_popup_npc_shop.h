// Asks whether the player wants what a slot of the town's shop holds.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_NpcShopSlotMtrlInfo;

class UIPopupNpcShop : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnCallback; // once

    void StartUIPopupNpcShop(const s_NpcShopSlotMtrlInfo&);
    void PopupConfirm();

    void on_hidden() override { OkBtnCallback = nullptr; }

    static void describe(Class<UIPopupNpcShop>);

private:
    Ref<TextureView> slotMtrlIcon;
    Ref<Label> mtrlCount, priceLabel;
    Ref<Sprite> priceTypeTexture, boxBack;
};

} // namespace quillhaven
