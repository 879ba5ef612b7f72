// The screens that explain and tell.
#pragma once

#include "tutorial/conv_reward.h"
#include "tutorial/guide_mask_script.h"
#include "tutorial/guide_shade.h"
#include "tutorial/speaker.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_finger_script.h"
#include "tutorial/tutorial_guide.h"
#include "tutorial/tutorial_guide_animation.h"
#include "tutorial/tutorial_ui_arrow.h"
#include "tutorial/ui_conv.h"
#include "tutorial/ui_panel_view_conv.h"
#include "tutorial/ui_tutorial_explain.h"
#include "tutorial/ui_tutorial_popup.h"
#include "tutorial/ui_user_guide_popup.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ClassOf tutorialClasses[] = {
    classOf<ConvReward>,
    classOf<GuideMaskScript>,
    classOf<GuideShade>,
    classOf<Speaker>,
    classOf<TutorialClickFingerScript>,
    classOf<TutorialFingerScript>,
    classOf<TutorialGuideAnimation>,
    classOf<TutorialUiArrow>,
    classOf<UITutorialPopup>,
};

inline constexpr ScreenRow tutorialScreens[] = {
    {e_UiPanel_Conv, "UIPanelConv", classOf<UIConv>, {.z = -5500, .coversAdventure = true}},
    {e_UiPanel_ViewConv, "UIPanelViewConv", classOf<UIPanelViewConvScript>},
    {e_UiPanel_TutorialPopup, "UITutorialPopup"},
    {e_UiPanel_TutoExplain, "UIPanelTutorialExplain", classOf<UITutorialExplain>, {.rise = 5100, .z = -4500}},
    {e_UiPanel_TutoGuidePlay, "UIPanelTutorialGuideAni", classOf<TutorialGuide>, {.z = -4500}},
    {e_UiPanel_UserGuide, "UIPanelInfoPopup", classOf<UIUserGuidePopup>},
};

} // namespace quillhaven
