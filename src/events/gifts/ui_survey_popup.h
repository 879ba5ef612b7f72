// Asks for the player's opinion before they leave the game.
#pragma once

#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GiftCard;

struct s_SurveyInfo
{
    int survey_index = 0; // 0: there is none
    std::string address;
    std::vector<s_RewardItemData> rewards;
};
inline s_SurveyInfo surveyInfo;

class UISurveyPopup : public HVUIPanelInterface
{
public:
    void UISurveyPopupStart();
    void ExitBtnClick() override; // they want to leave, and are not asked again

    static void describe(Class<UISurveyPopup>);

private:
    void OkBtnClick();

    std::vector<Ref<GiftCard>> gifts;
};

} // namespace quillhaven
