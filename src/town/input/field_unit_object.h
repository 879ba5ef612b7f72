// The behaviour of one thing that stands in the town. It sits on the root of the thing's object; below that is the
// frame, and below the frame the model.
//
// Its balloons, drops and production are still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class FieldUnitObject : public Component
{
public:
    FieldUnitPtr fieldUnit; // which it shows; none: a mere building site

    bool is_DragHit = false;   // the player's sweep over the fields has just taken it
    bool is_TouchLock = false; // on its way into storage: takes no touch

    // What a model has for both its sides
    std::vector<Ref<Object>> Shadows, ShadowsFlip;
    Ref<Object> AdjustTargetTM; // an effect that stands elsewhere when the model is mirrored,
    vec3 AdjustValue{0};        // there

    enum Look // of the model
    {
        Normal,
        Selected,
        Blocked, // it can't stand there
    };
    void ChangeShader(Look);
    void SetShadows(bool turned);
    void SetHeld(bool); // painted over all that stands on the ground, until it is put down
    void AdjustEffect(int rotate);

    // On the building site, while there is one.
    void MovePositionForStage();
    void ChangeShaderForStage(Look);
    void ANI_TOUCH_ForStage();
    void ANI_UP_ForStage();
    void ANI_DOWN_ForStage();
    void Call_CheckAniState_ForStage(int state);

    // Whether a road leads to its door.
    void ResetOldPos();
    void DirectCheckDoorLootAtRoad(); // after it has moved
    void NoRoadIconCheck();

    void ReplayZZZ(); // back to what it was doing, after it has changed
    void MakeProductCompletCallBack(int material);

    // --- Balloons

    void SetBalloonVisible(bool);
    void DeleteBalloonVisible();
    bool HasItemBalloon() const { return fieldUnit && fieldUnit->ItemBalloonBack_Prefab; }
    void FieldUnitUpgradeBalloonSet() {}
    void ShowReadyResearch() {}
    void ShowReadyCollectReward() {}
    void ShowReadyGameTowerIcon() {}
    void ShowReadyRouletteIcon() {}
    void ShowCraftIcon() {}
    void ShowMagicAcademyIcon() {}
    void ShowADUnitFreeIcon() {}
    void ShowBlockradeIconBallon() {}
    void ShowReadySellIcon() {}
    void ShowFriendHelpIcon(int64_t /*user*/, const std::string& /*photo*/) {}
    void ShowAchieveIcon() {}
    void ShowReady3dayEvent() {}

    // --- Production

    void FieldUnitProductStart(bool) {}
    void AutoTaskTimer() {}

    static void describe(Class<FieldUnitObject>);
};

} // namespace quillhaven
