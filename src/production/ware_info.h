// What the storehouse holds, at the screen's edge: shown for a moment when materials arrive.
// The feature itself is still to come.
#pragma once

#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class WareInfo : public HVUIPanelInterface
{
public:
    Ref<Object> iconPos; // where materials fly to

    void SetWareInfo() {}
    void WareCountSet() {}                 // how full it is
    void WareIconLevelSet(int /*look*/) {} // as the storehouse looks
    void WareInfoShow();
    void WareInsertItem(); // something has arrived

    void AndroidBackBtnClick() override { SystemCloseCall(); }
    void SystemCloseCall() override;

    static void describe(Class<WareInfo>);

private:
    Running hiding;
};

} // namespace quillhaven
