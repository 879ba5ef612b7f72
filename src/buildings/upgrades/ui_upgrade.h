// Raises a building to its next level, and tells what that brings.
#pragma once

#include "buildings/upgrades/upgrade_screen.h"

namespace quillhaven
{

class UIUpgrade : public UpgradeScreen
{
public:
    void UIUpgradeStart(const FieldUnitPtr&, bool zoom);
    void UpgradeBack(); // to the screen that the building itself opens
    void AndroidBackBtnClick() override { UpgradeBack(); }

    static void describe(Class<UIUpgrade>);

private:
    void ShowReward();
    void ShowNewProduct(int material);
    bool HasOwnScreen() const;
    void LeaveForStore() override;

    Ref<Label> mainTitle, titleBuildLv, rewardLabel;
    Ref<Object> rewardWare, rewardProduct;
    Ref<Label> beforeWarehouseCapa, afterWarehouseCapa, rewardProductLabel, rewardProductTimeLabel;
    Ref<TextureView> rewardProductItem;
    Ref<Sprite> buildingPicture; // where a level brings nothing that can be shown
};

} // namespace quillhaven
