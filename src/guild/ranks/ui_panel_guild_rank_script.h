// The best guilds, and the best members of the player's own.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "guild/guild_records.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

enum class GuildRankTab
{
    Guilds,
    Members,
};

class GuildRankPrefabScript : public Component
{
public:
    void StartGuildRankPrefab(const s_GuildListData&, GuildRankTab);

    static void describe(Class<GuildRankPrefabScript>);

private:
    void ShowChange(int places); // since the last count; above 0: up

    Ref<Label> rankLabel, updownLabel, nameLabel, listLabel, pointLabel;
    Ref<Sprite> updounSprite, markSprite;
    Ref<Object> levelSprite; // beside the number of members
};

class GuildRankScroll : public VKScroll
{
public:
    void ShowRanks(std::vector<s_GuildListData>, GuildRankTab);
    bool MoveToOwn(); // to the player's row; false: it isn't among the first ones

    static void describe(Class<GuildRankScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    GuildRankTab nowRankType = GuildRankTab::Guilds;
    std::vector<s_GuildListData> ranked;
};

class UIPanelGuildRankScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildRank();

    void on_create() override;

    static void describe(Class<UIPanelGuildRankScript>);

private:
    GuildRankTab Tab() const { return toggleList.front()->value() ? GuildRankTab::Guilds : GuildRankTab::Members; }
    void SetRankList();
    Sequence LoadRanks(GuildRankTab);
    void MyRankCenter();
    Sequence TellUnranked();

    std::vector<Ref<Toggle>> toggleList; // see GuildRankTab
    Ref<GuildRankScroll> wrapContent;
    Ref<Object> noRankMsg;
    Running telling, loading;
};

} // namespace quillhaven
