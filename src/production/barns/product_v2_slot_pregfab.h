// One place in a barn. Its animal sleeps until it is fed, eats, and then proudly stands over what it gives; the place
// after the last open one is for sale. What the player does here is the screen's business.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "production/production_tables.h"
#include "production/storehouse/material_tables.h"

namespace engine
{
class Animator;
}

namespace quillhaven
{

class UIPanelProductV2;

enum class e_SlotProductType
{
    None, // not looked at yet
    Idle,
    ProductPlay,
    ProductEnd,
};

struct SlotPrice
{
    static constexpr int inCash = 2; // any other kind: in gold

    int slotGold = 0, slotBuyType = 0;
};

class ProductV2SlotPregfab : public Touchable
{
public:
    enum Type
    {
        Open = 1,
        ForSale,
        Later, // for sale once the one before it is bought
    };

    int slotIndex = 0;
    Type slotType = Later;
    e_SlotProductType nowSlotProductType = e_SlotProductType::None;
    SlotPrice price;

    void StartProductV2SlotPregfab(const s_ProductV2UiData&, int index, Type, SlotPrice);
    void OpenSlotUpdate();               // this slot, or the one before it, was bought
    void ShowProduct(const s_Material&); // what is made there, and how far that has come
    void ShowTimeBar(bool);
    void DropFood(int material);
    void FlyInBuffIcons(const s_Material&, vec3 from); // what makes this product better

    void SlotClickAcive();   // what a touch does, without a lesson of the tutorial
    void SlotDragReaction(); // the finger goes over it

    void on_click() override;
    void on_drag_start() override;
    void on_drag_over(Object& dragged) override;
    void on_drag_end() override;

    static void describe(Class<ProductV2SlotPregfab>);

private:
    void UpdateProductType(e_SlotProductType, const s_Material&);
    void UpdateModelAni(const std::string& pose);
    void StartTouchAni();
    Sequence TouchAni();
    void Dream();
    std::vector<Ref<Object>> PlaceBuffIcons(const s_Material&);
    void AskToBuy(bool again);
    void SlotAddCheckBtnClick();
    void SlotAddCompleteBtnClick();

    Ref<UIPanelProductV2> screen;
    s_ProductV2UiData uiData;
    Ref<Animator> model;
    Running Co_ProductAni;

    Ref<Object> modelPosition, insertGroup, disableGroup, slotAddCheck, slotAddComplete;
    Ref<Sprite> foodTexture, lockTexture, priceSprite;
    Ref<Label> priceLabel, timeLabel;
    Ref<Slider> timeSlider;
    Ref<Object> buffIconTime, buffIconProduct, buffIconXp;
    Ref<Object> productBadge, emoticon;
};

} // namespace quillhaven
