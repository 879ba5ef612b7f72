// Whoever wants to be a man as well as a woman, or the other way round, buys that once.
#pragma once

#include <functional>

#include "custom/costumes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGenderBuy : public HVUIPanelInterface
{
public:
    std::function<void(int gender)> ApplyClickCallBack; // 0: the player can't pay
    std::function<void()> CancelClickCallBack;

    void StartUIPanelGenderBuy(const s_CharCustomData& item, int gender);
    void BuyBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UIPanelGenderBuy>);

private:
    s_CharCustomData genderItem;
    int buyGenderIndex = 0; // 1 male, 2 female

    Ref<TextureView> itemTexture;
    Ref<Label> itemLabel, priceLabel;
    Ref<Sprite> priceSprite;
};

} // namespace quillhaven
