// The shop of the seasons. Each tab takes a material of its own. Three of them sell only while a time attack runs, and
// the weekend fair brings one more.
#pragma once

#include "engine/ui/toggle.h"
#include "shops/season_shop_item.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelSeasonShop : public HVUIPanelInterface
{
public:
    void StartSeasonShop();
    void Refresh(); // the player has bought something, or the time of something is over

    static void describe(Class<UIPanelSeasonShop>);

private:
    void ArrangeTaps();
    void TapClick();
    void ShowTap(size_t place);
    void ShowTimeLeft(e_SeasonShopType);
    void TimeIsOver();

    std::vector<s_SeasonShopTapData> _CurrentSeasonShopTapDataList; // those that have something to sell
    size_t buttonValue = 0;                                         // the one that is shown
    std::vector<Ref<Toggle>> gTaps;
    Ref<SeasonShopScroll> gScroll;
    Ref<Object> gMtrlObj, gTimeObj;
    Ref<TextureView> gMtrlTexture;
    Ref<Label> gMtrlCount;
    Ref<Countdown> gTimeLabel;
};

} // namespace quillhaven
