// The way to the event of the season, on the HUD: a button and what lies behind it.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class MainSeasonEventShortcutScript : public Component
{
public:
    int showShotcutType = 0; // 1: its icons are shown
    Ref<Object> shotcutGroup;

    void ShortcutListCheck(bool /*hasReward*/) {}
    void HideShotcutIcon() { showShotcutType = 0; }
    void ForceMainOnShowType() { showShotcutType = 0; }
    void ResetDGShortcutFirstSetState() {}

    static void describe(Class<MainSeasonEventShortcutScript> c)
    {
        c.field<&MainSeasonEventShortcutScript::shotcutGroup>();
    }
};

} // namespace quillhaven
