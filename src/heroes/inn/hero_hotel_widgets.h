// What the inn's screen is made of: its tabs, the buttons that draw heroes, and the heroes who look for work.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "ui/widgets/ui_limited_single_line_area.h"

namespace quillhaven
{

class HeroHotelToggleScript : public LimitedSingleLineResizeHelper
{
public:
    void SetToggle(const std::string& label, e_HeroHotelToggleType, int eventGachaIndex = 0);
    void SetNewMark(bool);
    void SetTouchable(bool);
    bool Opens(int eventGachaIndex) const { return eventGachaIndex_ == eventGachaIndex; }
    void Open(); // as if it had been touched

    void on_create() override;

    static void describe(Class<HeroHotelToggleScript>);

private:
    void ToggleChange();

    Ref<Toggle> toggle;
    Ref<Label> frontLabel, backLabel; // while it is on, and off
    Ref<Object> newMarkObj;
    e_HeroHotelToggleType toggleType = e_HeroHotelToggleType::BASIC;
    int eventGachaIndex_ = 0;
};

// Draws cost something, so the button asks once more: the first press shows the second one in its place.
class GachaDrawButton : public Component
{
public:
    e_BuyGachaBtnType type = e_BuyGachaBtnType::NONE;

    void SetPrice(GachaPrice);
    void Unlock(bool);
    void Ask(bool isMileageFull); // it tells whether the draw brings mileage
    void Reset();

    void on_create() override;

    static void describe(Class<GachaDrawButton>);

private:
    Ref<Button> btn, okBtn;
    Ref<Label> priceLabel, fullPriceLabel, discountLabel;
    Ref<Object> discountObj, mileageObj, mileageFullBalloon;
};

class HeroHotelSellHeroScript : public Component
{
public:
    void SetSellHeroList(const s_InnSellHeroData&);
    void StartDisableAni(); // hired

    void on_create() override;

    static void describe(Class<HeroHotelSellHeroScript>);

private:
    Ref<TextureView> heroTexture;
    Ref<Object> disableObj, starGroup, saleObj, newIconObj;
    Ref<ScaleTween> disableTweenScale;
    Ref<Label> saleLabel, nameLabel, priceLabel;
    Ref<Sprite> priceSprite;
};

// What a hero for hire costs: gold, cash or nothing.
void ShowPrice(const s_InnSellHeroData&, Label& amount, Sprite& currency);

} // namespace quillhaven
