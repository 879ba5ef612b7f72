// The screens of the game. Each lists itself beside its class:
//
//     const GameScreen<UIPanelDayLetter> dayLetterScreen{"UIPanelDayLetter"};
//
// It opens as OpenScreen<UIPanelDayLetter>(), see open_screen.h. The layout, UIPanelDayLetter.json, stands in its
// feature's room of content/layouts/Prefabs/UI_Panel_Prefabs. Where nobody has made one, a plain one follows from the
// class.
//
// What tables, lessons or other screens know by number has one in ui_panels.h, which most of the game reads:
//
//     const GameScreen<UIGuildMain> guildMainScreen{e_UiPanel_GuildMain, "UIPanelGuildMain"};
//
// Of these, a screen without a class stands in unused_screens.cpp, and opens with its name and a button that closes it.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/classes.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

struct ScreenRules
{
    bool isFresh = false;   // made anew for every opening and destroyed on closing; the others are kept
    int rise = 100;         // by how much it stands above the screen that is open beneath it
    int depth = 0;          // where it always stands, whatever lies beneath; 0: it rises
    std::optional<float> z; // in front of the models that other screens show
    bool coversTown = true;
    bool leavesDrags = false; // of the town: it covers only a part, or steps aside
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

e_UiPanel NextFreeNumber(); // another one in the next build: nobody may keep it

template <class Screen>
struct GameScreen : Listed<ScreenRow>, LayoutClasses
{
    explicit GameScreen(const char* layout, ScreenRules rules = {}) : GameScreen{NextFreeNumber(), layout, rules} {}

    GameScreen(e_UiPanel number, const char* layout, ScreenRules rules = {})
        : Listed<ScreenRow>{{number, layout, rules, classOf<Screen>}}, LayoutClasses{classOf<Screen>}
    {
        if (numberOf<Screen> == e_UiPanel_MaxCount)
            numberOf<Screen> = number;
    }
};

const ScreenRow* FindScreen(e_UiPanel); // null: the game has no such screen

} // namespace quillhaven
