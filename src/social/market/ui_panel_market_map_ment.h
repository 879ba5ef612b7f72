// What the player's clerk calls out.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMarketMapMent : public HVUIPanelInterface
{
public:
    void StartUIPanelMarketMapMent(int /*line*/) {} // the present one, see marketMapMentAllData
};

} // namespace quillhaven
