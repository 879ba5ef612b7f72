// The game's tables know these screens, and nothing leads to them.
#include "ui/screen_list.h"

namespace quillhaven
{

// Rows give only a number and a layout name, with no class and default rules. The name cannot be
// derived from the number: e_UiPanel_MiniGameResult goes with UIPanelMinigameResult, and
// e_UiPanel_TutorialPopup with UITutorialPopup. Keep the odd spellings on both sides, since the
// layout name is a plain string that the compiler does not check.
const UnusedScreens unusedScreens{
    {e_UiPanel_TownCareOK, "UIPanelTownCareOK"},
    {e_UiPanel_Potal, "UIPanelPotal"},
    {e_UiPanel_DGReadyPopup, "UIPanelDGReadyPopup"},
    {e_UiPanel_DGPlayingPopup, "UIPanelDGPlayingPopup"},
    {e_UiPanel_DGFail, "UIPanelDGFail"},
    {e_UiPanel_PotalBoardMain, "UIPanelPotalBoardMain"},
    {e_UiPanel_PotalBoardGiveup, "UIPanelPotalBoardGiveup"},
    {e_UiPanel_DgShotcut, "UIPanelDgShotcut"},
    {e_UiPanel_MiniGameResult, "UIPanelMinigameResult"},
    {e_UiPanel_MiniGameResult2, "UIPanelMinigameResult2"},
    {e_UiPanel_AchieveNormal, "UIPanelAchieveNormal"},
    {e_UiPanel_AchieveOK, "UIPanelAchieveOK"},
    {e_UiPanel_AchievePeriod, "UIPanelAchievePeriod"},
    {e_UiPanel_TresureBoxReward, "UIPanelTresureBoxReward"},
    {e_UiPanel_SocialShopMtrlSell, "UIPanelSocialShopMtrlSell"},
    {e_UiPanel_SocialShopMtrlBuy, "UIPanelSocialShopMtrlBuy"},
    {e_UiPanel_MarketMapBuyAlarm, "UIPanelMarketMapBuyAlarm"},
    {e_UiPanel_TutorialPopup, "UITutorialPopup"},
    {e_UiPanel_AdLoadingUI, "UIPanelLoadingActiveUI"},
};

} // namespace quillhaven
