// Points that the player earns with a partner, and what brings them.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelRewardBridge : public HVUIPanelInterface
{
public:
    void RewardBridgeCallBack() {} // a video was watched
};

} // namespace quillhaven
