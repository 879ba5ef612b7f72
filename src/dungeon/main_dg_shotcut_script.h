// The way to the expeditions, on the HUD: a button and the boards behind it.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class MainDgShotcutScript : public Component
{
public:
    int showShotcutType = 0; // 1: the boards are shown
    Ref<Object> shotcutGroup;

    void AvBtnClick(); // opens the board at once
    void ShortcutListCheck() {}
    void HideShotcutIcon() { showShotcutType = 0; }
    void ForceMainOnShowType() { showShotcutType = 0; }
    void ResetDGShortcutFirstSetState() {}

    static void describe(Class<MainDgShotcutScript>);
};

} // namespace quillhaven
