// How near the player is to a board's reward of the day, and to its boss.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace engine
{
class ScaleTween;
class Slider;
} // namespace engine

namespace quillhaven
{

enum class e_BoardGauge;

class BoardGauges : public Component
{
public:
    void UiGageCheck();                        // shows where the player stands
    void GageEffMove(vec3 from, e_BoardGauge); // a result flies there; then it grows

    static void describe(Class<BoardGauges>);

private:
    bool TakesTouches();
    void DailyGageTouch();
    void BossGageTouch();

    bool dailyRewardComplete = false; // it waits for a touch
    Ref<Slider> uiRewardGage, uiBossGage;
    Ref<Object> uiRewardBoxClose, uiRewardBoxCloseEff, uiRewardBoxOpen;
    Ref<ScaleTween> pulse; // of the closed box
};

} // namespace quillhaven
