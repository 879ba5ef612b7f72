#include "buildings/upgrades/upgrade_drag_drop_item.h"

#include "buildings/upgrades/ui_popup_merge.h"
#include "buildings/upgrades/ui_upgrade_info.h"
#include "buildings/upgrades/upgrade_costs.h"
#include "buildings/upgrades/upgrade_screen.h"
#include "core/lessons.h"
#include "rewards/hv_item_info_script.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses upgradeDragDropItemClass{classOf<UpgradeDragDropItem>};

void UpgradeDragDropItem::describe(Class<UpgradeDragDropItem> c)
{
    using T = UpgradeDragDropItem;
    c.field<&T::itemImg>("itemTexture").field<&T::count>("Count");
    c.fields<&T::nameLabel, &T::upgradeItemBox, &T::upgradeItemOk, &T::infoBtn>();
    c.click("infoBtn", &T::UIPanelUpgradeInfoStart);
}

void UpgradeDragDropItem::on_create()
{
    DragItem::on_create();
    item = object().get<HVCashPopupItem>();
    oriPos = object().position();
}

void UpgradeDragDropItem::UpgradeItemSet(const s_UpgradeMaterialInfo& cost)
{
    line = cost;
    const bool isHouse = line.up_material_unit > 0;
    itemImg->width = itemImg->height = isHouse ? 130 : 106;
    interactable = !isHouse;
    count->setActive(!isHouse);
    infoBtn->setActive(!isHouse && line.up_material_index != HVCashPopupItem::gold);
    if (isHouse)
        ShowHouse();
    else
        item->SetItem(NeedOf(line));
    UpgradeItemCountReset();
}

// The one that would be taken in, in the clothes that it wears.
void UpgradeDragDropItem::ShowHouse()
{
    const auto house = FieldUnitManager::Instance()->CompletedFieldUnitByIndex(line.up_material_unit);
    itemImg->texture = HousePicture(line.up_material_unit, house ? house->cur_skin_index : 0);
    nameLabel->text = "";
    object().get<HVItemInfoScript>()->SetItemInfo(line.up_material_unit, e_UITooltipType::BUILDING);
}

void UpgradeDragDropItem::UpgradeItemCountReset()
{
    constexpr Color chosen{124 / 255.f, 1, 152 / 255.f}, missing{1, 77 / 255.f, 115 / 255.f}; // houses have no count
    const bool isCovered = IsCovered(line), isHouse = line.up_material_unit > 0;
    if (!isHouse)
        item->MtrlCountLabelSet(NeedOf(line), HeldOf(NeedOf(line)));
    upgradeItemOk->setActive(isCovered);
    upgradeItemBox->spriteName = isHouse ? "upgrade_slot_house" : isCovered ? "upgrade_slot_complete" : "upgrade_slot";
    upgradeItemBox->color = !isHouse ? Color() : isCovered ? chosen : missing;
}

void UpgradeDragDropItem::UIPanelUpgradeInfoStart()
{
    doGuided("MtrlSlotHelp"_lesson + std::to_string(line.up_material_index), [this] {
        PlayClick();
        const auto info = OpenScreen<UIUpgradeInfo>();
        info->UIUpgradeInfoSet(materialAllData.find(line.up_material_index), line.up_material_amount);
        info->onBought = callOf(object().getAbove<UpgradeScreen>(), &UpgradeScreen::UpgradeCheck);
    });
}

void UpgradeDragDropItem::OnDragDropStart()
{
    count->setActive(false);
    infoBtn->setActive(false);
}

void UpgradeDragDropItem::OnDragDropRelease(Ref<Object> surface)
{
    count->setActive(true);
    infoBtn->setActive(line.up_material_index != HVCashPopupItem::gold);
    PositionTween::begin(object(), 0.1, oriPos);
    if (surface && surface->name == "DragArea")
        object().getAbove<UpgradeScreen>()->UpgradeBtnClick();
}

} // namespace quillhaven
