// What the workbench has made: the town watches it at work until the server has agreed.
#pragma once

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/workshops/crafting.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCraftingReward : public HVUIPanelInterface
{
public:
    void StartUIPanelCraftingReward(const CraftingWork&, PendingAnswer agreement);
    void BlockObjClick(); // sends the result to the storehouse

    void ExitBtnClick() override { BlockObjClick(); }

    static void describe(Class<UIPanelCraftingReward>);

private:
    Sequence Make(PendingAnswer agreement);
    void ClosePanel();

    CraftingWork work;
    Ref<Object> rewardGroup, bottomGroup;
    Ref<Label> itemName, itemCount;
    Ref<TextureView> itemTexture;
};

} // namespace quillhaven
