// The calendar: what is on, and what comes next.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelEventNotice : public HVUIPanelInterface
{
public:
    void StartUIPanelEventNotice() {}
};

} // namespace quillhaven
