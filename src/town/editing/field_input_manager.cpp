/*
 * Resets the town's input, binds it to the loaded town and sets the order of each frame. Flights
 * and zoom advance even under a full screen, while touches and the glide need the town uncovered.
 */
#include "town/editing/field_input_manager.h"

#include "core/state_manager.h"
#include "engine/layout.h"
#include "town/ground/field_map_manager.h"
#include "town/scenes/action_cam.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void FieldInputManager::Init()
{
    selectObj = {};
    preBuildObject = {};
    ShowRoadLayout(false);
    camMode = e_CameraMode::NONE;
    camZoomMode = e_CameraZoomMode::NONE;
}

void FieldInputManager::LoadGameObject()
{
    const auto map = FieldMapManager::Instance();
    sc_map_width = float(map->Get_MapWidth());
    // Negative because the map extends toward negative z; the camera's limits rely on that sign.
    sc_map_height = -float(map->Get_MapHeight());
    lookObject = world().findTagged("LookObject");
    // Needs lookObject from the line above, or the centre would be the origin.
    target_pos = GetCurWorldCenter();
    if (!touchRingUI_SC)
        touchRingUI_SC = instantiate("Prefabs/Q_UI_Prefabs/FieldTouchRing", UiManager::Instance()->GetUiRoot2D())
                             ->add<UIProgressSprite>();
    HideTouchRing();
}

void FieldInputManager::on_update()
{
    const auto state = StateManager::Instance();
    if (state->activeLoading)
        return;
    Fly();
    if (!lookObject || !ViewCam())
        return;
    // Uses cur_viewCam unchecked, so ViewCam has to have found it first.
    StepZoom();
    // The touch that closed a screen is not for the town.
    if (std::exchange(state->nowExitFullUI, false) || state->activeFullUI() || !state->activeTouchScroll)
    {
        glide = vec3(0);
        return CleanTouchState();
    }
    Touch_MouseButtonDown();
    Touch_MouseButtonUp();
    Touch_MouseButtonDrag();
    Fly(); // twice as fast while nothing covers the town
    // Fly has already cleared the glide if a flight was under way.
    GlideOn();
    Pinch();
    Touch_MouseScrollWheel();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::FieldInputManager>();
