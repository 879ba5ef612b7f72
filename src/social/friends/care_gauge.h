// How far the player's help has come, over the workshop.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class CareGauge : public Component
{
public:
    static constexpr double length = 3; // seconds

    void StartFriendCareGauge(const Ref<Object>& target, const std::string& text);
    void on_update() override;

    static void describe(Class<CareGauge>);

private:
    Ref<Label> mGaugeBarLabel;
    Ref<Slider> gaugeSlider;
    double began = 0;
};

void ShowCareGauge(const Ref<Object>& target, const std::string& text); // until it is full

} // namespace quillhaven
