// The classes of the town that layouts name.
#pragma once

#include "town/field_game.h"
#include "town/inhabitants/hv_hammer_citizen_script.h"
#include "town/input/action_cam.h"
#include "town/input/camera_trans_grid.h"
#include "town/input/field_drop_item_prefab.h"
#include "town/input/field_unit_object.h"
#include "town/input/hv_drag_item_balloon_script.h"
#include "town/input/hv_drag_item_script.h"
#include "town/input/hv_drop_item_new_script.h"
#include "town/input/hv_sub_char_position.h"
#include "town/input/ui_field_edit.h"
#include "town/input/ui_info.h"
#include "town/input/ui_progress_sprite.h"
#include "town/input/ui_state.h"
#include "town/input/unit_frame_script.h"
#include "town/input/unit_model_script.h"
#include "town/input/work_guide_bubble.h"
#include "town/map/field_road_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ClassOf townClasses[] = {
    classOf<actionCam>,
    classOf<CameraTransGrid>,
    classOf<CFieldGame>,
    classOf<FieldDropItemPrefab>,
    classOf<FieldRoadScript>,
    classOf<FieldUnitObject>,
    classOf<HVDragItemBalloonScript>,
    classOf<HVDragItemScript>,
    classOf<HVDropItemNewScript>,
    classOf<HVHammerCitizenScript>,
    classOf<HVSubCharPosition>,
    classOf<UIinfo>,
    classOf<UIinfo2>,
    classOf<UIFieldEdit>,
    classOf<UIProgressSprite>,
    classOf<UIState>,
    classOf<UITouchMoveState>,
    classOf<unit_frame_script>,
    classOf<unit_model_script>,
    classOf<viewCam>,
    classOf<WorkGuideBubble>,
};

} // namespace quillhaven
