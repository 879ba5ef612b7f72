#include "production/workshops/workshop_screen.h"

#include "buildings/upgrades/ui_upgrade.h"
#include "engine/text.h"
#include "engine/ui/panel.h"
#include "production/product_tooltip.h"
#include "production/workshops/product_box.h"
#include "production/workshops/product_item.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

void WorkshopScreen::describe(Class<WorkshopScreen> c)
{
    using T = WorkshopScreen;
    c.fields<&T::tooltip, &T::titleLabel>();
    c.field<&T::SlotGroup>(FieldUnit::slotCount);
    c.click("exitBtn", &T::ExitBtnClick).click("upgradeBtn", &T::ProductUpgrade).lesson("BuildUpgadeStartButton");
}

void WorkshopScreen::SelectBuilding(FieldUnitPtr workshop)
{
    constexpr float near = 0.7f, apart = 198;
    _fieldUnit = std::move(workshop);
    tooltip->object().setActive(false);
    const FieldUnitData_DB& kind = _fieldUnit->_unit_DB();
    const auto screens = UiManager::Instance();
    screens->GetUiMainScript()->UiPanelAlpha(0, false);
    FieldCamMoveToTarget(_fieldUnit->cur_Prefab, true, near);
    titleLabel->text = "[ec2c17]LV." + toText(_fieldUnit->level) + "[-]  [ffffff]" + kind.name + "[-]";

    std::vector<Ref<Object>> slots;
    for (const auto& slot : SlotGroup)
    {
        slot->object().setActive(int(slots.size()) < kind.slot_num);
        slots.push_back(&slot->object());
    }
    LineUp(slots, apart);
    on_update();
}

void WorkshopScreen::on_update()
{
    for (size_t slot = 0; _fieldUnit && slot < SlotGroup.size(); ++slot)
        SlotGroup[slot]->ShowSlot(_fieldUnit, int(slot));
}

// It stays where it offers help.
void WorkshopScreen::TooltipSet(const ProductItem& item, bool pressed)
{
    if (!pressed)
        return tooltip->object().setActive(tooltip->OffersHelp());
    tooltip->object().setParent(item.object().parent(), false);
    tooltip->object().get<Panel>()->depth = object().get<Panel>()->depth + 1;
    tooltip->StartTooltip(item.productItem, *_fieldUnit);
}

void WorkshopScreen::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.zoomOut = true});
}

void WorkshopScreen::ProductUpgrade()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
    if (const auto screen = OpenScreen<UIUpgrade>())
        screen->UIUpgradeStart(_fieldUnit, 0);
}

} // namespace quillhaven
