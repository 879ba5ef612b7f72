// The end of a night with a kraken or a thief: gold for each touch, and more if they had enough.
#pragma once

#include "adventures/night_action/night_action_end_screen.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class UIPanelNightActionKrakenEndScript : public NightActionEndScreen
{
public:
    void StartNightActionEndPanel(const s_NightActionData&, int touchCount);

    static void describe(Class<UIPanelNightActionKrakenEndScript>);

private:
    Sequence NightActionEndAni();
    void ShowTouches(int count);
    void EndAniSkip() override;

    Ref<Object> krakenPosition, goldBonusGroup, deleteEndLabel;
    Ref<Label> goldDefultLabel, goldBonusLabel, monsterName;
    Ref<Slider> krakenGage;
    int touches = 0, hp = 1, goldForEach = 0;
};

} // namespace quillhaven
