// What each member has done for the race.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildScore : public HVUIPanelInterface
{
public:
    void StartUI(int /*guild*/, int /*league*/) {}
};

} // namespace quillhaven
