/*
 * Shows the recipe that comes with a kitchen's next level, and pays for it. The recipe is read
 * from the upgrade row of the level above, the times from the product chosen on the screen that
 * opened the popup. Raising takes the costs and sets the level on the client first; the request's
 * pending answer then goes to that screen.
 */
#include "production/workshops/ui_cook_book_popup.h"

#include "buildings/upgrades/upgrade_requests.h"
#include "core/lessons.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_icons.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UICookBookPopup> cookBookPopupScreen{e_UiPanel_CookBookPopup, "UIPanelCookBookPopup", {.depth = 1200}};

void UICookBookPopup::describe(Class<UICookBookPopup> c)
{
    using T = UICookBookPopup;
    c.base<UpgradeScreen>();
    c.fields<&T::recipeTexture, &T::recipeNameLabel, &T::timeInfoLabel>();
    c.method<&T::RecipeRefresh>();
}

void UICookBookPopup::UICookBookPopupStart(const FieldUnitPtr& kitchen, Ref<UIPanelThirdProductionScript> screen)
{
    // Stored first, since ShowRecipe reads the chosen product through it.
    thirdProductionScript = screen;
    Open(kitchen, false, 0);
    ShowRecipe();
    ShowCosts(UITimeSale::RECIPE);
}

void UICookBookPopup::RecipeRefresh()
{
    // Only the costs depend on what the player holds, so the recipe is not drawn again.
    ShowCosts(UITimeSale::RECIPE);
    TutorialManager::Instance()->TutorialNextStep("RecipeRefresh"_lesson);
}

void UICookBookPopup::ShowRecipe()
{
    const int recipe = UpgradeDataByIndexLevel(fieldUnit->unit_index, fieldUnit->level + 1).upgrade_reward_material;
    const s_ThirdProductMakeMaterialData& chosen = thirdProductionScript->productLeftItem;
    IconTextureSetByRewardDate(recipeTexture, {.reward_kind = e_RewardType::Mater, .reward_value = recipe});
    recipeNameLabel->text = materialAllData.find(recipe).name;
    // A product_time of 90 with a reduce_time of 30 passes 120 and -30, which together come back
    // to 90.
    timeInfoLabel->text = IntSecondToTimeLabel2(chosen.product_time + chosen.reduce_time, -chosen.reduce_time);
}

// At once: there is nothing to build.
void UICookBookPopup::Raise(const s_UpgradeData& next)
{
    const bool isTaught = IsLed(); // then it costs no gold
    for (const s_UpgradeMaterialInfo& cost : fieldUnit->_upgrade_DB().up_material_info)
        if (cost.up_material_index != HVCashPopupItem::gold)
            DeleteMaterialInvenCount(cost.up_material_index, cost.up_material_amount);
        else if (!isTaught)
            UserDataManager::Instance()->SpendGold(cost.up_material_amount);
    // The request below is handed the unit with its new level already set.
    fieldUnit->level = next.level;
    thirdProductionScript->AwaitRecipe(DBSend_Get_FunitLevelUp(*fieldUnit, true));
    QuestManager::Instance()->QuestStateChange(eMissionKind::BUILDING_SPECIAL_LEVEL, fieldUnit->unit_index, next.level,
                                               true);
}

} // namespace quillhaven
