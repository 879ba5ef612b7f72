#include "events/gifts/ui_survey_popup.h"

#include "core/app_services.h"
#include "events/gifts/gift_card.h"
#include "events/gifts/gift_requests.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UISurveyPopup> surveyPopupScreen{e_UiPanel_SurveyPopup, "UIPanelSurveyPopup", {.rise = 5100}};

void UISurveyPopup::describe(Class<UISurveyPopup> c)
{
    using T = UISurveyPopup;
    c.field<&T::gifts>();
    c.click("okBtn", &T::OkBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UISurveyPopup::UISurveyPopupStart()
{
    for (size_t i = 0; i < gifts.size(); ++i)
    {
        gifts[i]->object().setActive(i < surveyInfo.rewards.size());
        if (i < surveyInfo.rewards.size())
            gifts[i]->ShowGift(surveyInfo.rewards[i]);
    }
}

// Its gifts come by post.
void UISurveyPopup::OkBtnClick()
{
    PlayClick();
    const s_SurveyInfo survey = std::exchange(surveyInfo, {});
    OpenURL(survey.address);
    DBSend_SurveyReward(survey.survey_index);
    Close();
}

void UISurveyPopup::ExitBtnClick()
{
    surveyInfo = {};
    HVUIPanelInterface::ExitBtnClick();
}

} // namespace quillhaven
