// The best guilds of raids past.
#pragma once

#include "engine/ui/label.h"
#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class GuildRaidHonorItem : public Component
{
public:
    void SetItem(const sGuildRaidHonorData&);

    static void describe(Class<GuildRaidHonorItem>);

private:
    Ref<Label> gRoundLabel;
    std::vector<Ref<Label>> gGuildNameLabelList, gGuildScoreLabelList; // the first one first
};

class GuildRaidHonorScroll : public VKScroll
{
public:
    void ShowRaids(std::vector<sGuildRaidHonorData>);

    static void describe(Class<GuildRaidHonorScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<sGuildRaidHonorData> raids;
};

class UIPanelGuildRaidHonor : public HVUIPanelInterface
{
public:
    void StartUI();

    static void describe(Class<UIPanelGuildRaidHonor>);

private:
    Sequence CallBackStartUI();
    void GuideBtnClick();

    Ref<GuildRaidHonorScroll> gWrapContent;
    Ref<Object> emptyText;
};

} // namespace quillhaven
