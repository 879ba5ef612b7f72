// Short messages that come and go by themselves.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

enum GameAlertType
{
    TOAST_TOP,
    TOAST_BOTTOM,
    TOAST_CENTER,
    SLIDE_LEFT,
    SLIDE_RIGHT,
};

class GameAlertManager : public HVSingleton<GameAlertManager>
{
public:
    void StartGameAlert(GameAlertType, std::string_view /*text*/, double /*seconds*/, int /*fontSize*/, int /*depth*/)
    {}
};

} // namespace quillhaven
