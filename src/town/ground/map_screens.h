// The screens of the land and what lies on it.
#pragma once

#include "town/ground/fog_talk.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow mapScreens[] = {
    {e_UiPanel_TalkBalloon, "UIPanelTalkBalloonFog", classOf<UIPanelTalkBalloonScript>},
};

} // namespace quillhaven
