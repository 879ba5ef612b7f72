/*
 * Runs the screen that offers a building its next level. UIUpgradeStart opens it, writes the
 * titles, and lets ShowReward choose between more storage room, a new product or just the
 * building's picture; the costs follow. Storehouses and FIELD_FACTORY_V3 kitchens have a screen of
 * their own, so leaving this one, either back or to the store, has to bring the player to it where
 * that applies. HasOwnScreen makes this distinction for both ways out.
 */
#include "buildings/upgrades/ui_upgrade.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/storehouse/ui_ware.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIUpgrade> upgradeScreen{e_UiPanel_Upgrade, "UIPanelUpgrade"};

void UIUpgrade::describe(Class<UIUpgrade> c)
{
    using T = UIUpgrade;
    c.base<UpgradeScreen>();
    c.fields<&T::mainTitle, &T::titleBuildLv, &T::rewardLabel, &T::rewardWare, &T::beforeWarehouseCapa,
             &T::afterWarehouseCapa, &T::rewardProduct, &T::rewardProductItem, &T::rewardProductLabel,
             &T::rewardProductTimeLabel, &T::buildingPicture>();
}

void UIUpgrade::UIUpgradeStart(const FieldUnitPtr& building, bool zoom)
{
    HVSoundManager::Instance()->StartSound(1);
    Open(building, zoom, building->unit_type == FIELD_CASTLE ? 1.5f : 0.7f);
    mainTitle->text = LevelText(building->level) + " " + building->_unit_DB().name;
    // A building of level 3 shows "Lv. 4"; one that cannot rise shows text 1754 instead.
    titleBuildLv->text = building->IsUpgrage() ? "Lv. " + toText(building->level + 1) : Text(1754);
    ShowReward();
    ShowCosts(UITimeSale::WAREHOUSE);
    TutorialManager::Instance()->TutorialNextStep("BuildUpgradeButton"_lesson);
}

void UIUpgrade::ShowReward()
{
    constexpr int pictureSize = 290;
    // The row after the current level is read even when the building cannot rise. The storehouse
    // therefore checks IsUpgrage itself, and the kitchen needs a material in that row.
    const s_UpgradeData& next = UpgradeDataByIndexLevel(fieldUnit->unit_index, fieldUnit->level + 1);
    const bool isStorehouse = fieldUnit->unit_type == FIELD_STORAGE && fieldUnit->IsUpgrage();
    const bool isKitchen = fieldUnit->unit_type == FIELD_FACTORY_V3 && next.upgrade_reward_material > 0;
    rewardLabel->text = isStorehouse ? Text(230) : isKitchen ? Text(231) : "";
    rewardWare->setActive(isStorehouse);
    beforeWarehouseCapa->text = std::to_string(fieldUnit->_upgrade_DB().warehouse_capa);
    afterWarehouseCapa->text = std::to_string(next.warehouse_capa);
    rewardProduct->setActive(isKitchen);
    if (isKitchen)
        ShowNewProduct(next.upgrade_reward_material);
    // The three views exclude one another: a kitchen whose next level teaches no product shows its
    // picture like an ordinary building.
    buildingPicture->object().setActive(!isStorehouse && !isKitchen);
    ShowBuildingPicture(*buildingPicture, fieldUnit->_unit_DB().model_name, pictureSize);
}

void UIUpgrade::ShowNewProduct(int material)
{
    const s_Material& product = materialAllData.find(material);
    rewardProductItem->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, product.icon);
    rewardProductLabel->text = product.name;
    const auto& products = fieldUnit->_unit_DB().product_info;
    // The time comes from the building's own product list. A material missing there leaves the
    // label empty, while name and icon are still shown.
    const auto made = std::ranges::find(products, material, &s_ProductInfo::product_index);
    rewardProductTimeLabel->text = made == products.end() ? "" : IntSecondToTimeStringForUpgrade(made->product_time);
}

bool UIUpgrade::HasOwnScreen() const
{
    return fieldUnit->unit_type == FIELD_STORAGE || fieldUnit->unit_type == FIELD_FACTORY_V3;
}

// The store opens over the kitchen, where the player comes back to.
void UIUpgrade::LeaveForStore()
{
    // A storehouse just goes back. A kitchen also reopens its production screen, and buildings
    // without their own screen stay on this one.
    if (HasOwnScreen())
        GoBack();
    if (fieldUnit->unit_type == FIELD_FACTORY_V3)
        OpenScreen<UIPanelThirdProductionScript>()->StartUIPanelThirdProduction(fieldUnit);
}

void UIUpgrade::UpgradeBack()
{
    // Buildings without a screen of their own simply close this one.
    if (!HasOwnScreen())
        return ExitBtnClick();
    PlayClick();
    // While the upgrade button is hidden, going back is refused for storehouses and kitchens,
    // though the click is still heard.
    if (upgradeBtnHide)
        return;
    GoBack();
    const auto screens = UiManager::Instance();
    if (fieldUnit->unit_type == FIELD_FACTORY_V3)
        OpenScreen<UIPanelThirdProductionScript>()->StartUIPanelThirdProduction(fieldUnit);
    else if (screens->ActivePanelCount() == 0)
    {
        const auto ware = OpenScreen<UIWare>();
        // The unit is handed over before the storehouse's screen starts.
        ware->upgradeFieldUnit = fieldUnit;
        ware->StartWareUI();
    }
}

} // namespace quillhaven
