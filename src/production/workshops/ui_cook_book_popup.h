// A kitchen learns its next recipe: with each one it reaches its next level.
#pragma once

#include "buildings/upgrades/upgrade_screen.h"
#include "production/queues/ui_panel_third_production.h"

namespace quillhaven
{

class UICookBookPopup : public UpgradeScreen
{
public:
    void UICookBookPopupStart(const FieldUnitPtr&, Ref<UIPanelThirdProductionScript>);
    void RecipeRefresh(); // what the player holds has changed

    static void describe(Class<UICookBookPopup>);

private:
    void ShowRecipe();
    void Raise(const s_UpgradeData& next) override;

    Ref<UIPanelThirdProductionScript> thirdProductionScript; // is told of it
    Ref<TextureView> recipeTexture;
    Ref<Label> recipeNameLabel, timeInfoLabel;
};

} // namespace quillhaven
