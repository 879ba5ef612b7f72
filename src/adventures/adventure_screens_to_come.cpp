// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome adventureScreensToCome{
    {e_UiPanel_OceanAdventure, "UIPanelOceanAdventure"},
    {e_UiPanel_ContinentAdventure, "UIPanelAdventureStage"},
    {e_UiPanel_ContinentAdventureMap, "UIPanelAdventureMap"},
    {e_UiPanel_AdventureStore, "UIPanelAdventureStore", {.coversAdventure = true}},
    {e_UiPanel_AdventureStorePopup, "UIPanelAdventureStorePopup", {.coversAdventure = true}},
};

} // namespace quillhaven
