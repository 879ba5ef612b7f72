// What the shop of the seasons has on one of its shelves, side by side.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "shops/season_shop.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class Countdown;

class SeasonShopItem : public Component
{
public:
    int itemBuyCount = 0; // how often the player has bought it
    Ref<TextureView> gTradeTexture;

    void ItemSet(const s_SeasonShopData&);
    void StartFreeze();               // a finger that moves the list doesn't buy
    void ShopToolTipPress(bool held); // says what the item is

    static void describe(Class<SeasonShopItem>);

private:
    void ShowTime();
    void TimeIsOver();
    void ItemClick();

    s_SeasonShopData gShopData;
    double frozenUntil = 0;
    Ref<Label> gTitleLabel, gTradeAmountLabel, gBuyCount, gTypeLabel;
    Ref<TextureView> gTypeTexture;
    Ref<Object> gBuyCountObj, gTimeObj, gItemMaskObj, gShopToolTipObj;
    Ref<Countdown> gTimeLabel;
    Ref<Label> gShopToolTipNameLabel, gShopToolTipExplainLabel;
    Ref<Sprite> gGenderSprite; // whom a costume fits
};

class SeasonShopToolTip : public Touchable
{
public:
    void on_press(bool pressed) override;
};

class SeasonShopScroll : public VKScroll
{
public:
    void SeasonShopScrollSet(std::vector<s_SeasonShopData> items);
    void ItemHasEnded();

    static void describe(Class<SeasonShopScroll>);

protected:
    void itemCustom(Object& row, int index) override;

private:
    std::vector<s_SeasonShopData> gCurrentShopDataList;
    int _scrollCount = 0;  // of them can still be bought
    double calmUntil = -1; // until then nothing freezes: the shop has just opened
};

} // namespace quillhaven
