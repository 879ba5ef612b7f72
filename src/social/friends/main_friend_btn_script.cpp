#include "social/friends/main_friend_btn_script.h"

#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/ui/tween.h"
#include "social/friends/ui_panel_friend_list.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"

namespace quillhaven
{

const LayoutClasses mainFriendBtnClass{classOf<MainFriendBtnScript>};

void MainFriendBtnScript::describe(Class<MainFriendBtnScript> c)
{
    using T = MainFriendBtnScript;
    c.fields<&T::alramDot, &T::alramGroup>();
    c.method<&T::FriendBtnClick>();
    c.click("alramGroup", &T::AlramGroupOnClick).lesson();
}

void MainFriendBtnScript::FriendBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    if (StateManager::Instance()->IsTownCovered() || UiManager::Instance()->GetUIProductDragState() ||
        !tutorial->TutorialPassByValue("FriendBtnClick"_lesson))
        return;
    const auto hud = UiManager::Instance()->GetUiMainScript();
    PlayClick();
    hud->HideDGShortcut();
    hud->HappyHide();
    tutorial->TutorialNextStep("FriendBtnClick"_lesson);
    OpenScreen<UIPanelFriendList>()->StartUIPanelFriendList();
}

void MainFriendBtnScript::ShowAlram(bool on)
{
    constexpr vec3 above(0, 29, 0), below(0, -230, 0);
    alramGroup->setActive(on);
    PositionTween::begin(*alramGroup, 0.3, on ? above : below);
}

void MainFriendBtnScript::AlramGroupOnClick()
{
    OpenScreen<UIPanelFriendList>()->StartUIPanelFriendListSelect(friendData);
}

} // namespace quillhaven
