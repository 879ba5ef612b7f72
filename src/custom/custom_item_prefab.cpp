#include "custom/custom_item_prefab.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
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
    customData = costume;
    PackageDataCallBack = nullptr;
    for (const auto& mark : {haveGroup, newMark})
        Show(mark, false);
    itemNameLabel->text = costume.customName;
    itemTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, costume.customImage);
    SelectSpriteEnable(selected);
    ShowPrice();
    Show(skillGroup, costume.customPoint > 0);
    skillLabel->text = toText(costume.customPoint);
}

void CustomItemPrefab::ShowPrice()
{
    constexpr int free = 1745;
    const bool isGift = TutorialManager::Instance()->TutorialState() && Place() == 0;
    Show(priceGroup, isGift || customData.costValue > 0);
    priceLabel->text = isGift ? Text(free) : toText(customData.costValue);
    if (const char* icon = CurrencyIcon(customData.costType))
        priceSprite->spriteName = icon;
}

int CustomItemPrefab::Place() const
{
    const auto row = object().parent() ? object().parent()->parent() : nullptr;
    return int(object().index() + (row ? 3 * row->index() : 0));
}

void CustomItemPrefab::SelectSpriteEnable(bool selected)
{
    constexpr float dark = 0.5f;
    Show(selectSprite, selected);
    itemTexture->color = selected ? Color{dark, dark, dark, 1} : Color{};
}

void CustomItemPrefab::ItemClick()
{
    const std::string place = "Custom" + toText(Place() + 1);
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue(place))
        return;
    if (ItemClickCallBack)
        ItemClickCallBack(customData);
    if (PackageDataCallBack)
        PackageDataCallBack(packageData);
    tutorial->TutorialNextStep(place);
}

} // namespace quillhaven
