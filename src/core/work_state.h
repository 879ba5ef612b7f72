// Where the game stands: which scene runs, which step of the road from the logo to the town is under way, which
// screen-level sub-state the town is in, and how far the login has come. Everything reads it to decide what is allowed.
#pragma once

namespace quillhaven
{

// The coarse phase of the run.
enum LEVEL1_WORK_STATE
{
    L1_NO_WORK,
    L1_LOADING,
    L1_LOGO,
    L1_INTRO,
    L1_NEWS,
    L1_TITLE_MENU,
    L1_FIELD_GAME,
    L1_FRIEND_GAME,
    L1_DUNGEON_GAME,
    L1_QUIT_GAME,
};

// The step of the road through the scenes. L2_PLAY_FIELD_GAME: the town is up and playable.
enum LEVEL2_WORK_STATE
{
    L2_NO_WORK,
    L2_LOAD_Logo_Lumbrey,
    L2_PLAY_Logo_Lumbrey,
    L2_EXIT_Logo_Lumbrey,
    L2_LOAD_Logo_Pub,
    L2_PLAY_Logo_Pub,
    L2_EXIT_Logo_Pub,
    L2_LOAD_Logo_Company,
    L2_PLAY_Logo_Company,
    L2_EXIT_Logo_Company,
    L2_LOAD_INTRO_TITLE,
    L2_PLAY_INTRO_TITLE,
    L2_EXIT_INTRO_TITLE,
    L2_LOAD_INTRO_AGREE,
    L2_PLAY_INTRO_AGREE,
    L2_PLAY_IOS_ATT_AGREE,
    L2_EXIT_INTRO_AGREE,
    L2_LOAD_INTRO_ACCOUNT,
    L2_PLAY_INTRO_ACCOUNT,
    L2_EXIT_INTRO_ACCOUNT,
    L2_LOAD_FIRST_SERVER_CALL,
    L2_PLAY_FIRST_SERVER_CALL,
    L2_EXIT_FIRST_SERVER_CALL,
    L2_LOAD_INTRO_DOWN_INFO,
    L2_PLAY_INTRO_DOWN_INFO,
    L2_EXIT_INTRO_DOWN_INFO,
    L2_LOAD_INTRO_DOWNLOAD,
    L2_PLAY_INTRO_DOWNLOAD,
    L2_EXIT_INTRO_DOWNLOAD,
    L2_CHECK_PERMISSION,
    L2_PLAY_INTRO_GAMEPLATFORM,
    L2_LOAD_INTRO_MOVE,
    L2_PLAY_INTRO_MOVE,
    L2_EXIT_INTRO_MOVE,
    L2_LOAD_START_SCENE,
    L2_PLAY_START_SCENE,
    L2_EXIT_START_SCENE,
    L2_PLAY_INTRO_SERVER_CHECK,
    L2_LOAD_NEWS_FULL,
    L2_PLAY_NEWS_FULL,
    L2_EXIT_NEWS_FULL,
    L2_LOAD_NEWS_LIST,
    L2_PLAY_NEWS_LIST,
    L2_EXIT_NEWS_LIST,
    L2_LOAD_TITLE_MENU,
    L2_PLAY_TITLE_MENU,
    L2_EXIT_TITLE_MENU,
    L2_FIRST_LOAD_FIELD_GAME,
    L2_RELOAD_FIELD_GAME_TO_DUNGEON,
    L2_LOAD_FIELD_GAME_MOVE_MAP,
    L2_LOAD_FIELD_GAME,
    L2_PLAY_FIELD_GAME,
    L2_EXIT_FIELD_GAME_MOVE_MAP,
    L2_EXIT_FIELD_GAME_MOVE_FRIEND,
    L2_EXIT_FIELD_GAME_MOVE_TITLE,
    L2_LOAD_FIELD_STORE,
    L2_PLAY_FIELD_STORE,
    L2_EXIT_FIELD_STORE,
    L2_LOAD_DUNGEON_GAME,
    L2_PLAY_DUNGEON_GAME,
    L2_EXIT_DUNGEON_GAME,
    L2_LOAD_FRIEND_GAME,
    L2_PLAY_FRIEND_GAME,
    L2_EXIT_FRIEND_GAME,
    L2_LOAD_QUIT_GAME,
    L2_PLAY_QUIT_GAME,
    L2_EXIT_QUIT_GAME,
    L2_WHITE_CHECK,
};

// The sub-state of the screens in the town.
enum LEVEL3_WORK_STATE
{
    L3_NO_WORK,
    L3_FLOW_DIAL_PLAY,
    L3_EVENT_DIAL_PLAY,
    L3_FOG_UNLOCK,
    L3_FOG_UNLOCK_FAIL,
    L3_EVENT_UNLOCK,
    L3_EVENT_UNLOCK_FAIL,
    L3_EVENT_UNLOCK_DONE,
    L3_EVENT_GET_ITEM,
    L3_EVENT_GET_HERO,
    L3_DIAL_GET_ITEM,
    L3_DIAL_GET_HERO,
    L3_OPEN_MENU_PRODUCT,
    L3_OPEN_MENU_UPGRADE,
    L3_OPEN_MENU_INN_HIRE,
    L3_OPEN_MENU_TRAINING_MAN,
    L3_OPEN_MENU_TRAINING_WEAPON_MAN,
    L3_OPEN_MENU_TRAINING_POWER,
    L3_OPEN_MENU_TRAINING_GRADE,
    L3_OPEN_MENU_TRAINING_MIX,
    L3_OPEN_MENU_INN_HEROINFO,
    L3_OPEN_MENU_LAB,
    L3_OPEN_POPUP_INN,
    L3_OPEN_POPUP_INN_BUY,
    L3_OPEN_POPUP_TRAINING,
    L3_OPEN_POPUP_POWER_MAX,
    L3_OPEN_POPUP_HERO_FIRE,
    L3_OPEN_POPUP_HERO_LOCK,
    L3_OPEN_POPUP_GRADE_EFFCT,
    L3_OPEN_POPUP_MIX_EFFCT,
    L3_OPEN_MENU_TOWN,
    L3_OPEN_MENU_TOWN_HEROSELECT,
    L3_OPEN_POPUP_TOWN_CARE,
    L3_OPEN_POPUP_TOWN_WORKCANCEL,
    L3_INTRO_PLAY,
    L3_STAGE_MAP_PLAY,
};

// The login, driven by the start scene.
enum LOGIN_WORK_STATE
{
    LI_LOGIN_START,
    LI_CHECK_SOCIAL_ID,
    LI_WAIT_USER_TOUCH,
    LI_SOCIAL_SERVICE_CHECK,
    LI_USERINFO_WAIT,
    LI_INPUT_NAME_START,
    LI_INPUT_NAME_WAIT,
    LI_ADDACCOUNT_WAIT,
    LI_NEWSID_WAIT,
    LI_LOGIN_COMPLETE,
    LI_POPUP_ALERT,
    LI_POPUP_ALERT_WAIT,
    LI_POPUP_ALERT_END,
    LI_TEST_FUNIT,
    LI_TEST_FUNIT_WAIT,
    LI_WHITE_CHECK,
    LI_WHITE_CHECKING,
    LI_WHITE_CHECK_SUCCESS,
    LI_WHITE_CHECK_FAIL,
    LI_USER_BAN_CHECK,
    LI_USER_BAN_CHECK_WAIT,
    LI_USER_BAN_CHECK_SUCCESS,
    LI_END,
};

// Also the scene's index in the runtime's list.
enum GAME_SCENE_NUMBER
{
    INTRO_SCENE,
    START_SCENE,
    LOADING_SCENE,
    FIELD_GAME_SCENE,
};

// What the login alert tells.
enum POPUP_ALERT
{
    POPUP_ALERT_NONE,
    POPUP_ALERT_CAN_NOT_SAVE_NEWID,
    POPUP_ALERT_OFFLINE_SERVER,
};

enum DIAL_FLOW_TYPE
{
    DIAL_NO,
    DIAL_EVENT,
    DIAL_FLOW,
};

// The effect of the logo and fade screens.
enum FX_TYPE
{
    FX_NO_WORK,
    FX_SHOW_ON,
    FX_SHOW_OFF,
    FX_FADE_IN,
    FX_FADE_OUT,
    FX_SHOW_ON_TIME,
};

// How far the town is built.
enum GAME_LOAD_STAGE
{
    LOAD_DATA_START,
    LOAD_DATA_END = 117, // it stands
};

// Whose town is shown.
enum RUN_FIELD_STATE
{
    RUN_NO_FIELD,
    RUN_MY_FIELD,
    RUN_FRIEND_FIELD,
};

struct WorkState
{
    LEVEL1_WORK_STATE level_1_w_s{};
    LEVEL2_WORK_STATE level_2_w_s{};
    LEVEL3_WORK_STATE level_3_w_s{};
    // To enter after the current ones.
    LEVEL1_WORK_STATE level_1_w_s_Next{};
    LEVEL2_WORK_STATE level_2_w_s_Next{};
    LEVEL3_WORK_STATE level_3_w_s_Next{};
    LOGIN_WORK_STATE login_work_state{};
    LOGIN_WORK_STATE login_work_state_Next{};
    POPUP_ALERT popup_alert_type{};
    GAME_SCENE_NUMBER game_scene_num{};
    DIAL_FLOW_TYPE dial_flow_type{};
    FX_TYPE fx_work{};
    int fx_alpha_cnt = 0, fx_state_cnt = 0;

    void init() { *this = {.login_work_state_Next = LI_END}; }
};

} // namespace quillhaven
