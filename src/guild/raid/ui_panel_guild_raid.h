// The raid: its stages, places and rewards.
#pragma once

#include "guild/guild_floor_h_prefab_script.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildRaidRewardBox;

class UIPanelGuildRaid : public HVUIPanelInterface
{
public:
    void StartUI(Ref<GuildFloorHPrefabScript> /*opener*/) {}
    void RewardBoxClick(GuildRaidRewardBox&) {}
    void SetParticipateRewardData(bool /*isForceMoveToField*/) {}
};

} // namespace quillhaven
