// One thing that a building's next level costs, in its slot. The player may carry it to the building, which does the
// same as the button.
#pragma once

#include "engine/ui/drag_item.h"
#include "shops/hv_cash_popup_item.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UpgradeScreen;

class UpgradeDragDropItem : public DragItem
{
public:
    void UpgradeItemSet(const s_UpgradeMaterialInfo&);
    void UpgradeItemCountReset();   // the player may have more of it
    void UIPanelUpgradeInfoStart(); // where it is to be had

    void on_create() override;

    static void describe(Class<UpgradeDragDropItem>);

private:
    void ShowHouse();
    void OnDragDropStart() override;
    void OnDragDropRelease(Ref<Object> surface) override;

    s_UpgradeMaterialInfo line;
    vec3 oriPos{0};
    Ref<HVCashPopupItem> item;
    Ref<Object> count;
    Ref<Label> nameLabel;
    Ref<TextureView> itemImg;
    Ref<Sprite> upgradeItemBox;
    Ref<Object> upgradeItemOk, infoBtn;
};

} // namespace quillhaven
