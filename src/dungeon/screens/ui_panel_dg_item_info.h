// Tells what a board has to offer: what can be found there, its boss, the reward of the day, the guild's blessing.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelDGItemInfo : public HVUIPanelInterface
{
public:
    void StartUIPanelDGItemInfo(int board); // of another board than those of expeditions nothing is known: it closes
    void StartUIPanelDGBossInfo() { ShowOnly(bossInfoObj); }
    void StartUIPanelDGDailyInfo() { ShowOnly(dailyInfoObj); }
    void StartGuildDonationExplainInfo();

    void ExitBtnClick() override { Close(); }

    static void describe(Class<UIPanelDGItemInfo>);

private:
    void ShowOnly(const Ref<Object>& page);

    Ref<Object> itemInfoBoard, bossInfoObj, dailyInfoObj, gGuildDonationExplainObj;
    Ref<Label> gGuildDonationLabel;
    std::vector<Ref<TextureView>> textureBoard; // of what can be found, each with its name below
};

} // namespace quillhaven
