// The four kinds of boards that have a screen.
#pragma once

#include "dungeon/screens/board_panel.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIPanelDungeonBordMainScript : public BoardPanel
{
public:
    static void describe(Class<UIPanelDungeonBordMainScript>) {}
};

class UIPanelDungeonBoardTypeThree : public BoardPanel
{
public:
    static void describe(Class<UIPanelDungeonBoardTypeThree>) {}
};

class UIPanelDungeonBoardTypeMagic : public BoardPanel
{
public:
    static void describe(Class<UIPanelDungeonBoardTypeMagic>) {}
};

class UIPanelDungeonBoardTypeFour : public BoardPanel
{
public:
    static void describe(Class<UIPanelDungeonBoardTypeFour>) {}
};

} // namespace quillhaven
