// The workbench: three kinds of tools, each in three grades, and what else is made there. The player makes one of the
// grade below it, or gets two of it by taking one of the grade above apart.
#pragma once

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "production/workshops/crafting.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class HVItemInfoScript;
class UIPanelCrafting;

// One kind, from the lowest grade to the highest. The last one may have fewer.
class CraftingItemPrefab : public Component
{
public:
    static constexpr int grades = 3;

    void StartCraftingItemPrefab(int prefabIndex, Ref<UIPanelCrafting>); // which kind
    void ItemCountRefresh();
    void SetCraftingItemPrefabState(eCraftingState); // what can't be had this way is pale
    void ItemBtnClick(int grade);

    const s_Material& MaterialOf(int grade) const;
    const Ref<Button>& ButtonOf(int grade) const { return itemBtn[size_t(grade)]; }
    int Grades() const;
    bool CanBeHad(int grade) const;

    static void describe(Class<CraftingItemPrefab>);

private:
    eCraftingState way = eCraftingState::CRAFTING;
    int prefabIndex = 0;
    Ref<UIPanelCrafting> uIPanelCrafting;

    std::vector<Ref<Label>> itemName, itemCount;
    std::vector<Ref<TextureView>> itemTexture;
    std::vector<Ref<Button>> itemBtn;
};

class UIPanelCrafting : public GuidedScreen
{
public:
    void StartUIPanelCrafting();
    void CraftingTabClick() { ChangeTab(eCraftingState::CRAFTING); }
    void DecompositionTabClick() { ChangeTab(eCraftingState::DECOMPOSITION); }

    void ItemClick(CraftingItemPrefab& kind, int grade);
    void ShowWhereFound(const s_Material&); // on which expedition

    // How many
    void SliderValueChange();
    void ArrowLeftClick() { Step(-1); }
    void ArrowRightClick() { Step(1); }

    void CraftingRefresh(); // what the player holds has changed
    void ChooseTool(int material);
    void MakeBtnClick();
    void OpenWareUpgrade();
    void GuideBtnClick();
    void ExitBtnClick() override { LeaveWithClick(); }

    void on_create() override;

    static void describe(Class<UIPanelCrafting>);

private:
    void ChangeTab(eCraftingState);
    void ShowTab(eCraftingState);
    void Choose(const CraftingItemPrefab& kind, int grade);
    void ShowGroupTwo();
    void SelectCount(int times);
    void Step(int way);
    void CraftingStart();

    CraftingWork work;      // that is chosen
    int sliderMaxValue = 1; // so often, at most

    std::vector<Ref<CraftingItemPrefab>> craftItem;
    Ref<Object> selectObj; // marks what is chosen
    Ref<Object> gCraftingCheckMarkObj, gDecompositionCheckMarkObj;
    Ref<Label> gCraftHelpLabel;
    Ref<Object> mainItem;
    Ref<TextureView> mainItemTexture;
    Ref<Label> mainItemName;

    Ref<TextureView> twoTopItemTexture, twoBottomLeftItemTexture;
    Ref<Label> craftingItemName, twoBottomLeftItemName;
    Ref<Label> bottomLeftItemLeftCount, bottomLeftItemRightCount; // held / needed
    Ref<Label> twoMakeCount, twoSliderLeftCount, twoSliderRightCount, goldNeedCount;
    Ref<Slider> slider;
    Ref<Object> priceLabelObj, freeLabelObj;
};

} // namespace quillhaven
