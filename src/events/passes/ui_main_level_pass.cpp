// The pass for levels on the HUD.
#include "ui/ui_main.h"

#include "core/state_manager.h"
#include "events/passes/level_pass.h"
#include "events/passes/ui_panel_level_pass.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIMain::DescribeLevelPass(Class<UIMain>& c)
{
    using T = UIMain;
    c.fields<&T::gLevelPassBtn, &T::gLevelPassGiftIcon>();
    c.click("gLevelPassBtn", &T::LevelPassBtnClick);
}

void UIMain::SetLevelPassButton(bool on)
{
    gLevelPassBtn->setActive(on && IsOwnTown() && IsShowLevelPass());
    SetLevelPassGiftIcon(on);
}

void UIMain::SetLevelPassGiftIcon(bool on)
{
    gLevelPassGiftIcon->setActive(on && IsEnableLevelPassReward());
}

void UIMain::LevelPassBtnClick()
{
    if (IsFriendTown())
        return;
    PlayClick();
    OpenScreen<UIPanelLevelPass>()->StartUIPanelLevelPass();
}

} // namespace quillhaven
