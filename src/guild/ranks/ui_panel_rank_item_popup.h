// What each rank of a race or a raid brings.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "guild/ranks/rank_requests.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PostRewardItem;

class GuildRankItem : public Component // a rank
{
public:
    std::vector<Ref<PostRewardItem>> goods;

    static void describe(Class<GuildRankItem>);
};

class UIPanelRankItemPopup : public HVUIPanelInterface
{
public:
    void StartUI(RankedGame);

    static void describe(Class<UIPanelRankItemPopup>);

private:
    Sequence LoadRanks(RankedGame);
    void CallBackStartUI(const std::vector<std::vector<s_RewardItemData>>& ranks);

    Ref<Label> gExplainLabel;
    std::vector<Ref<GuildRankItem>> gGuildRankItemPopupList;
};

} // namespace quillhaven
