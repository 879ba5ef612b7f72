// Shows what was in the package that the player has just bought.
// The feature itself is still to come.
#pragma once

#include "data/packages.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupPackageBuy : public HVUIPanelInterface
{
public:
    void StartPackageBuyReward(const std::vector<s_RewardItemData>&, const std::string& /*title*/, int /*freeCash*/) {}
    void StartNoAds(const s_NoAdsPackageData&) {}
};

} // namespace quillhaven
