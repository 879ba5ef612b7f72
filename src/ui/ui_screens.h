// The screens that all features use.
#pragma once

#include "ui/camera_trans_grid.h"
#include "ui/floating_drop_text.h"
#include "ui/game_alert_manager.h"
#include "ui/hv_bezier_script.h"
#include "ui/hv_meteor_eff.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/in_game_notice.h"
#include "ui/panel_reward_script.h"
#include "ui/plain_screen.h"
#include "ui/popups/game_check_popup.h"
#include "ui/popups/hv_cash_popup.h"
#include "ui/popups/hv_cash_popup_item.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/popups/popup_man.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/popup_new.h"
#include "ui/popups/ui_panel_hv_cash_popup_two.h"
#include "ui/popups/ui_panel_popup_alert3.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/popups/ui_panel_server_progress.h"
#include "ui/popups/ui_panel_two_btn_texture_popup.h"
#include "ui/popups/ui_popup.h"
#include "ui/popups/ui_popup_alert.h"
#include "ui/popups/ui_popup_daily.h"
#include "ui/popups/ui_popup_game_play_end.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/popups/ui_popup_one.h"
#include "ui/reward_item_ui_event.h"
#include "ui/screen_list.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_action_text.h"
#include "ui/ui_panel_dg_reward_script_v2.h"
#include "ui/ui_panel_loading.h"
#include "ui/ui_panel_view_obj_script.h"
#include "ui/widgets/choice_list.h"
#include "ui/widgets/hv_curve_scroll_item.h"
#include "ui/widgets/hv_cut_camara.h"
#include "ui/widgets/hv_drag_drop_item_script.h"
#include "ui/widgets/hv_gage_script.h"
#include "ui/widgets/hv_item_info_script.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "ui/widgets/hv_ui_localization.h"
#include "ui/widgets/hv_ui_panel_auto_depth.h"
#include "ui/widgets/long_press_tool_tip.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/progress_fill_sprite.h"
#include "ui/widgets/screen_fit.h"
#include "ui/widgets/small_motions.h"
#include "ui/widgets/trade_tool_tip_off.h"
#include "ui/widgets/ui_info_gage.h"
#include "ui/widgets/ui_item_info_base.h"
#include "ui/widgets/ui_limited_single_line_area.h"
#include "ui/widgets/ui_variable_wrap_content.h"
#include "ui/widgets/vk_scroll.h"
#include "ui/widgets/widget_row_layout.h"

namespace quillhaven
{

// A row joins a screen's number with its layout, its class and its opening rules; rules not named
// keep their defaults. Rows without a class, such as UIPanelFocusObj, get no component from
// MakePanel. Two numbers may share a layout and class yet behave differently: HVPopupNew is made
// anew each time, while HVPopupError is one kept panel that UiManager can find and hold on top. A
// rise is added to the topmost panel's depth, so 5100 over 200 gives 5300. Named rules must follow
// the member order of ScreenRules, so rise stands before z, and z before coversAdventure.
inline constexpr ScreenRow uiScreens[] = {
    {e_UiPanel_PopupOne, "UIPanelPopupOne", classOf<UIPopupOne>, {.isFresh = true, .z = -4500}},
    {e_UiPanel_PopupAlert, "UIPanelPopupAlert", classOf<UIPopupAlert>},
    {e_UiPanel_HVPopup, "UIPanelHVPopup", classOf<UIPanelHVPopupScript>, {.isFresh = true, .z = -6000}},
    {e_UiPanel_HVPopupNew, "UIPanelHVPopupNew", classOf<UIPanelHVPopupNewScript>, {.isFresh = true}},
    {e_UiPanel_HVPopupError, "UIPanelHVPopupNew", classOf<UIPanelHVPopupNewScript>, {.rise = 6100, .z = -6000}},
    {e_UiPanel_HVSpritePopup, "UIPanelHVSpritePopup", classOf<UIPanelHVSpritePopupScript>},
    {e_UiPanel_Main, "UIPanelMain", classOf<UIMain>},
    {e_UiPanel_Popup, "UIPanelPopup", classOf<UIPopup>, {.isFresh = true}},
    {e_UiPanel_DGReward, "UIPanelDGReward_2", classOf<UIPanelDGRewardScriptV2>, {.coversAdventure = true}},
    {e_UiPanel_FocusObj, "UIPanelFocusObj"},
    {e_UiPanel_HVCash, "UIPanelHVCashPopup", classOf<UIPanelHVCashPopupScript>, {.z = -4500}},
    {e_UiPanel_HVCashTwo, "UIPanelHVCashPopupTwo", classOf<UIPanelHVCashPopupTwo>, {.z = -4500}},
    {e_UiPanel_ViewObj, "UIPanelViewObj", classOf<UIPanelViewObjScript>, {.z = -2500}},
    {e_UiPanel_GameExit, "UIPanelPopup", classOf<UIPopup>, {.rise = 5100}},
    {e_UiPanel_PopupReward, "UIPanelReward", classOf<PanelRewardScript>},
    {e_UiPanel_ServerProgress, "UIPanelServerProgress", classOf<UIPanelServerProgress>},
    {e_UiPanel_DailyPop, "UIPanelPopupDaily", classOf<UIPopupDaily>},
    {e_UiPanel_PopupGamePlayEnd, "UIPanelClosePopup", classOf<UIPopupGamePlayEndScript>, {.rise = 5100, .z = -5000}},
    {e_UiPanel_EndPopupGameAni, "UIPanelEndPopup"},
    {e_UiPanel_ActionText, "UIPanelActionText", classOf<UIPanelActionText>},
    {e_UiPanel_TwoBtnTexturePopup, "UIPanelTwoBtnTexturePopup", classOf<UIPanelTwoBtnTexturePopup>},
    {e_UiPanel_PopupLackGoldCash,
     "UIPanelPopupLackGoldCash",
     classOf<UIPopupLackGoldCash>,
     {.rise = 5100, .z = -4500, .coversAdventure = true}},
    {e_UiPanel_Loading, "UIPanelLoading", classOf<UIPanelLoading>, {.z = 0}},
    {e_UiPanel_AdLoadingUI, "UIPanelLoadingActiveUI"},
    {e_UiPanel_GameCheckPopup, "UIPanelGameCheckPopup", classOf<UIPanelGameCheckPopup>},
    {e_UiPanel_PopupThree, "UIPanelPopupThree", classOf<UIPanelPopupThree>},
    {e_UiPanel_PopupAlert3, "UIPanelPopupAlert3", classOf<UIPanelPopupAlert3>},
};

// Classes that are components of a layout or its parts rather than screens with a number; a
// screen's class belongs in its uiScreens row. Each entry names the classOf function without
// calling it, which lets the table be constexpr and leaves the class record to be fetched when
// someone calls the entry. The code that opens screens relies on some of these: MakePanel builds
// on PlainScreen, and PopupMotion decides how a popup opens and closes. Entries are in
// alphabetical order, and a new one needs its header included above.
inline constexpr ClassOf uiClasses[] = {classOf<AlarmAction>,
                                        classOf<AutoMovePostion>,
                                        classOf<CameraTransGrid>,
                                        classOf<ChoiceList>,
                                        classOf<FloatingDropText>,
                                        classOf<GameAlertPrefab>,
                                        classOf<HVBezierScript>,
                                        classOf<HVCashPopupItem>,
                                        classOf<HVCloudScript>,
                                        classOf<HVCurveScrollItem>,
                                        classOf<HVCutCamara>,
                                        classOf<HVDragDropItemScript>,
                                        classOf<HVGageScript>,
                                        classOf<HVItemInfoScript>,
                                        classOf<HVItemInfoTooltip>,
                                        classOf<HVMeteorEff>,
                                        classOf<HVModelRenderQueue>,
                                        classOf<HVUiLocalization>,
                                        classOf<HVUiPanelAutoDepth>,
                                        classOf<InGameNotice>,
                                        classOf<LimitedSingleLineResizeHelper>,
                                        classOf<LongPressToolTip>,
                                        classOf<MenuItems>,
                                        classOf<MovingMessage>,
                                        classOf<MtrlShopIconAction>,
                                        classOf<PanelDepthScript>,
                                        classOf<PlainScreen>,
                                        classOf<PopupManButtons>,
                                        classOf<PopupMotion>,
                                        classOf<ProgressFillSprite>,
                                        classOf<RewardItemUiEvent>,
                                        classOf<TradeToolTipOff>,
                                        classOf<UIBackPattern>,
                                        classOf<UIBackResolution>,
                                        classOf<UIDynamicDepth>,
                                        classOf<UIInfoGage>,
                                        classOf<UIItemInfoBase>,
                                        classOf<UILimitedSingleLineArea>,
                                        classOf<UIPanelLoadingActiveUI>,
                                        classOf<UITweenBanner>,
                                        classOf<UIVariableWrapContent>,
                                        classOf<VKScroll>,
                                        classOf<WidgetRowLayout>};

} // namespace quillhaven
