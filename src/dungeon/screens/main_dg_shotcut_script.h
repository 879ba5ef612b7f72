// The way to the expeditions, on the HUD: a button, and behind it an icon for each board that the player knows.
#pragma once

#include <vector>

#include "core/game.h"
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
struct s_DungeonBoardData;

class MainDgShotcutScript : public Component
{
public:
    enum Panel
    {
        Closed,
        Open,
        Moving,
    };
    int showShotcutType = Closed;

    void AvBtnClick();
    void ShortcutListCheck();   // what waits may have changed
    void HideShotcutIcon();     // touches elsewhere close the icons
    void ForceMainOnShowType(); // a screen has covered them

    void on_create() override;

    static void describe(Class<MainDgShotcutScript>);

private:
    void FillIcons();
    void PlaceIcons(int count);
    void ShotcutClick(int board);
    void GoToAnimals();
    void GoToBoard(const s_DungeonBoardData&);
    Sequence MoveShotcutIconShow();
    Sequence MoveShotcutIconHide();

    Ref<Object> shotcutGroup, helpGroup, rewardGroup;
    std::vector<Ref<DgShotcutPrefabScript>> shortcutList;
    Ref<Sprite> shortcutBG;
    Ref<AlphaTween> shortcutTweenAlpha;
    Ref<ScaleTween> shortcutTweenScale;
};

} // namespace quillhaven
