// The missions of the day on a board of three by three. Each pays gold, and full lines pay more.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "quests/missions.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class FixedChargeItem;

class DailyBingoItem : public Component
{
public:
    void ShowMission(const s_TodayMission&, int place);

    static void describe(Class<DailyBingoItem>);

private:
    void TakeBtnClick();
    void GoBtnClick();

    s_TodayMission mission;
    int place = 0; // on the board
    Ref<TextureView> taskTexture;
    Ref<Label> taskLabel, amountLabel, rewardLabel;
    Ref<Slider> amountBar;
    Ref<Object> takeBtn, goBtn, takenMark;
};

class DailyBingoLine : public Component
{
public:
    void ShowReward(const s_TodayMissionBingo&, int place, int lines);

    static void describe(Class<DailyBingoLine>);

private:
    void TakeBtnClick();

    int place = 0;
    Ref<FixedChargeItem> rewardItem;
    Ref<Label> linesLabel;
    Ref<Object> takeBtn, takenMark;
};

class UIDailyBingo : public HVUIPanelInterface
{
public:
    void UIDailyBingoStart();
    void TakeMission(int place, Ref<Object> from);
    void TakeLine(int place, Ref<Object> from);
    void MissionMain(); // the server has told them

    static void describe(Class<UIDailyBingo>);

private:
    void Refresh();
    void Close() override;

    std::vector<Ref<DailyBingoItem>> missions;
    std::vector<Ref<DailyBingoLine>> lineRewards;
    Ref<Countdown> timeLabel;
};

} // namespace quillhaven
