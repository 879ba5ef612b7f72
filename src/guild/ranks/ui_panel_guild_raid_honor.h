// The best guilds of raids past.
#pragma once

#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRaidHonor : public HVUIPanelInterface
{
public:
    void StartUI() {}
    void CallBackStartUI(std::vector<sGuildRaidHonorData>) {}
};

} // namespace quillhaven
