// The leagues.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildLeaguePopupScript : public HVUIPanelInterface
{
public:
    void StartLeaguePopupPrefab() {}
};

} // namespace quillhaven
