// Guilds to join, and the way to found one.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildSearchScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildRank() {}
};

} // namespace quillhaven
