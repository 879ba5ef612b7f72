// What the wardrobe shows of costumes beside its cells: cards of what is tried on, the skins, and the list itself.
#pragma once

#include <functional>

#include "custom/costumes.h"
#include "data/packages.h"
#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// What a costume earns, and in which time. Hidden for those that earn nothing.
class CostumeSkill : public Component
{
public:
    void Show(const s_CharCustomData&);

    static void describe(Class<CostumeSkill>);

private:
    Ref<Label> skillTimeLabel, skillAmoutLabel;
    Ref<Sprite> skillTypeSprite;
};

// The head or the body that the player tries on.
class CustomInfoItem : public Component
{
public:
    enum Kind
    {
        InCloset = 1,
        InShop,     // what is worn leaves the card empty
        AsOtherSex, // also in the shop
    };

    std::function<void(const s_CharCustomData&)> ItemCancelClickCallBack;

    void StartCustomInfoItem(Kind, const s_CharCustomData&, bool canTakeOff);
    void ItemDeleteBtnClick();

    static void describe(Class<CustomInfoItem>);

private:
    void ShowPrice(Kind);

    s_CharCustomData customData;
    Ref<TextureView> itemTexture;
    Ref<Label> itemNameLabel, itemPriceLabel;
    Ref<Sprite> priceSprite, emptySprite;
    Ref<Button> itemDeleteBtn;
    Ref<Object> priceGroup;
    Ref<CostumeSkill> skillGroup;
};

// A whole package: the body above the head.
class CustomInfoSetItem : public Component
{
public:
    std::function<void()> ItemSetCancleClickCallBack;

    void StartCustomInfoSetItem(const s_PackageData&);
    void ItemDeleteBtnClick();

    static void describe(Class<CustomInfoSetItem>);

private:
    std::vector<Ref<TextureView>> itemTexture;
    std::vector<Ref<Label>> itemNameLabel;
    std::vector<Ref<CostumeSkill>> skillGroup;
    Ref<Label> itemTitleNameLabel, itemTextNameLabel, itemPriceLabel;
    Ref<Sprite> priceSprite;
};

class CustomSkinItem : public Component
{
public:
    std::function<void(const s_CharCustomData&)> ItemClickCallBack;

    void StartCustomSkinItem(const s_CharCustomData&, bool selected);
    void ItemClick();

    void on_create() override;

    static void describe(Class<CustomSkinItem>);

private:
    s_CharCustomData customData;
    Ref<TextureView> itemTexture;
    Ref<Sprite> selectSprite;
};

// Costumes or packages; the screen fills the cells.
class CustomItemScroll : public CellScroll
{
public:
    void SetCharCustomScroll(std::vector<const s_CharCustomData*>); // which stay there
    void SetCharCustomScroll(std::vector<s_PackageData>);

    static void describe(Class<CustomItemScroll>);

private:
    void Begin(size_t count);
    void FillCell(Object& cell, int place) override;

    std::vector<const s_CharCustomData*> customData;
    std::vector<s_PackageData> packageData;
};

} // namespace quillhaven
