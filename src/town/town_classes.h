// The classes of the town that layouts name.
#pragma once

#include "town/editing/hv_drag_item_script.h"
#include "town/editing/look_controls.h"
#include "town/editing/ui_field_edit.h"
#include "town/editing/ui_field_edit_castle_skin.h"
#include "town/editing/ui_info.h"
#include "town/editing/ui_progress_sprite.h"
#include "town/field_game.h"
#include "town/fighters/event_object_ai.h"
#include "town/fighters/field_ani_controller_back.h"
#include "town/fighters/field_npc_manager.h"
#include "town/fighters/work_mode_ai.h"
#include "town/ground/backdrop.h"
#include "town/ground/fog_talk.h"
#include "town/ground/weather_effect.h"
#include "town/people/building_in_ani_controller.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/emoticon_prefab_script.h"
#include "town/people/fammer_citizen_script.h"
#include "town/people/figures.h"
#include "town/people/hv_citizen_speech_bubble_script.h"
#include "town/people/hv_emoticon.h"
#include "town/people/hv_hammer_citizen_script.h"
#include "town/people/hv_sub_char_position.h"
#include "town/people/ui_panel_char_level_up_popup.h"
#include "town/people/vip_info_prefab_script.h"
#include "town/scenes/action_cam.h"
#include "town/scenes/field_drop_item_prefab.h"
#include "town/scenes/field_touch_object.h"
#include "town/scenes/hv_drop_item_new_script.h"
#include "town/scenes/small_models.h"
#include "town/scenes/trans_object_script.h"
#include "town/units/field_road_script.h"
#include "town/views/field_unit_object.h"
#include "town/views/hv_drag_item_balloon_script.h"
#include "town/views/item_balloon.h"
#include "town/views/item_balloon_unit.h"
#include "town/views/ui_state.h"
#include "town/views/unit_frame_script.h"
#include "town/views/unit_model_script.h"
#include "town/views/upgrade_looks.h"
#include "town/views/work_guide_bubble.h"
#include "town/views/zoo_model_script.h"
#include "ui/screen_list.h"
#include "ui/widgets/coupon_button.h"

namespace quillhaven
{

// One entry for each class, in a list that is constant at compile time; being inline, it is a
// single array even if several sources include this header. No size is written, so it follows from
// the entries. A new class needs its header above and its own entry here. A derived class has an
// entry beside its base, as event_model_script and the two built on it show. Some entries, such as
// FieldTouchObject, TransObjectScript and Undestory, also stand in a LayoutClasses object in their
// own source, so renaming or removing one of these means changing both places.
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
