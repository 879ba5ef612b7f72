// The event of the season.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelSeasonEvent : public HVUIPanelInterface
{
public:
    void StartSeasonEvent() {}
};

} // namespace quillhaven
