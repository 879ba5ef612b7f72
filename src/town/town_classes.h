// The classes of the town that layouts name.
#pragma once

#include "town/field_game.h"
#include "town/inhabitants/char_ani_controller.h"
#include "town/inhabitants/coupon_button.h"
#include "town/inhabitants/emoticon_prefab_script.h"
#include "town/inhabitants/event_object_ai.h"
#include "town/inhabitants/fammer_citizen_script.h"
#include "town/inhabitants/field_ani_controller_back.h"
#include "town/inhabitants/field_npc_manager.h"
#include "town/inhabitants/figures.h"
#include "town/inhabitants/hv_citizen_speech_bubble_script.h"
#include "town/inhabitants/hv_emoticon.h"
#include "town/inhabitants/hv_hammer_citizen_script.h"
#include "town/inhabitants/ui_panel_char_level_up_popup.h"
#include "town/inhabitants/vip_info_prefab_script.h"
#include "town/inhabitants/work_mode_ai.h"
#include "town/input/action_cam.h"
#include "town/input/building_in_ani_controller.h"
#include "town/input/character_script.h"
#include "town/input/field_drop_item_prefab.h"
#include "town/input/field_touch_object.h"
#include "town/input/field_unit_object.h"
#include "town/input/hv_drag_item_balloon_script.h"
#include "town/input/hv_drag_item_script.h"
#include "town/input/hv_drop_item_new_script.h"
#include "town/input/hv_sub_char_position.h"
#include "town/input/item_balloon.h"
#include "town/input/item_balloon_unit.h"
#include "town/input/look_controls.h"
#include "town/input/small_models.h"
#include "town/input/trans_object_script.h"
#include "town/input/ui_field_edit.h"
#include "town/input/ui_field_edit_castle_skin.h"
#include "town/input/ui_info.h"
#include "town/input/ui_progress_sprite.h"
#include "town/input/ui_state.h"
#include "town/input/unit_frame_script.h"
#include "town/input/unit_model_script.h"
#include "town/input/upgrade_looks.h"
#include "town/input/work_guide_bubble.h"
#include "town/input/zoo_model_script.h"
#include "town/map/backdrop.h"
#include "town/map/field_road_script.h"
#include "town/map/fog_talk.h"
#include "town/map/weather_effect.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ClassOf townClasses[] = {
    classOf<actionCam>,
    classOf<BuildingInAniController>,
    classOf<CFieldGame>,
    classOf<CharacterScript>,
    classOf<CharAniController>,
    classOf<CouponButton>,
    classOf<ResidentGradeView>,
    classOf<EmoticonPrefabScript>,
    classOf<Dummy_AI>,
    classOf<EventObject_AI>,
    classOf<FammerCitizenScript>,
    classOf<FammerMoveScript>,
    classOf<FieldAniController_Back>,
    classOf<FieldDropItemPrefab>,
    classOf<FieldEventObject>,
    classOf<FieldNpcObject>,
    classOf<FieldRobotObject>,
    classOf<FieldRoadScript>,
    classOf<event_model_script>,
    classOf<eventDG_model_script>,
    classOf<FieldTouchObject>,
    classOf<FieldUnitObject>,
    classOf<FigurePart>,
    classOf<HVDragItemBalloonScript>,
    classOf<HVDragItemScript>,
    classOf<HVCitizenSpeechBubbleScript>,
    classOf<HVDropItemNewScript>,
    classOf<HVEmoticon>,
    classOf<HVHammerCitizenScript>,
    classOf<HVSubCharPosition>,
    classOf<ItemBalloon>,
    classOf<ItemBalloonUnit>,
    classOf<LookCameraBG>,
    classOf<LookObjectMove>,
    classOf<ModelDrag>,
    classOf<Npc_Loop>,
    classOf<ScrollBG>,
    classOf<targetMoveScript>,
    classOf<touch_model_script>,
    classOf<TransObjectScript>,
    classOf<UIinfo>,
    classOf<UIinfo2>,
    classOf<UIFieldEdit>,
    classOf<UIFieldEditCastleSkin>,
    classOf<UIProgressSprite>,
    classOf<UIState>,
    classOf<UITalkFog>,
    classOf<UITouchMoveState>,
    classOf<Undestory>,
    classOf<unit_frame_script>,
    classOf<unit_model_script>,
    classOf<upgrade_ani>,
    classOf<upgrade_dust>,
    classOf<viewCam>,
    classOf<VipInfoPrefabScript>,
    classOf<WeatherEffect>,
    classOf<zoo_model_script>,
    classOf<WorkGuideBubble>,
};

} // namespace quillhaven
