// The screens of the game. Each folder lists its own in one header; all_screens.cpp joins the lists:
//
//     inline constexpr ScreenRow guildScreens[] = {
//         {e_UiPanel_GuildMain, "UIPanelGuildMain", classOf<UIGuildMain>},
//     };
//
// Beside them stand the other classes that the folder's layouts name:
//
//     inline constexpr ClassOf guildClasses[] = {classOf<UIChat>};
//
// The layout is content/layouts/Prefabs/UI_Panel_Prefabs/UIPanelGuildMain.json. Where nobody has made one, a plain one
// follows from the class; where there is no class either, the screen opens with its name and a button that closes it.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/classes.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

struct ScreenRules
{
    bool isFresh = false;         // made anew for every opening and destroyed on closing; the others are kept
    int rise = 100;               // by how much it stands above the screen that is open beneath it
    int depth = 0;                // where it always stands, whatever lies beneath; 0: it rises
    std::optional<float> z;       // in front of the models that other screens show
    bool coversTown = true;       // sets StateManager::activeFullUI
    bool coversAdventure = false; // sets StateManager::ctntFullUI
};

using ClassOf = const ClassInfo& (*)(); // such as classOf<UIGuildMain>

struct ScreenRow
{
    e_UiPanel number;
    const char* layout;
    ClassOf type = nullptr;
    ScreenRules rules = {};
};

const ScreenRow* FindScreen(e_UiPanel); // null: the game has no such screen
ClassList gameClasses();                // all that layouts name, beside the engine's

} // namespace quillhaven
