// The event that is on, on the HUD: how far it has come, whether a reward waits, and the ways to its places in the
// town.
#pragma once

#include "core/game.h"
#include "data/field_unit_type.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

class DgShotcutPrefabScript;

void GoToEventBuilding(FIELD_UNIT_TYPE); // it answers as if it had been tapped

class MainSeasonEventShortcutScript : public Component
{
public:
    enum Panel
    {
        Closed,
        Open,
        Moving,
    };
    int showShotcutType = Closed;
    Ref<Object> shotcutGroup;

    void ShortcutBtnClick();
    void ShortcutListCheck(bool hasReward);
    void HideShotcutIcon();
    void ForceMainOnShowType(); // a screen has covered them

    void on_create() override;

    static void describe(Class<MainSeasonEventShortcutScript>);

private:
    void FillIcons();
    void IconClick(int place);
    Sequence MoveShotcutIconShow();
    Sequence MoveShotcutIconHide();

    bool hasReward = false;
    Ref<Object> rewardGroup;
    std::vector<Ref<DgShotcutPrefabScript>> shortcutList;
    Ref<Sprite> shortcutBG;
    Ref<AlphaTween> shortcutTweenAlpha;
    Ref<ScaleTween> shortcutTweenScale;
};

} // namespace quillhaven
