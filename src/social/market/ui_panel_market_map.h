// The market, with the stalls of other players.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMarketMap : public HVUIPanelInterface
{
public:
    void ServerViewBtnCallback() {} // a video has brought other stalls
};

} // namespace quillhaven
