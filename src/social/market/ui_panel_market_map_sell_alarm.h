// Thanks whoever has bought something from the player, in words that the player chooses. It brings a little more gold.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "social/market/market_records.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelMarketMapSellAlarm : public HVUIPanelInterface
{
public:
    std::function<void(int gold)> SellCompleteDropDelegate;

    void StartUIPanelMarketMapSellAlarm(const s_MarketMapWareData& sold);

    static void describe(Class<UIPanelMarketMapSellAlarm>);

private:
    void ShowLine(int line);
    void ArrowLeftClick() { ShowLine(line - 1); }
    void ArrowRightClick() { ShowLine(line + 1); }
    void OkBtnClick();

    s_MarketMapWareData ware;
    int line = 1; // from 1
    Ref<Label> nameLabel, textLabel, textTotalNumLabel;
};

} // namespace quillhaven
