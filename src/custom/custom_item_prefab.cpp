/*
 * Fills a cell with a costume or a package and passes on clicks. Each Start method stores its data
 * and goes through ShowItem, which hides the marks, then sets selection, price and points anew, so
 * that a cell can be filled again for another use. ShowPrice decides for itself whether priceGroup
 * is visible, so a method that wants it otherwise has to say so afterwards. ItemClick hands the
 * stored data to whichever callback is set.
 */
#include "custom/custom_item_prefab.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "custom/custom_tables.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const char* CurrencyIcon(int costType)
{
    switch (e_RewardType(costType))
    {
    case e_RewardType::Gold:
        return "category_gold";
    case e_RewardType::Cash:
        return "category_cash";
    case e_RewardType::CustomMileage:
        return "mileage_icon";
    default:
        // Tells ShowPrice to hide the price, and leaves the sprite of UIPanelGenderBuy as it was.
        return nullptr;
    }
}

const LayoutClasses customItemClass{classOf<CustomItemPrefab>};

void CustomItemPrefab::describe(Class<CustomItemPrefab> c)
{
    using T = CustomItemPrefab;
    c.fields<&T::itemTexture, &T::priceSprite, &T::itemNameLabel, &T::priceLabel, &T::skillLabel, &T::selectSprite,
             &T::haveGroup, &T::newMark, &T::priceGroup, &T::nameGroup, &T::skillGroup>();
}

void CustomItemPrefab::StartCreateCharItem(const s_CharCustomData& costume, bool selected)
{
    constexpr int free = 1745;
    // Only the first cell can be a gift, so place must be set before this call.
    const bool isGift = place == 0 && IsLed();
    customData = costume;
    // A cell that held a package before would otherwise still report that package on a click.
    PackageDataCallBack = nullptr;
    ShowItem(costume.customName, costume.customImage);
    SelectSpriteEnable(selected);
    ShowPrice(costume.costType, costume.costValue);
    // ShowPrice shows a known currency even at 0. This hides a price of 0 again, except for the
    // gift, whose text replaces the number below.
    Show(priceGroup, isGift || costume.costValue > 0);
    if (isGift)
        priceLabel->text = Text(free);
    ShowPoints(costume.customPoint);
}

void CustomItemPrefab::StartCreateCharItemPackage(const s_PackageData& package, bool selected)
{
    packageData = package;
    ItemClickCallBack = nullptr;
    ShowItem(package.package_name, package.package_img);
    SelectSpriteEnable(selected);
    ShowPrice(package.cost_type, package.cost_value);
    int points = 0;
    // The reward_value of a product is looked up as a costume's index. Two products with 30 and 20
    // points show 50.
    for (const s_RewardItemData& product : package.packageProduct)
        points += customAllData.find(product.reward_value).customPoint;
    ShowPoints(points);
}

void CustomItemPrefab::StartCreateCharItemInven(const s_CharCustomData& costume, bool selected)
{
    customData = costume;
    PackageDataCallBack = nullptr;
    ShowItem(costume.customName, costume.customImage);
    SelectSpriteEnable(selected);
    // ShowItem has just hidden this group; only a costume that is worn gets it back.
    Show(haveGroup, costume.customUse == 1);
    Show(priceGroup, false);
    ShowPoints(0);
}

void CustomItemPrefab::StartCreateCharItemInvenSell(const s_CharCustomData& costume, bool selected)
{
    StartCreateCharItemInven(costume, selected);
    // Brings back the price group that StartCreateCharItemInven hid. A costume that cost 500 gold
    // shows 50, one that cost 3 cash shows 60 gold.
    ShowPrice(int(e_RewardType::Gold), SellPrice(costume));
}

void CustomItemPrefab::StartBuyCustomItem(const s_CharCustomData& costume)
{
    constexpr int free = 1745;
    StartBuyCustomPakageItem(costume);
    ShowPrice(costume.costType, costume.costValue);
    // Has to follow ShowPrice, which would write the number over this text.
    if (IsLed())
        priceLabel->text = Text(free);
    ShowPoints(costume.customPoint);
}

void CustomItemPrefab::StartBuyCustomPakageItem(const s_CharCustomData& costume)
{
    customData = costume;
    ShowItem(costume.customName, costume.customImage);
    SelectSpriteEnable(false);
    Show(priceGroup, false);
    ShowPoints(0);
}

void CustomItemPrefab::CustomItemPriceUpdate()
{
    // Writes the real price over the text of a gift, from the costume stored at the start.
    ShowPrice(customData.costType, customData.costValue);
}

void CustomItemPrefab::ShowItem(const std::string& name, const std::string& picture)
{
    for (const auto& mark : {haveGroup, newMark})
        Show(mark, false);
    itemNameLabel->text = name;
    itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, picture);
}

void CustomItemPrefab::ShowPrice(int costType, int64_t price)
{
    const char* icon = CurrencyIcon(costType);
    // The pointer serves as a yes or no: without an icon the whole group is hidden, and its old
    // sprite and text don't matter.
    Show(priceGroup, icon);
    if (!icon)
        return;
    priceSprite->spriteName = icon;
    priceLabel->text = toText(price);
}

void CustomItemPrefab::ShowPoints(int points)
{
    Show(skillGroup, points > 0);
    skillLabel->text = toText(points);
}

void CustomItemPrefab::SelectSpriteEnable(bool selected)
{
    constexpr float dark = 0.5f;
    Show(selectSprite, selected);
    itemTexture->color = selected ? Color{dark, dark, dark, 1} : Color{};
}

void CustomItemPrefab::ItemClick()
{
    // Places count from 0 and these names from 1, so the first cell is Custom1.
    doGuided("Custom"_lesson + toText(place + 1), [this] {
        if (ItemClickCallBack)
            ItemClickCallBack(customData);
        if (PackageDataCallBack)
            PackageDataCallBack(packageData);
    });
}

} // namespace quillhaven
