/*
 * Gathers the component classes of small reusable parts into one list, including some from the
 * buildings, dungeon, heroes, production and town folders.
 */
#include "ui/widget_classes.h"

#include "buildings/info_balloon.h"
#include "dungeon/dg_reward_item_info.h"
#include "heroes/tooltip_skill.h"
#include "production/gauge_time.h"
#include "production/mtrl_btn_press.h"
#include "town/input/field_drop_item_prefab.h"
#include "town/input/hv_sub_char_position.h"
#include "ui/floating_drop_text.h"
#include "ui/game_alert_manager.h"
#include "ui/hv_ui_panel_depth_script.h"
#include "ui/plain_screen.h"
#include "ui/popups/hv_cash_popup_item.h"
#include "ui/popups/popup_motion.h"
#include "ui/reward_item_ui_event.h"
#include "ui/widgets/hv_cut_camara.h"
#include "ui/widgets/hv_item_info_script.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "ui/widgets/hv_ui_localization.h"
#include "ui/widgets/hv_ui_panel_auto_depth.h"
#include "ui/widgets/long_press_tool_tip.h"
#include "ui/widgets/progress_fill_sprite.h"
#include "ui/widgets/screen_fit.h"
#include "ui/widgets/ui_item_info_base.h"
#include "ui/widgets/ui_limited_single_line_area.h"
#include "ui/widgets/vk_scroll.h"
#include "ui/widgets/widget_row_layout.h"

namespace quillhaven
{

// Builds a new list on each call, from classOf functions that are named but not called here. Many
// entries also stand in uiClasses; both name the same function, so they lead to the same class
// record. Others, such as GaugeTime, InfoBalloon and TooltipSkill, are not in uiClasses, so
// neither list can stand in for the other. Entries are in alphabetical order, which makes a
// duplicate easy to spot, and each needs its header included above.
ClassList widgetClasses()
{
    return {
        classOf<AutoMovePostion>,
        classOf<DGRewardItemInfo>,
        classOf<FieldDropItemPrefab>,
        classOf<FloatingDropText>,
        classOf<GameAlertPrefab>,
        classOf<GaugeTime>,
        classOf<HVCashPopupItem>,
        classOf<HVCutCamara>,
        classOf<HVItemInfoScript>,
        classOf<HVItemInfoTooltip>,
        classOf<HVModelRenderQueue>,
        classOf<HVSubCharPosition>,
        classOf<HVUiLocalization>,
        classOf<HVUiPanelAutoDepth>,
        classOf<InfoBalloon>,
        classOf<LimitedSingleLineResizeHelper>,
        classOf<LongPressToolTip>,
        classOf<MtrlBtnPress>,
        classOf<PanelDepthScript>,
        classOf<PlainScreen>,
        classOf<PopupMotion>,
        classOf<ProgressFillSprite>,
        classOf<RewardItemUiEvent>,
        classOf<TooltipSkill>,
        classOf<UIBackPattern>,
        classOf<UIBackResolution>,
        classOf<UIDynamicDepth>,
        classOf<UIItemInfoBase>,
        classOf<UILimitedSingleLineArea>,
        classOf<VKScroll>,
        classOf<WidgetRowLayout>,
    };
}

} // namespace quillhaven
