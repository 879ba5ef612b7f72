// Where the player chooses how their stall looks, and who works there.
// The feature itself is still to come.
#pragma once

#include "tutorial/guided_screen.h"
#include "user/records/market.h"

namespace quillhaven
{

class UIPanelMarketMap;

class UIMarketManager : public GuidedScreen
{
public:
    // `slots`: those that the present look brings; `background`: it opens on the market, not on the player's stall.
    void StartUIMarketManager(const s_UserMarketMapShopData&, Ref<UIPanelMarketMap>, int /*slots*/, bool /*background*/)
    {}
};

} // namespace quillhaven
