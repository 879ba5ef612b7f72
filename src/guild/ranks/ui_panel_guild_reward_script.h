// What a place in the race is worth.
#pragma once

#include "guild/raid/cowork/guild_missions.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildRewardScript : public HVUIPanelInterface
{
public:
    void ShowRewardInfo() {}
    void CallBackStartUI(int /*leastMissions*/, const std::vector<sGuildMissionRewardInfo>&) {}
};

} // namespace quillhaven
