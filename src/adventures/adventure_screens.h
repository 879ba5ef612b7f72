// The screens of adventures, animals and night actions.
#pragma once

#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow adventureScreens[] = {
    {e_UiPanel_NightAction, "UIPanelNightAction", nullptr, {.coversTown = false}},
    {e_UiPanel_NightActionEnd, "UIPanelNightActionEnd"},
    {e_UiPanel_NightActionKrakenPlay, "UIPanelNightActionKrakenPlay"},
    {e_UiPanel_NightActionKrakenEnd, "UIPanelNightActionKrakenEnd"},
    {e_UiPanel_AnimalMuseum, "UIPanelAnimalMuseum"},
    {e_UiPanel_AnimalUpgrade, "UIPanelAnimalUpgrade"},
    {e_UiPanel_AnimalUpgradePopup, "UIPanelAnimalUpgradePopup"},
    {e_UiPanel_AnimalUpgradeComplete, "UIPanelAnimalUpgradeComplete"},
    {e_UiPanel_AnimalDungeon, "UIPanelAnimalDungeon"},
    {e_UiPanel_AnimalDungeonClickerPlay, "UIPanelAnimalDungeonClickerPlay"},
    {e_UiPanel_OceanAdventure, "UIPanelOceanAdventure"},
    {e_UiPanel_ContinentAdventure, "UIPanelAdventureStage"},
    {e_UiPanel_ContinentAdventureMap, "UIPanelAdventureMap"},
    {e_UiPanel_AdventureStore, "UIPanelAdventureStore", nullptr, {.coversAdventure = true}},
    {e_UiPanel_AdventureStorePopup, "UIPanelAdventureStorePopup", nullptr, {.coversAdventure = true}},
};

} // namespace quillhaven
