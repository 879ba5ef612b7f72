// The best guilds, and the best members.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRankScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildRank() {}
};

} // namespace quillhaven
