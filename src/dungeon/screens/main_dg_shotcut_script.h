// The way to the expeditions, on the HUD: a button, and behind it an icon for each board that the player knows.
#pragma once

#include "dungeon/screens/shortcut_panel.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_DungeonBoardData;

class MainDgShotcutScript : public ShortcutPanel
{
public:
    void AvBtnClick();
    void ShortcutListCheck(); // what waits may have changed

    void on_create() override;

    static void describe(Class<MainDgShotcutScript>);

private:
    void FillIcons() override;
    void PlaceIcons(int count);
    void ShotcutClick(int board);
    void GoToAnimals();
    void GoToBoard(const s_DungeonBoardData&);

    Ref<Object> helpGroup, rewardGroup;
    Ref<Sprite> shortcutBG;
};

} // namespace quillhaven
