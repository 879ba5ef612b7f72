#include "game/class_list.h"

#include "core/game_engine_manager.h"
#include "core/resolution_manager.h"
#include "game/fade_screen.h"
#include "game/hv_loading_scene_controller.h"
#include "game/main_logo.h"
#include "game/start_scene_controller.h"
#include "town/field_game.h"
#include "town/input/action_cam.h"
#include "town/input/camera_trans_grid.h"
#include "town/input/field_unit_object.h"
#include "town/input/ui_field_edit.h"
#include "town/input/ui_progress_sprite.h"
#include "town/input/ui_state.h"
#include "town/input/unit_frame_script.h"
#include "town/input/unit_model_script.h"
#include "town/map/field_road_script.h"
#include "ui/in_game_notice.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

ClassList coreClasses()
{
    return {
        classOf<actionCam>,         classOf<CameraTransGrid>,   classOf<CFieldGame>,
        classOf<CLoading>,          classOf<CMainLogo>,         classOf<FieldRoadScript>,
        classOf<FieldUnitObject>,   classOf<GameEngineManager>, classOf<HVLoadingSceneController>,
        classOf<InGameNotice>,      classOf<NotchOption>,       classOf<StartSceneController>,
        classOf<unit_frame_script>, classOf<unit_model_script>, classOf<UIPanelLoadingActiveUI>,
        classOf<UIFieldEdit>,       classOf<UIProgressSprite>,  classOf<UIState>,
        classOf<UITouchMoveState>,  classOf<viewCam>,
    };
}

} // namespace quillhaven
