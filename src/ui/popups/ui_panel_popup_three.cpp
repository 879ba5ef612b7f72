/*
 * Shows a message with one or two answers and an exit button. Every click meets in Answer, which
 * empties all three callbacks before it calls the chosen one, so a question is answered once at
 * most.
 */
#include "ui/popups/ui_panel_popup_three.h"

#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupThree> popupThreeScreen{e_UiPanel_PopupThree, "UIPanelPopupThree"};

void UIPanelPopupThree::describe(Class<UIPanelPopupThree> c)
{
    using T = UIPanelPopupThree;
    c.fields<&T::leftBtn, &T::rightBtn, &T::leftBtnLabel, &T::rightBtnLabel, &T::titleLabel, &T::descLabel>();
    c.click("leftBtn", &T::LeftBtnClick).click("rightBtn", &T::RightBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupThree::StartPopupBtnThree(const std::string& title, const std::string& desc, const std::string& left,
                                           const std::string& right)
{
    BeginQuestion();
    ForgetCallbacks();
    titleLabel->text = title;
    titleLabel->object().setActive(true);
    descLabel->text = desc;
    leftBtnLabel->text = left;
    // StartPopupBtnOK moves this button to the centre, so its place on the left has to be set
    // again.
    leftBtn->object().setPosition({-200, -185, 0});
    rightBtnLabel->text = right;
    rightBtn->object().setActive(true);
}

void UIPanelPopupThree::StartPopupBtnOK(const std::string& desc, const std::string& left)
{
    // Has to come first, because it shows the title and the right button, which are then hidden.
    StartPopupBtnThree("", desc, left, "");
    titleLabel->object().setActive(false);
    rightBtn->object().setActive(false);
    leftBtn->object().setPosition({0, -185, 0});
}

void UIPanelPopupThree::Answer(const std::function<void()>& asker)
{
    // The reference leads to one of the members that are emptied next; without the copy there
    // would be nothing left to call.
    const auto call = asker;
    ForgetCallbacks(); // it can be touched until it has shrunk away
    PlayClick();
    if (IsOverAfterTelling(call))
        Close();
}

} // namespace quillhaven
