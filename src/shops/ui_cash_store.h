// The shop for gems.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UICashStore : public HVUIPanelInterface
{
public:
    void StartUICashStore(bool /*closeOthers*/) {}
    void StartUIGoldStore(bool /*closeOthers*/) {}
    void StartStarterPackageStore() {}
    void StartSpecialPackageStore() {}
    void StartNormalPackageStore() {}
    void StartFixedChargeStore() {}
    void StartUIPackageStore(int /*highlighted*/) {}
};

} // namespace quillhaven
