// The player's mission, on the race's floor of the hall.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class Countdown;
struct s_CoworkMissionUserData;

class MemberMissionItem : public Component
{
public:
    void itemSet(); // as HVGuildManager has it
    void SetStartRaceLabel(int text);

    static void describe(Class<MemberMissionItem>);

private:
    void ShowCurUserMission(const s_CoworkMissionUserData&);
    void ShowGameOpenDay();

    Ref<Object> startOrderObj, runOrderObj,
        EndOrderObj;        // they may take one, run one, or have to wait for the next race
    Ref<Object> gRewardObj; // boxes wait
    Ref<Sprite> missionSprite;
    Ref<TextureView> missionTexture;
    Ref<Slider> missionGuage;
    Ref<Label> missionCount, missionName, gNextCoOrRewardLabel, gStartRaceLabel;
    Ref<Countdown> missionTimeLabel;
};

} // namespace quillhaven
