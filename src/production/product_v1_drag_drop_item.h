// What the player picks up on the panel over a field: a crop, the product of a workshop, or the sickle.
#pragma once

#include "core/game.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/ask_twice.h"

namespace quillhaven
{

class UIProductDrag;
struct s_FarmProduct;

class ProductV1DragDropItem : public DragItem
{
public:
    Ref<UIProductDrag> uiProduct; // the panel
    int farmProductIndex = 0;     // the crop; 0 for all else

    void ShowTool(const std::string& icon);
    void ShowProduct(const std::string& icon, int price);
    void ShowCrop(const s_FarmProduct&); // with its level while the player has not reached it

    Ref<AskTwice> completeButton; // buys the first seeds

    void on_create() override;

    static void describe(Class<ProductV1DragDropItem>);

protected:
    void OnPress(bool pressed) override;
    void OnDragDropMove(vec2 delta) override;
    void OnDragDropRelease(Ref<Object> surface) override;

private:
    void Show(const std::string& icon);
    void BuyBtnClick();
    bool IsLocked() const;

    Ref<Sprite> dragItemSprite, card;
    Ref<Object> countBadge, priceTag, levelTag;
    Ref<Label> countLabel, priceLabel, levelLabel, completeLabel;
};

} // namespace quillhaven
