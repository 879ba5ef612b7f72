#include "tutorial/ui_user_guide_popup.h"

#include "engine/text.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIUserGuidePopup::describe(Class<UIUserGuidePopup> c)
{
    using T = UIUserGuidePopup;
    c.field("title", &T::title).field("firstText", &T::firstText).field("secondText", &T::secondText);
    c.field("needLabel", &T::needLabel).field("leftIcon", &T::leftIcon);
    c.click("okBtn", &T::UIUserGuidePopupExit).click("closeBtn", &T::UIUserGuidePopupExit);
}

void UIUserGuidePopup::UIUserGuidePopupStart(int guideIndex, int needValue, int /*baseUIType*/)
{
    const s_UserGuide& guide = userGuideAllData.find(guideIndex);
    title->text = guide.title;
    firstText->text = guide.left_box_firstText;
    secondText->text = guide.right_box_Text;
    needLabel->text = toText(needValue);
    leftIcon->spriteName = guide.left_box_image;
}

void UIUserGuidePopup::UIUserGuidePopupExit()
{
    constexpr int click = 2;
    const auto tutorial = TutorialManager::Instance();
    if (!object().active() || !tutorial->TutorialPassByValue("UserGuideExit"))
        return;
    HVSoundManager::Instance()->StartSound(click);
    UiManager::Instance()->CloseUiPanelGameObj(object());
    tutorial->TutorialNextStep("UserGuideExit");
}

void ShowUserGuide(int guideIndex, int needValue)
{
    const auto popup = OpenScreen<UIUserGuidePopup>(e_UiPanel_UserGuide);
    if (!popup)
        return;
    popup->object().setPosition({0, 0, -1000});
    popup->UIUserGuidePopupStart(guideIndex, needValue);
}

} // namespace quillhaven
