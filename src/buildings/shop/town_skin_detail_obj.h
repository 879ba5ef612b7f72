// The looks of one group, in the building shop: they can be tried on and bought, put on and taken off.
#pragma once

#include <set>

#include "buildings/shop/shop_detail.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

struct s_TownSkinData;
struct s_TownSkinGroupUIData;

class TownSkinItem : public Component
{
public:
    int skin = 0;

    void UpdateTownSkinItem(const s_TownSkinData&);

    void on_create() override;

    static void describe(Class<TownSkinItem>);

private:
    void ShowKinds(const std::set<int>& units);
    void ShowTerms(const s_TownSkinData&);

    void Tap(); // buys it, or changes clothes
    void BuyTownSkin(const s_TownSkinData&);
    void MountTownSkin(const s_TownSkinData&);

    Ref<Label> title, cost, mountLabel, lockLabel, happyPoint;
    Ref<Sprite> itemImg, costIcon, usedIcon;
    Ref<Object> newMark, happyInfo, priceInfo, mountBtn, lockInfo, itemMask, kinds;
};

class TownSkinScroll : public VKScroll
{
public:
    void StartTownSkinScroll(int group, int link); // from there on, if it is one of them
    void UpdateScrollItem() { ResetChildItems(); }

    static void describe(Class<TownSkinScroll>);

protected:
    void itemCustom(Object& row, int index) override;

private:
    void ScrollTo(int skin);

    std::vector<int> skins;
};

class TownSkinDetailObj : public ShopDetail
{
public:
    void StartTownSkinDetailOpenAni(BuildingScroll&, const s_TownSkinGroupUIData&, vec2 resetPosition);
    void UpdateScrollItem(); // the player has got another look, or put one on

    static void describe(Class<TownSkinDetailObj>);

private:
    Ref<Label> title;
    Ref<Sprite> thumbnail;
    Ref<TownSkinScroll> list;
};

} // namespace quillhaven
