// The event of the season: how far the festival has grown, what each step brings, and what the guest still wishes for.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "events/season/season_event_step.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;

class UIPanelSeasonEvent : public HVUIPanelInterface
{
public:
    void StartSeasonEvent();
    void StartTestSeasonEvent(int eventIndex, int step); // as that season will look by then

    void on_update() override; // a step may be reached, and a reward paid, while it is open

    static void describe(Class<UIPanelSeasonEvent>);

private:
    void ShowSeason(const s_SeasonEvent_UIInfo&, int step, const std::vector<int>& unpaid);
    void ShowGuest();
    void ShowWays();
    void PressNewStamps();
    void TakeReward(int step);
    void ProductBtnClick();
    void RankBtnClick();
    void HelpBtnClick();

    int shownStep = 0;
    std::vector<int> shownRewards; // that wait
    std::vector<Ref<SeasonEventStep>> steps;
    Ref<Label> titleLabel, mentLabel, countLabel, rankPointLabel;
    Ref<Countdown> timeLabel;
    Ref<TextureView> backTexture, guestTexture, productTexture;
    Ref<Slider> guestGauge;
    Ref<Object> productBtn;
};

} // namespace quillhaven
