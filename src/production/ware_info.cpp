/*
 * Shows the storehouse display for a few seconds and plays an effect on its icon when something
 * arrives.
 */
#include "production/ware_info.h"

#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

void WareInfo::describe(Class<WareInfo> c)
{
    c.field("iconPos", &WareInfo::iconPos);
}

void WareInfo::WareInfoShow()
{
    object().setActive(true);
    // Another arrival starts the three seconds anew: shown at 0 and again at 2, it hides at 5.
    hiding.stop();
    hiding = later(3, [this] { object().setActive(false); });
}

void WareInfo::WareInsertItem()
{
    WareInfoShow();
    ItemScaleEff(*iconPos);
}

void WareInfo::SystemCloseCall()
{
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
