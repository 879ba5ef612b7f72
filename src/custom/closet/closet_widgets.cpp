#include "custom/closet/closet_widgets.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "custom/closet/ui_panel_char_customize.h"
#include "custom/custom_item_prefab.h"
#include "custom/custom_tables.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

TexturePtr CostumePicture(const std::string& name)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, name);
}

} // namespace

const LayoutClasses closetWidgetClasses{classOf<CostumeSkill>, classOf<CustomInfoItem>, classOf<CustomInfoSetItem>,
                                        classOf<CustomSkinItem>, classOf<CustomItemScroll>};

// --- What it earns

void CostumeSkill::describe(Class<CostumeSkill> c)
{
    c.fields<&CostumeSkill::skillTimeLabel, &CostumeSkill::skillAmoutLabel, &CostumeSkill::skillTypeSprite>();
}

void CostumeSkill::Show(const s_CharCustomData& costume)
{
    object().setActive(costume.skillType != 0);
    if (costume.skillType == 0)
        return;
    const bool isExp = e_RewardType(costume.skillType) == e_RewardType::Exp;
    constexpr int hours = 1022;
    skillTimeLabel->text = Text(hours, costume.skillTime / 3600);
    skillTypeSprite->spriteName = isExp ? "category_exp" : CurrencyIcon(costume.skillType);
    skillAmoutLabel->text = "+" + toText(costume.skillAmount);
}

// --- A head or a body

void CustomInfoItem::describe(Class<CustomInfoItem> c)
{
    using T = CustomInfoItem;
    c.fields<&T::itemTexture, &T::itemNameLabel, &T::itemPriceLabel, &T::priceSprite, &T::emptySprite,
             &T::itemDeleteBtn, &T::priceGroup, &T::skillGroup>();
    c.click("itemDeleteBtn", &T::ItemDeleteBtnClick).lesson();
}

void CustomInfoItem::StartCustomInfoItem(Kind kind, const s_CharCustomData& costume, bool canTakeOff)
{
    constexpr int noHead = 1273, noBody = 1274;
    const bool isEmpty = kind == InShop && costume.customUse == 1, isHead = costume.customType == HeadCostume;
    customData = costume;
    itemDeleteBtn->object().setActive(canTakeOff);
    itemTexture->object().setActive(!isEmpty);
    emptySprite->object().setActive(isEmpty);
    if (isEmpty)
    {
        emptySprite->spriteName = isHead ? "make_hair" : "make_clothes";
        itemNameLabel->text = Text(isHead ? noHead : noBody);
        priceGroup->setActive(false);
        skillGroup->object().setActive(false);
        return;
    }
    itemTexture->texture = CostumePicture(costume.customImage);
    itemNameLabel->text = costume.customName;
    ShowPrice(kind);
    skillGroup->Show(costume);
}

void CustomInfoItem::ShowPrice(Kind kind)
{
    constexpr int free = 1745;
    const char* icon = kind != InCloset ? CurrencyIcon(customData.costType) : nullptr;
    priceGroup->setActive(icon);
    if (!icon)
        return;
    priceSprite->spriteName = icon;
    itemPriceLabel->text = kind == InShop && IsLed() ? Text(free) : toText(customData.costValue);
}

void CustomInfoItem::ItemDeleteBtnClick()
{
    PlayClick();
    if (ItemCancelClickCallBack)
        ItemCancelClickCallBack(customData);
}

// --- A package

void CustomInfoSetItem::describe(Class<CustomInfoSetItem> c)
{
    using T = CustomInfoSetItem;
    c.field<&T::itemTexture>(2).field<&T::itemNameLabel>(2).field<&T::skillGroup>(2);
    c.fields<&T::itemTitleNameLabel, &T::itemTextNameLabel, &T::itemPriceLabel, &T::priceSprite>();
    c.click("itemDeleteBtn", &T::ItemDeleteBtnClick);
}

void CustomInfoSetItem::StartCustomInfoSetItem(const s_PackageData& package)
{
    object().setActive(true);
    itemTitleNameLabel->text = package.package_name;
    itemTextNameLabel->text = package.package_desc;
    itemPriceLabel->text = toText(package.cost_value);
    if (const char* icon = CurrencyIcon(package.cost_type))
        priceSprite->spriteName = icon;
    for (const s_RewardItemData& product : package.packageProduct)
    {
        const s_CharCustomData& costume = customAllData.find(product.reward_value);
        const size_t slot = costume.customType == BodyCostume ? 0 : 1;
        itemTexture[slot]->texture = CostumePicture(costume.customImage);
        itemNameLabel[slot]->text = costume.customName;
        skillGroup[slot]->Show(costume);
    }
}

void CustomInfoSetItem::ItemDeleteBtnClick()
{
    object().setActive(false);
    if (ItemSetCancleClickCallBack)
        ItemSetCancleClickCallBack();
}

// --- A skin

void CustomSkinItem::describe(Class<CustomSkinItem> c)
{
    using T = CustomSkinItem;
    c.field<&T::itemTexture>("Icon").field<&T::selectSprite>("Select_Sprite");
}

void CustomSkinItem::on_create()
{
    listenTo(object()).onClick.push_back([this](Object&) { ItemClick(); });
}

void CustomSkinItem::StartCustomSkinItem(const s_CharCustomData& skin, bool selected)
{
    constexpr Color orange{1, 0.784f, 0, 1};
    customData = skin;
    itemTexture->texture = CostumePicture(skin.customImage);
    object().get<Sprite>()->color = selected ? orange : Color{};
    selectSprite->object().setActive(selected);
}

void CustomSkinItem::ItemClick()
{
    if (!IsLed() && ItemClickCallBack)
        ItemClickCallBack(customData);
}

// --- The list

void CustomItemScroll::describe(Class<CustomItemScroll> c)
{
    c.base<CellScroll>();
}

void CustomItemScroll::SetCharCustomScroll(std::vector<const s_CharCustomData*> costumes)
{
    customData = std::move(costumes);
    packageData.clear();
    Begin(customData.size());
}

void CustomItemScroll::SetCharCustomScroll(std::vector<s_PackageData> packages)
{
    packageData = std::move(packages);
    customData.clear();
    Begin(packageData.size());
}

void CustomItemScroll::Begin(size_t count)
{
    ShowCells(int(count));
    if (IsLed())
        mScroll->setEnabled(false);
}

void CustomItemScroll::FillCell(Object& cell, int place)
{
    const auto item = cell.get<CustomItemPrefab>();
    const auto screen = object().getAbove<UIPanelCharCustomize>();
    item->place = place;
    if (packageData.empty())
        screen->MakeItemPrefab(*item, *customData[size_t(place)]);
    else
        screen->MakeItemPackagePrefab(*item, packageData[size_t(place)]);
}

} // namespace quillhaven
