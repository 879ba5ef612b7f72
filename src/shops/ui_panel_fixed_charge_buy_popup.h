// Asks before a subscription, or playing without ads, is bought or goes on.
// The feature itself is still to come.
#pragma once

#include "data/packages.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelFixedChargeBuyPopup : public HVUIPanelInterface
{
public:
    void StartUI(int /*package*/) {}
    void StartUINoAds(const s_NoAdsPackageData&) {}
    void StartUITimeSale(const s_PackageData&) {}
};

} // namespace quillhaven
