// The game-wide state, and the change from scene to scene.
#pragma once

#include <memory>

#include "core/singletons.h"
#include "core/work_state.h"
#include "data/boot_tables.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

// Lasts until it is let go: with the sequence of which it is a local, or the component of which it is a member.
using Hold = std::shared_ptr<const void>;

class StateManager : public NamedManager<StateManager>
{
public:
    static constexpr const char* objectName = "StateMan";
    void FirstUse() { curWorkState.init(); }

    WorkState curWorkState;

    // What goes on in the game, for whoever has to wait or to keep out of the way.
    RUN_FIELD_STATE curRunFieldState = RUN_MY_FIELD;
    GAME_LOAD_STAGE game_Load_Stage = LOAD_DATA_START;
    bool isMovingFriendAndHome = false; // on the way to a friend's town, or back
    bool activeGamePause = false;       // after a long absence: nothing goes on until the restart
    bool activeGameClose = false;       // nothing is sent to the server any more
    bool activeLoading = false;
    bool activeChangeScene = false;
    bool activeTouchScroll = true;
    bool activeMainUI = false; // the player touches the HUD
    bool activeFieldEditState = false;
    bool activeCastleEditState = false; // a look is tried on, or a picture taken
    bool activeOutBreakState = false;
    bool activeScreenShotState = false;
    bool activeForceMoveLockDrag = false, activeForceMoveLockDragTuto = false;
    bool nowExitFullUI = false; // the touch that closed a screen is not for the town
    bool activeFog = true;
    bool activeTutorial = true;
    bool isBackToGame = false; // at the title again
    bool isReloadLocalizationFiles = false;
    bool isReloadUserInfo = false;
    bool setFBInterBtnState = true;
    bool isLoadNickNameWord = false;
    bool gIsWhiteCheckNeed = false, gIsWhiteCheckSuccess = true;
    int gWhitePingPong = 0;
    std::string gProgStr; // how far the start has come: " (1/10)"

    s_FriendData visitfriendData; // whose town is visited
    s_ServerCheckData gServerData;
    s_ServerCheckInfo gServerCheckInfo;

    // Whether the town takes touches follows from what is open.
    bool activeFullUI() const;         // it is covered
    bool activeFullDragUI() const;     // a screen or an edit leaves it to drags
    bool activeInputHoldState() const; // the camera moves by itself
    bool activeLevelUpUI() const;      // a new level is celebrated
    bool IsTownCovered() const { return activeFieldEditState || activeFullUI() || activeFullDragUI(); }

    // For whoever covers it without a screen, as long as the hold lasts.
    [[nodiscard]] Hold CoverTown() const { return cover; }

    void init();                    // no editing
    void InitFieldGameData();       // forgets the town, before another is loaded
    bool IsTownQuiet() const;       // the player's own, and nothing stands before it
    bool IsNotActiveUIWork() const; // the player is looking at the town and does nothing there

    // Input is blocked at once; the indicator shows itself to those who wait long.
    void ShowNetLoading(double after = 1); // in seconds; until then it only holds off touches
    void HideNetLoading();
    void SetPlayBlock(bool);

    void ShowInfoString(const std::string& text, bool play);
    void HideInfoGage();
    void StopInfoGageCo(); // in a moment

    void StartGamePlay(); // the talk that greets a new player
    void StopGamePlay() { Co_GamePlayCheck.stop(); }
    void PopUpIntro(int picture);
    void PopUpStageMap(int stage);

    void CheckExitIP(int pingPong); // asks the server whether this device is on its white list
    void UserInfoUpdateCheck();

    void SetLevel_1_State(LEVEL1_WORK_STATE state) { curWorkState.level_1_w_s = state; }
    LEVEL1_WORK_STATE GetLevel_1_State() const { return curWorkState.level_1_w_s; }
    void SetLevel_1_State_Next(LEVEL1_WORK_STATE state) { curWorkState.level_1_w_s_Next = state; }
    LEVEL1_WORK_STATE GetLevel_1_State_Next() const { return curWorkState.level_1_w_s_Next; }

    void SetLevel_2_State(LEVEL2_WORK_STATE state) { curWorkState.level_2_w_s = state; }
    LEVEL2_WORK_STATE GetLevel_2_State() const { return curWorkState.level_2_w_s; }
    void SetLevel_2_State_Next(LEVEL2_WORK_STATE state) { curWorkState.level_2_w_s_Next = state; }
    LEVEL2_WORK_STATE GetLevel_2_State_Next() const { return curWorkState.level_2_w_s_Next; }

    void SetLevel_3_State(LEVEL3_WORK_STATE state) { curWorkState.level_3_w_s = state; }
    LEVEL3_WORK_STATE GetLevel_3_State() const { return curWorkState.level_3_w_s; }
    void SetLevel_3_State_Next(LEVEL3_WORK_STATE state) { curWorkState.level_3_w_s_Next = state; }
    LEVEL3_WORK_STATE GetLevel_3_State_Next() const { return curWorkState.level_3_w_s_Next; }

    void SetLogin_State(LOGIN_WORK_STATE state) { curWorkState.login_work_state = state; }
    LOGIN_WORK_STATE GetLogin_State() const { return curWorkState.login_work_state; }
    void SetLogin_State_Next(LOGIN_WORK_STATE state) { curWorkState.login_work_state_Next = state; }
    LOGIN_WORK_STATE GetLogin_State_Next() const { return curWorkState.login_work_state_Next; }
    void ChangeNextLoginState();

    void SetLogin_Alert_Type(POPUP_ALERT type) { curWorkState.popup_alert_type = type; }
    POPUP_ALERT GetLogin_Alert_Type() const { return curWorkState.popup_alert_type; }
    void Set_DIAL_FLOW_TYPE(DIAL_FLOW_TYPE type) { curWorkState.dial_flow_type = type; }
    DIAL_FLOW_TYPE Get_DIAL_FLOW_TYPE() const { return curWorkState.dial_flow_type; }
    void Set_Game_scene_num(GAME_SCENE_NUMBER number) { curWorkState.game_scene_num = number; }
    GAME_SCENE_NUMBER Get_Game_scene_num() const { return curWorkState.game_scene_num; }

    void PushWorkState(const WorkState& state) { _WorkStateList.push_back(state); }
    size_t GetWorkListCount() const { return _WorkStateList.size(); }
    WorkState& PopWorkState(); // the current one when nothing was pushed

    void ChangeScene(GAME_SCENE_NUMBER); // nothing when it is the active one

private:
    Ref<Object> PanelOfScreen(Ref<Object>& kept, const char* name);
    void ShowPicture(const char* tag, const std::string& picture);
    Sequence ShowIndicator(double after);
    Sequence Greet();
    Sequence AskForWhiteList(int pingPong);

    const Hold cover = std::make_shared<int>();
    std::vector<WorkState> _WorkStateList;
    Ref<Object> uiPanelLoadInfo, uiPanelNetInfo, uiPanelPlayBlock; // made at their first use, and again in a new scene
    Running Co_CheckEndInfoGage, Co_GamePlayCheck, Co_ShowInfoInfoGage;
};

// Whose town is shown, or will be next.
inline bool IsOwnTown()
{
    return StateManager::Instance()->curRunFieldState == RUN_MY_FIELD;
}

inline bool IsFriendTown()
{
    return StateManager::Instance()->curRunFieldState == RUN_FRIEND_FIELD;
}

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::StateManager>();
