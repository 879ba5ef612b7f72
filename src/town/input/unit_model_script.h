// The model of one thing that stands in the town: its clips, its parts that are switched by what it does, and who works
// there.
//
// Parts are known by how their names begin: "unit_sub_01" is a part with its number, "axis" a group of parts, "Act" and
// "Comp" hold what shows while it works and once it is done, "char" is where somebody stands.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

struct s_UserBuffLabWork;

class unit_model_script : public Component
{
public:
    FieldUnitPtr selFieldUnit; // which it shows, once it has been told
    int idle_count = 1;        // how many ways it has to be idle

    // --- Clips

    void InitAnimation() {}
    void PlayIdle(bool /*fromStart*/ = false) {}
    void PlayAction() {}
    void PlayReady() {}
    void PlayComplete() {}
    void PlayWalk() {}
    void PlayRotateY() {}
    void PlayTouch() {}
    void PlayUp() {}   // lifted
    void PlayDown() {} // set down
    bool IsDownAniState() const { return false; }

    // The same for a model that shows other parts for each state, by its kind, see FieldUnitData_DB::chg_ani_type.
    void PlayIdle_SetActive(int /*ani_type*/, const FieldUnitPtr& = {}) {}
    void PlayAction_SetActive(int /*ani_type*/, const FieldUnitPtr& = {}) {}
    void PlayComplete_SetActive(int /*ani_type*/) {}

    // What it does next, once the present clip has ended.
    enum Next
    {
        Nothing,
        Placed,
        Resume, // what its production calls for
        ShipOut,
        Board,
        AfterReady,
    };
    void Call_CheckAniState(const FieldUnitPtr&, int /*next*/) {}

    // --- Parts

    void SubModelSetActivePair(bool /*first*/, bool /*second*/) {} // the ends of a wall or a gate
    void RoadSubSetActiveByOrder(bool /*shown*/, int /*order*/) {} // the piece of road that joins its neighbours
    void SetModelRotate(int /*angle*/) {}
    void SetBuildingOnGround(int /*ground*/) {}
    void UnitEffectRotate(float /*scale*/, int /*rotate*/) {}
    void UpdateTower(int /*level*/) {}
    Ref<Object> GetCharPostion() const { return object(); }
    Ref<Object> GetShopPostion() const { return object(); }

    // --- Who works there, and what hangs over it. Still to come.

    void CreateNpc() {}
    void DeleteNpc() {}
    bool CreateUnitNpc(int /*state*/) { return false; }
    void DeleteUnitNpc() {}
    void CreateUnitNpcV3(int /*state*/, const FieldUnitPtr&) {}
    void CreateExchangeNpc(const FieldUnitPtr&) {}
    void PlayRouletteAction() {}
    void PlayZzzEffect(float /*height*/, FIELD_UNIT_TYPE) {}
    void StopZzzEffect(float /*height*/) {}
    void PlayInnEffect(bool) {}
    void PlayNpcLabDial(const s_UserBuffLabWork&, bool /*update*/) {}
};

// Holds the model, and tilts it as the player carries it from cell to cell.
class unit_frame_script : public Component
{
public:
    void ResetFieldUnit() {}
    void ResetModelRotate() {}
};

} // namespace quillhaven
