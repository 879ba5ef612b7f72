// The screens that all features use.
#pragma once

#include "shops/ui_notice.h"
#include "social/friends/frame_screen_shot.h"
#include "ui/popups/game_check_popup.h"
#include "ui/popups/hv_cash_popup.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/popups/ui_panel_popup_alert3.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/popups/ui_panel_server_progress.h"
#include "ui/popups/ui_panel_two_btn_texture_popup.h"
#include "ui/popups/ui_popup.h"
#include "ui/popups/ui_popup_alert.h"
#include "ui/popups/ui_popup_game_play_end.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_dg_reward_script_v2.h"

namespace quillhaven
{

inline constexpr ScreenRow uiScreens[] = {
    {e_UiPanel_PopupOne, "UIPanelPopupOne", nullptr, {.isFresh = true, .z = -4500}},
    {e_UiPanel_PopupAlert, "UIPanelPopupAlert", classOf<UIPopupAlert>},
    {e_UiPanel_HVPopup, "UIPanelHVPopup", classOf<UIPanelHVPopupScript>, {.isFresh = true, .z = -6000}},
    {e_UiPanel_HVPopupNew, "UIPanelHVPopupNew", classOf<UIPanelHVPopupNewScript>, {.isFresh = true}},
    {e_UiPanel_HVPopupError, "UIPanelHVPopupNew", classOf<UIPanelHVPopupNewScript>, {.rise = 6100, .z = -6000}},
    {e_UiPanel_HVSpritePopup, "UIPanelHVSpritePopup", classOf<UIPanelHVSpritePopupScript>},
    {e_UiPanel_Main, "UIPanelMain", classOf<UIMain>},
    {e_UiPanel_Popup, "UIPanelPopup", classOf<UIPopup>, {.isFresh = true}},
    {e_UiPanel_DGReward, "UIPanelDGReward_2", classOf<UIPanelDGRewardScriptV2>, {.coversAdventure = true}},
    {e_UiPanel_SellNotice, "UIPanelNotice", classOf<UINotice>},
    {e_UiPanel_FocusObj, "UIPanelFocusObj"},
    {e_UiPanel_HVCash, "UIPanelHVCashPopup", classOf<UIPanelHVCashPopupScript>, {.z = -4500}},
    {e_UiPanel_HVCashTwo, "UIPanelHVCashPopupTwo", nullptr, {.z = -4500}},
    {e_UiPanel_ViewObj, "UIPanelViewObj"},
    {e_UiPanel_GameExit, "UIPanelPopup", classOf<UIPopup>, {.rise = 5100}},
    {e_UiPanel_PopupReward, "UIPanelReward"},
    {e_UiPanel_ServerProgress, "UIPanelServerProgress", classOf<UIPanelServerProgress>},
    {e_UiPanel_DailyPop, "UIPanelPopupDaily"},
    {e_UiPanel_PopupGamePlayEnd, "UIPanelClosePopup", classOf<UIPopupGamePlayEndScript>, {.rise = 5100, .z = -5000}},
    {e_UiPanel_EndPopupGameAni, "UIPanelEndPopup"},
    {e_UiPanel_ActionText, "UIPanelActionText"},
    {e_UiPanel_TwoBtnTexturePopup, "UIPanelTwoBtnTexturePopup", classOf<UIPanelTwoBtnTexturePopup>},
    {e_UiPanel_HVMaterialCashPopup, "UIPanelHVMaterialCashPopup", nullptr, {.z = -4500, .coversAdventure = true}},
    {e_UiPanel_PopupLackGoldCash,
     "UIPanelPopupLackGoldCash",
     classOf<UIPopupLackGoldCash>,
     {.rise = 5100, .z = -4500, .coversAdventure = true}},
    {e_UiPanel_GameCheckPopup, "UIPanelGameCheckPopup", classOf<UIPanelGameCheckPopup>},
    {e_UiPanel_PopupThree, "UIPanelPopupThree", classOf<UIPanelPopupThree>},
    {e_UiPanel_FrameScreenShot, "UIPanelFrameScreenshot", classOf<FrameScreenShot>},
    {e_UiPanel_PopupAlert3, "UIPanelPopupAlert3", classOf<UIPanelPopupAlert3>},
    {e_UiPanel_PopupMerge, "UIPanelPopupMerge"},
    {e_UiPanel_PopupDecoSell, "UIPanelPopupSell"},
};

} // namespace quillhaven
