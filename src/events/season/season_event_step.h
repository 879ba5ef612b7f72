// A step of the season on its screen: what the festival looks like by then, and the reward that it brings.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/season/season_events.h"

namespace quillhaven
{

class SeasonEventStep : public Component
{
public:
    enum State
    {
        ToCome,
        UnderWay,
        Won, // its reward waits
        Paid,
    };

    std::function<void(int step)> onRewardClick;

    void ShowStep(const s_SeasonEvent_UIInfo&, int step, State);
    void PressStamp(); // it has just been reached

    static void describe(Class<SeasonEventStep>);

private:
    using Images = s_SeasonEvent_UIInfo::Images;

    void ShowPictures(const Ref<Object>& group, const Images&, const std::string& folder);
    void ShowReward(const s_SeasonEvent_UIInfo&);
    void RewardBtnClick();
    Sequence ShowToolTip();

    int step = 0;
    State state = ToCome;
    Ref<Object> pictures, stamps, titleObj, rewardObj, takeObj, checkBox, checkMark, toolTip;
    Ref<TextureView> rewardTexture, toolTipTexture;
    Ref<Label> titleLabel, rewardLabel, toolTipLabel;
    Running tip;
};

} // namespace quillhaven
