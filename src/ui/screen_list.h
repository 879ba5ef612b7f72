// The screens of the game. Each lists itself beside its class:
//
//     const GameScreen<UIGuildMain> guildMainScreen{e_UiPanel_GuildMain, "UIPanelGuildMain"};
//
// It opens as OpenScreen<UIGuildMain>(), see open_screen.h. The layout is
// content/layouts/Prefabs/UI_Panel_Prefabs/UIPanelGuildMain.json. Where nobody has made one, a plain one follows from
// the class. A screen without a class stands in unused_screens.cpp, and opens with its name and a button that closes it.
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

struct ScreenRow
{
    e_UiPanel number;
    const char* layout;
    ScreenRules rules = {};
    ClassOf type = nullptr;
};

using UnusedScreens = Listed<ScreenRow>;

// By the screen's class. Where one class serves several, the first of them.
template <class Screen>
inline e_UiPanel numberOf = e_UiPanel_MaxCount;

template <class Screen>
struct GameScreen : Listed<ScreenRow>, LayoutClasses
{
    GameScreen(e_UiPanel number, const char* layout, ScreenRules rules = {})
        : Listed<ScreenRow>{{number, layout, rules, classOf<Screen>}}, LayoutClasses{classOf<Screen>}
    {
        if (numberOf<Screen> == e_UiPanel_MaxCount)
            numberOf<Screen> = number;
    }
};

const ScreenRow* FindScreen(e_UiPanel); // null: the game has no such screen

} // namespace quillhaven
