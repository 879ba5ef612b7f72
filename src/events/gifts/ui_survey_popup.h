// Asks for the player's opinion before they leave the game.
// The feature itself is still to come.
#pragma once

#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_SurveyInfo
{
    int survey_index = 0; // 0: there is none
};
inline s_SurveyInfo surveyInfo;

class UISurveyPopup : public HVUIPanelInterface
{
public:
    void UISurveyPopupStart() {}
};

} // namespace quillhaven
