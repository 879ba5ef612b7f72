// What a place at the end of a race or a raid brings: keys for boxes, and perhaps another league.
#pragma once

#include "engine/ui/label.h"
#include "guild/raid/cowork/guild_missions.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

// Some places side by side that bring the same.
class GuildRewardRank : public Component
{
public:
    int DefineRank = 1; // the first of them

    void SetItem(const sGuildMissionRewardInfo&);

    static void describe(Class<GuildRewardRank>);

private:
    Ref<Label> RewardCount;
    Ref<Object> gUpgradeObj, gDowngradeObj;
};

class GuildKeysScreen : public HVUIPanelInterface
{
public:
    static void describe(Class<GuildKeysScreen>);

protected:
    void ShowPlaces(const std::vector<sGuildMissionRewardInfo>&); // from the first one on

private:
    std::vector<Ref<GuildRewardRank>> RankInfoTR;
};

} // namespace quillhaven
