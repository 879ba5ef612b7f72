// One hero of a list, shown in full: the player takes them, or looks on.
#pragma once

#include "tutorial/guided_screen.h"
#include "ui/ui_panels.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

class HeroChoicePopup : public GuidedScreen
{
protected:
    s_UserHeroData userHeroData;

    bool Take(e_UiPanel list); // closes both; false while the tutorial wants something else
};

} // namespace quillhaven
