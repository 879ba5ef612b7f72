// The town's HUD: what the player owns, and the ways to everything else.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class LevelBuildInfo;

class UIMain : public Component
{
public:
    // An icon flies there: the label counts up when it lands, and not before.
    bool goldLateUpdate = false, cashLateUpdate = false;

    void SetGold() {}
    void SetCash() {}
    void SetCube() {}
    void SetSocialPoint() {}
    void SetHappyPoint() {}
    void SetCustomMileage() {}
    void SetGachaMileage() {}
    void SetMiniGameChip() {}
    void SetExp() {}
    void SetExpTemp(int /*exp*/, int /*max*/) {}
    void SetLevel() {}
    void SetLevel(int) {}

    Ref<LevelBuildInfo> levelBuildInfo;
    Ref<Object> healthGage, postNewTag, gTimeSaleObj;

    void SetActiveLevelUpContentReward(bool) {}
    void SetShotcutFBInterBtnState(bool) {}
    void SetShortcutStarterPackage() {}
    void ShowHappyPoint() {}
    void CheckShowInviteFriend() {}
    void CheckOptionNewTag() {}
    void StartSwapNickNameAlarm() {}
};

} // namespace quillhaven
