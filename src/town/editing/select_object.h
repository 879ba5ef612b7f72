// What the player has selected in the town, and how it is held.
#pragma once

#include "engine/field/cells.h"
#include "engine/object.h"
#include "town/views/field_unit_object.h"

namespace quillhaven
{

enum class SELECT_OBJ_TYPE
{
    NO_OBJECT,
    UNIT_OBJECT,
    EVENT_OBJECT,
};

enum class e_EditMode
{
    None,
    Touching, // pressed
    Reposition,
    Havesting,
    Seeding,
    Buy,
    Sell,
    BuyCastle,
    EventObjChange,
    EventObjUnfocus,
    EventObj,
    UnitObjChange,
    Mater,
    TownSkin,
    Reward,
    TownSkinReward,
};

struct SelectObject
{
    Ref<Object> selectObject;
    bool isTouch = false; // pressed, held or being edited
    e_EditMode editMode = e_EditMode::None;
    SELECT_OBJ_TYPE object_type = SELECT_OBJ_TYPE::NO_OBJECT;
    Ref<FieldUnitObject> fieldUnitObject;
    bool isPassTouchUp = false; // its release is no tap

    // Where it was when it was selected: a move that is cancelled leads back there.
    vec3 oriPosition{0};
    Cell oriCell;
    int oriRotate = 0;
};

// Roads, flowers and their like are laid in a row: after each one the next is offered beside it.
struct PreBuildObject
{
    int BuildIndex = 0; // the unit that was placed last; 0: none
    Cell BuildPos;      // there
    Cell nextBuildPos;  // where the next one was offered
    FieldUnitPtr PrevfieldUnit;
};

} // namespace quillhaven
