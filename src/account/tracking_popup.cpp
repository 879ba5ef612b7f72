#include "account/tracking_popup.h"

#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupATT> popupATTScreen{e_UiPanel_PopupATT, "UIPanelPopupATT"};

void UIPanelPopupATT::describe(Class<UIPanelPopupATT> c)
{
    using T = UIPanelPopupATT;
    c.fields<&T::titleLabel, &T::descLabel, &T::okBtnLabel>();
    c.click("okBtn", &T::OkBtnClick);
}

void UIPanelPopupATT::StartPopupBtn(const std::string& title, const std::string& description, const std::string& ok)
{
    titleLabel->object().setActive(true);
    titleLabel->text = title;
    descLabel->text = description;
    okBtnLabel->text = ok;
}

void UIPanelPopupATT::OkBtnClick()
{
    PlayClick();
    if (okBtnCallback)
        okBtnCallback();
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
