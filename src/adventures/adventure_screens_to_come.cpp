// Screens that are still to come. Whoever makes one lists it beside its class.
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome adventureScreensToCome{
    {e_UiPanel_AnimalDungeonClickerPlay, "UIPanelAnimalDungeonClickerPlay"},
};

// Others call it already.
const GameScreen<UIPanelAnimalDungeon> animalDungeonScreen{e_UiPanel_AnimalDungeon, "UIPanelAnimalDungeon"};

} // namespace quillhaven
