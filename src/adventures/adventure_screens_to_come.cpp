// Screens that are still to come. Whoever makes one lists it beside its class.
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome adventureScreensToCome{
    {e_UiPanel_NightAction, "UIPanelNightAction", {.coversTown = false}},
    {e_UiPanel_NightActionEnd, "UIPanelNightActionEnd"},
    {e_UiPanel_NightActionKrakenPlay, "UIPanelNightActionKrakenPlay"},
    {e_UiPanel_NightActionKrakenEnd, "UIPanelNightActionKrakenEnd"},
    {e_UiPanel_OceanAdventure, "UIPanelOceanAdventure"},
    {e_UiPanel_ContinentAdventure, "UIPanelAdventureStage"},
    {e_UiPanel_ContinentAdventureMap, "UIPanelAdventureMap"},
    {e_UiPanel_AdventureStore, "UIPanelAdventureStore", {.coversAdventure = true}},
    {e_UiPanel_AdventureStorePopup, "UIPanelAdventureStorePopup", {.coversAdventure = true}},
};

} // namespace quillhaven
