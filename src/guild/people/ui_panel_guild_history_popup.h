// The medals that a guild has won in each league.
#pragma once

#include "engine/ui/label.h"
#include "guild/people/guild_people.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildHistoryPopUpItem : public Component
{
public:
    // Without an argument it shows the counts of a default record, which is how StartUI blanks a
    // row.
    void SetItem(const s_GuildHistoryData& = {});

    static void describe(Class<GuildHistoryPopUpItem>);

private:
    Ref<Label> gGoldLabel, gSilverLabel, gCopperLabel;
};

class UIPanelGuildHistoryPopUp : public HVUIPanelInterface
{
public:
    void StartUI(int guild);

    static void describe(Class<UIPanelGuildHistoryPopUp>);

private:
    Sequence Load(int guild);

    std::vector<Ref<Label>> gLeagueLabelList;
    // Filled by position from the sorted medals, so the order in the layout matters.
    std::vector<Ref<GuildHistoryPopUpItem>> gHistoryPopUpItemList;
    // Holds the running Load, and is handed to restart whenever another guild is asked about.
    Running loading;
};

} // namespace quillhaven
