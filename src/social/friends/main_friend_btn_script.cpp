#include "social/friends/main_friend_btn_script.h"

#include "core/state_manager.h"
#include "social/friends/ui_panel_friend_list.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"

namespace quillhaven
{

void MainFriendBtnScript::FriendBtnClick()
{
    const auto state = StateManager::Instance();
    if (state->activeFullUI || state->activeFieldEditState || TutorialManager::Instance()->TutorialState())
        return;
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->HideDGShortcut();
    hud->HappyHide();
    HVSoundManager::Instance()->StartSound(2);
    OpenScreen<UIPanelFriendList>()->StartUIPanelFriendList();
}

const LayoutClasses mainFriendBtnClass{classOf<MainFriendBtnScript>};

void MainFriendBtnScript::describe(Class<MainFriendBtnScript> c)
{
    c.method<&MainFriendBtnScript::FriendBtnClick>();
}

} // namespace quillhaven
