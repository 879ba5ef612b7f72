// The screen of a game that lasts a minute and knows neither clovers nor items: a countdown, the time, the score and
// the end. Its game scores with UpdateScore and may end early with GameOver. Who leaves before has not played.
#pragma once

#include "minigames/mini_game_base.h"
#include "minigames/play_display.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class MinutePlay : public HVUIPanelInterface
{
public:
    float gGameTime = 60;

    virtual void StartUI();
    void UpdateScore(int points);
    void GameOver(int text);
    void ExitUI();
    void AndroidBackBtnClick() override;
    void SystemCloseCall() override { ExitUI(); }

    float PlayedTime() const { return gGameTime - timeLeft; }

    static void describe(Class<MinutePlay>);

private:
    Sequence Play();
    Sequence End(int text);

    Ref<MiniGameBase> game;
    Ref<PlayCountdown> countdown;
    Ref<PlayClock> clock;
    Ref<PlayScore> score;
    Ref<PlayBanner> banner;
    float timeLeft = 0;
    int gCurrentScore = 0;
    Running play;
};

} // namespace quillhaven
