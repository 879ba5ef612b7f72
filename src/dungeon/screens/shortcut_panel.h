// On the HUD, behind a button: icons that lead to places of the town, and tell what waits there.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/classes.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

class DgShotcutPrefabScript;

class ShortcutPanel : public Component
{
public:
    enum Panel
    {
        Closed,
        Open,
        Moving,
    };
    int showShotcutType = Closed;

    void HideShotcutIcon();     // touches elsewhere close it
    void ForceMainOnShowType(); // a screen has covered it

    static void describe(Class<ShortcutPanel>);

protected:
    void Toggle();  // its button was pressed
    void Refresh(); // what waits may have changed

    std::vector<Ref<DgShotcutPrefabScript>> shortcutList;

private:
    virtual void FillIcons() = 0;
    Sequence MoveShotcutIconShow();
    Sequence MoveShotcutIconHide();

    Ref<Object> shotcutGroup;
    Ref<AlphaTween> shortcutTweenAlpha;
    Ref<ScaleTween> shortcutTweenScale;
};

} // namespace quillhaven
