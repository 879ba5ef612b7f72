// A mission of the battle pass: how far it has come, and its points.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "quests/missions.h"

namespace quillhaven
{

class Countdown;

class BattlePassMissionItem : public Component
{
public:
    void ShowMission(const s_BattlePassMission&, int type); // 0: one of the normal ones

    static void describe(Class<BattlePassMissionItem>);

private:
    void ShowTask();
    void ShowWait();
    void ClearBtnClick();
    void GoBtnClick();
    void RefreshBtnClick();
    int SecondsLeft() const;

    s_BattlePassMission mission;
    int missionType = 0;
    Ref<Object> taskGroup, waitGroup, clearBtn, goBtn, refreshBtn, doneMark, newMark;
    Ref<TextureView> taskTexture;
    Ref<Label> taskLabel, amountLabel, pointLabel, waitLabel, priceLabel;
    Ref<Countdown> waitTimeLabel;
    Ref<Slider> amountBar;
};

} // namespace quillhaven
