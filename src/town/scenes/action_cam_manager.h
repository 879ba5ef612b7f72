// Plays the shots of the little scenes in the town: the camera glides or jumps to a view, holds it, and goes back to
// that of the player.
#pragma once

#include "core/singletons.h"
#include "town/scenes/input_tables.h"

namespace quillhaven
{

class actionCam;

enum ACT_CAM_STATE
{
    CAM_INIT,
    CAM_PLAY,
    CAM_PLAY_END, // the shot holds
    CAM_PLAY_OUT,
    CAM_PLAY_OUT_END,
    CAM_OFF,
};

class ActionCamManager : public NamedManager<ActionCamManager>
{
public:
    static constexpr const char* objectName = "ActionCamManager";
    static constexpr bool livesWithScene = true;

    ACT_CAM_STATE cur_act_cam_state = CAM_INIT;

    void Init(); // finds the town's camera

    // A shot that is not in the table changes nothing. One that goes on from the shot before keeps its view, others
    // begin with the player's.
    void PlayActionCamera(int index, bool keep);
    void PlayActionCameraOne(int index); // goes on from any before it, and leaves the weather alone
    void MoveToActiveFieldCamera(int camera_act);
    void ActiveFieldCamera(); // at once

    void on_update() override;

private:
    bool Play(int index, bool keep);
    void Begin(const s_FieldActionData&, ACT_CAM_STATE);
    void Jump();
    bool Glide();

    Ref<actionCam> camScript;
    s_FieldActionData cur_FieldActionData;
    float turn = 0; // degrees that the view still has to turn, to the right
    bool IsContinue = false;
};

} // namespace quillhaven
