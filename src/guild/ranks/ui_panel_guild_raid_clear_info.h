// What each monster of the raid brings.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildRaidClearInfoItem : public Component
{
public:
    void SetItem(const std::string& monster, const sGuildRaidStageServerData&);

    static void describe(Class<GuildRaidClearInfoItem>);

private:
    Ref<Label> gMonsterNameLabel, gClearMedalLabel, gRewardLabel;
    Ref<TextureView> gRewardTex;
};

class UIPanelGuildRaidClearInfo : public HVUIPanelInterface
{
public:
    void StartUI();

    static void describe(Class<UIPanelGuildRaidClearInfo>);

private:
    std::vector<Ref<GuildRaidClearInfoItem>> gClearInfoItemList; // by stage
};

} // namespace quillhaven
