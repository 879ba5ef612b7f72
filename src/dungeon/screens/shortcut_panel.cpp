/*
 * Opens and closes a group of icons with a fade and a change of scale, while the derived class
 * decides what the icons show. showShotcutType goes from Closed through Moving to Open and back
 * the same way. While it is Moving, neither Toggle nor HideShotcutIcon starts another sequence, so
 * the two cannot overlap.
 */
#include "dungeon/screens/shortcut_panel.h"

#include "core/state_manager.h"
#include "dungeon/screens/dg_shotcut_prefab_script.h"
#include "engine/ui/tween.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr double panelTime = 0.3;

} // namespace

void ShortcutPanel::describe(Class<ShortcutPanel> c)
{
    using T = ShortcutPanel;
    c.fields<&T::shotcutGroup, &T::shortcutList>();
    c.field<&T::shortcutTweenAlpha>("shotcutGroup");
    c.field<&T::shortcutTweenScale>("shotcutGroup");
}

void ShortcutPanel::Toggle()
{
    PlayClick();
    StateManager::Instance()->activeMainUI = true;
    if (showShotcutType == Closed)
        start(MoveShotcutIconShow());
    else
        HideShotcutIcon();
}

void ShortcutPanel::Refresh()
{
    // Moving counts too, so a change during the animation still reaches the icons.
    if (showShotcutType != Closed)
        FillIcons();
}

void ShortcutPanel::HideShotcutIcon()
{
    if (showShotcutType == Open)
        start(MoveShotcutIconHide());
}

Sequence ShortcutPanel::MoveShotcutIconShow()
{
    showShotcutType = Moving;
    shotcutGroup->setActive(true);
    FillIcons();
    shortcutTweenAlpha->playForward();
    shortcutTweenScale->playForward();
    co_await seconds(panelTime);
    showShotcutType = Open;
}

Sequence ShortcutPanel::MoveShotcutIconHide()
{
    showShotcutType = Moving;
    shortcutTweenAlpha->playReversed();
    shortcutTweenScale->playReversed();
    co_await seconds(panelTime);
    shotcutGroup->setActive(false);
    showShotcutType = Closed;
}

void ShortcutPanel::ForceMainOnShowType()
{
    // A sequence that still waits would otherwise set its own state after this one, and could
    // report a hidden panel as Open.
    stopSequences();
    showShotcutType = Closed;
    shotcutGroup->setActive(false);
}

} // namespace quillhaven
