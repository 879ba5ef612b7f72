// What the player does in the town with fingers or mouse, and the camera that follows.
//
// Its sources go by subject: field_input_manager.cpp has the order of a frame, field_input_manager_camera.cpp moves the
// camera, field_input_manager_touch.cpp follows the fingers, field_input_manager_things.cpp tells what answers a press
// or a tap and how, field_input_manager_fields.cpp sows and harvests, field_input_manager_selection.cpp keeps what is
// selected, field_input_manager_editing.cpp has what the player holds above the town,
// field_input_manager_confirming.cpp how that ends, field_input_manager_trying.cpp tries looks on, and
// field_input_manager_photo.cpp takes pictures.
#pragma once

#include "core/singletons.h"
#include "data/field_unit_type.h"
#include "engine/field/hit_box.h"
#include "events/season/season_events.h"
#include "town/editing/placing_requests.h"
#include "town/editing/select_object.h"
#include "town/editing/ui_progress_sprite.h"

namespace quillhaven
{

class actionCam;

enum class e_CameraMode
{
    NONE,
    MOVE_TO_TARGET,
    MOVE_TO_SHAKE,
    MOVE_TO_BUILD_TARGET, // while a building is being placed
};

enum class e_CameraZoomMode
{
    NONE,
    MOVE_TO_DISTANCE,
    MOVE_OK, // it has arrived
};

class FieldInputManager : public NamedManager<FieldInputManager>
{
public:
    static constexpr const char* objectName = "_FieldInputManager";

    void Init();           // nothing is selected, the camera stands
    void LoadGameObject(); // finds its things in a town that was entered
    void on_update() override;

    // --- The camera

    e_CameraMode camMode = e_CameraMode::NONE;
    e_CameraZoomMode camZoomMode = e_CameraZoomMode::NONE;
    vec3 target_pos{0};                      // where a flight leads, on the ground
    Ref<Object> lookObject;                  // on which the camera stays
    float scroll_speed = 40, zoom_speed = 4; // until the next flight has ended

    void ZoomDistance(float dist); // glides there
    void ZoomDistanceFree(float dist);
    void ZoomPrevTarget();                     // back to where the camera was before it moved by itself
    void RunPanCamera(float time, float size); // shakes it
    bool MovesCamera() const;                  // no finger does meanwhile
    vec3 GetCurWorldCenter() const;            // what the player looks at

    // --- Touches

    bool obj_move_flag = false;  // a finger holds the ground, or something on it: the camera stands
    void CleanTouchState();      // the finger lets go without a tap; what was selected before stays so
    void Touch_Start_Position(); // a balloon is dragged: from now on its finger drags the town

    // --- What is selected, and held

    SelectObject selectObj;
    Ref<UIProgressSprite> touchRingUI_SC; // while the town is there
    bool fieldDgCashCompActive = false;

    void Clean_SelectObject();                 // and what was selected looks as usual again
    void SelectUnit_TouchSound(int unitIndex); // what is heard when such a thing is touched

    // --- Fields and workshops

    void BeginSweep(e_EditMode);            // of sowing or harvesting
    void SweepFields(vec2 at);              // the finger has come here: all that it has crossed is taken
    bool OpenProducer(const FieldUnitPtr&); // what it offers to a tap; false for other buildings
    void OpenUnit(const FieldUnitPtr&);     // the same, or its screen, where there is one

    bool MoveToCameraAndSelect_UnitObject(FIELD_UNIT_TYPE); // false: there is none
    void OpenUnitBuildUI();            // where the selected event goes on: at a building, or with its story
    void SelectUnitObjectScreenShot(); // the player looks for the best view, and takes a picture

    // --- Editing the town. One thing at a time is held above it; what the player presses meanwhile stays on the
    // ground.

    FieldUnitPtr HeldUnit() const;                          // none while nothing is held
    void ActiveReposition();                                // picks up what is selected
    void SelectUnitObject(const FieldUnitPtr&, e_EditMode); // a new one, to be placed
    void Roatate_SelectObject(bool ClockWise);
    void Add_Replace_SelectObject(); // the roads or walls beside it come along

    // All buildings that it is for try on a look; it is an event's reward where there is an index, from 0.
    void SelectUnitObjectTownSkin(int previewSkinIndex, int selectRewardIndex = -1);

    void SelectCastleSkin(const FieldUnitPtr& castle); // it tries on a look that is for sale

    // The reward of an event for which the player looks for a place; 0: none
    int curEventRewardIndex = 0;
    s_EventStep_RewardData curEventRewardData;
    void ResetEventEndReward();

    // Its handle, a widget, moves it as the finger on it does.
    void Touch_UIButtonDown();
    void Touch_UIButtonDrag(vec2 way);

    void Close_EditUI_OK();
    void Close_EditUI_CANCEL(float delayTime, bool keep_edit); // the second: the player goes on with something else
    void Close_EditUI_INVEN();                                 // it goes into storage
    void Delete_SelectObject();                                // so does a road, and the next piece is held
    void Change_Unit_Mode() { ChangeLayout(false); }           // all stands there again
    void Change_Road_Mode() { ChangeLayout(true); }            // only roads and walls do
    void Open_BuildStore_Mode();

private:
    // The camera
    Ref<actionCam> ViewCam();
    void Fly();
    void GlideOn();
    void StepZoom();
    void Zoom(float factor, vec2 about);
    bool Approach();
    void Follow();
    vec3 OnMap(vec3 place) const;
    vec3 NearestOnMap(vec3 place) const;
    static std::optional<vec3> GroundUnder(vec2 pixel);
    Sequence PanCamera(float time, float size);
    void Sway(float offset);

    // The fingers
    void Touch_MouseButtonDown();
    void AddFirstFinger(vec2 at);
    void AddFinger();
    bool TakesPress() const;
    void HoldGround(vec2 at);
    void Touch_MouseButtonDrag();
    bool HoldsTown() const;
    bool BeginsDrag(vec2 at);
    void DragGround(vec2 at);
    void PickUp();
    void Touch_MouseButtonUp();
    bool AnswersTap() const;
    void Pinch();
    void Touch_MouseScrollWheel();

    // The things that answer them. True: the press goes no further.
    void PressTown(vec2 at);
    void Touch_OutBreak_Down(vec2 at);
    void Touch_Friend_Field_Down(vec2 at);
    void PressNearest(vec2 at);
    bool Press(const Hit&);
    bool PressCharacter(const Object&);
    bool PressUnit(const Ref<FieldUnitObject>&);
    bool EndPress();
    bool PressSite(const Ref<FieldUnitObject>&);
    bool PressTouchPlay(const Object& owner);
    bool PressEventObject(Object& owner);
    void Tap();
    void TapUnit();
    void TapEventObject();

    // The selection
    void Select(Object& root, SELECT_OBJ_TYPE, e_EditMode);
    void Hold(const Ref<FieldUnitObject>&);
    void SelectObject_ANI_TOUCH();
    static void Light(FieldUnitObject&, FieldUnitObject::Look);
    void ActiveTouchRing();
    void HideTouchRing();

    // Editing
    static bool CanBeMoved(const FieldUnit&);
    void PressWhileEditing(vec2 at);
    void TapWhileEditing();
    void TakeInHand(const FieldUnitPtr&, e_EditMode);
    void GrabHeld();
    void DragHeld(vec2 at);
    void MoveHeldTo(Cell);
    void ShowWhereItFits();
    void LiftHeld(bool);
    void ShowHeldTurned();
    void BringIntoView(const FieldUnit&);
    void ShowRoadLayout(bool);
    void ChangeLayout(bool roadsOnly);

    // How an edit ends
    bool MayEndEdit(std::string_view step) const;
    void SelectObj_EditUI_OK();     // what is held stays where it is now
    void SelectObj_EditUI_CANCEL(); // it goes back to where it was
    void PlaceNewUnit();
    void EndPurchase(const FieldUnitPtr& placed, bool fromStorage);
    void OfferNext(const FieldUnitPtr& placed);
    vec3 NextPlace(const FieldUnit& placed);
    void CloseEdit(bool keep_edit); // whatever became of what was held

    // Pictures
    void Close_EditUI_OK_ScreenShot();
    void Close_EditUI_CANCEL_ScreenShot();
    void CoverForScreenShot(bool takesPicture);
    void SetScreenShotDist();

    // Looks that are tried on
    void BeginPreview(e_EditMode);
    void EndPreview();
    bool TriesLooks() const;
    void Close_EditUI_OK_TownSkin();
    void Close_EditUI_CANCEL_TownSkin();
    void EndCastlePreview();
    void Close_EditUI_OK_CastleSkin();
    void Close_EditUI_CANCEL_CastleSkin();

    Ref<actionCam> cur_viewCam;
    float sc_map_width = 80, sc_map_height = -80; // how far the camera goes
    vec3 glide{0}; // how fast the finger moves the view over the ground; it goes on so when it is let go
    Running shake;

    vec2 start_mouse_pos{0};      // where the finger came down
    Cell currentTileCoord;        // there
    vec3 start_touch_pos{0};      // on the ground: it stays under the finger
    bool touch_move_flag = false; // the press has become a drag
    bool touch_delay_on = false;  // another finger has come: until all are gone, the ground stays
    float m_OldTouchDistance = 0; // between two fingers, in pixels; 0: there were not two
    bool pinches = false;         // they have moved far enough to mean it

    Ref<FieldUnitObject> selectObjNew; // pressed while the player edits: taken up unless the finger drags
    bool dragsHeld = false;            // the finger has what is held
    Cell grip;                         // from there to its first cell
    vec2 drag_move_ui{0};              // how far the handle has been dragged, on the screen
    bool edit_area_flag = false;       // only roads and walls are shown
    PreBuildObject preBuildObject;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::FieldInputManager>();
