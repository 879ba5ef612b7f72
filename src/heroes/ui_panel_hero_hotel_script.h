// The inn, where heroes are drawn from two treasure boxes, look for work, and come to events.
#pragma once

#include <vector>

#include "heroes/ui_panel_hero_hotel_reward_eff.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelHeroHotelScript : public HVUIPanelInterface
{
public:
    // Asks the server what is there. Which tab opens: that of an event by its index, 0 the usual draws, -1 what is new.
    void StartHeroHotel(int /*eventGachaIdx*/) {}
    void StartHeroHotelServerCallback() {} // it has answered

    void SetGachaTapNewMark(bool) {}
    void ResetCashCheckBtn() {}    // buttons that ask once more are back where they were
    void UpdateRemainingLabel() {} // of the event's draws

    // The player has paid for it once more: draws in the same way, or tells what is short and closes the stage.
    void Draw(e_BuyGachaBtnType) {}
    void GachaServerCallBack(const std::vector<s_RewardItemData>&, int /*gachaMileage*/) {} // what was drawn

    // The heroes for hire
    void CallbackBuyHero(int /*heroUserIndex*/) {} // one was hired, and paid for
    void CallbackResetHeroList() {}                // others have come

    // A video was seen to its end.
    void GoldOneViewBtnCallback() {}
    void CashOneViewBtnCallback() {}
    void RefreshHeroAdCallback() {}

    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}
};

} // namespace quillhaven
