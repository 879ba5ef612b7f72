// The race: missions, the standing of the league, rewards.
#pragma once

#include "guild/guild_floor_h_prefab_script.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildGameRewardPopConfirm;

class UIPanelGuildCoworkScript : public HVUIPanelInterface
{
public:
    Ref<Object> gamePointIconObj; // where medals fly to

    void StartGuildCoworkPanel(Ref<GuildFloorHPrefabScript> /*opener*/ = {}) {}
    void StartGuildCoworkPanelReward(Ref<GuildFloorHPrefabScript> /*opener*/ = {}) {}
    Ref<GuildGameRewardPopConfirm> gRewardPopConfirm;

    void SetLoadingObjState(bool) {}
    void ShowNoGameChar() {} // nothing is on
};

} // namespace quillhaven
