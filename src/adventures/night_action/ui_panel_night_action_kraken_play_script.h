// One big nuisance, a kraken or a thief: every touch counts, and enough of them end it early.
#pragma once

#include "adventures/night_action/night_action_play_screen.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class UIPanelNightActionKrakenPlayScript : public NightActionPlayScreen
{
public:
    void TouchScoreUpdate(int level, int count) override;
    void DeleteScoreUpdate(int level, int count) override;
    void LevelTimeOut(int endLevel) override;

    static void describe(Class<UIPanelNightActionKrakenPlayScript>);

private:
    void Prepare() override;
    Sequence LeaveLevel() override;
    void NightActionEnd(bool timeout) override;
    Sequence Succeed();
    void CountTouch();

    Ref<Label> bottomTextLabel, monsterName, successLabel1, successLabel2;
    Ref<TextureView> monsterImgTexture;
    Ref<Slider> krakenGage; // what it can still take
    Ref<Object> successGroup;
    int krakenMaxHp = 1, krakenTouchCount = 0;
};

} // namespace quillhaven
