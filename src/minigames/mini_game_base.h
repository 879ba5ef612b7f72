// What the seven games of the event have in common. A game is a screen, which the player sees first, and a game object
// below it, which plays:
//
//     hub > EnterMiniGame > screen: Get, StartUI > game: ExitBtnClick, StartUI > countdown > game: StartGame
//         > any number of GameScore > game: EndGame > screen: the game is over > MiniGameResultSend
//         > UpdateMiniGameResult > result > the screen's exit > game: ExitBtnClick > hub
//
// It lists itself for the hub, see playable_games.h; what all screens show of a play is in play_display.h.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

enum class eMiniGameType
{
    NONE = -1,
    CROSS_ROAD,
    BINARY_PUZZLE,
    TOWER_BUILDING,
    TAIL_CATCH,
    MATCHING,
    RUNNER,
    SANDWICH,
    COUNT,
};

class MiniGameBase : public Component
{
public:
    bool IsTutorial = false; // a guided first play

    virtual void Reset() {}
    virtual void StartUI(); // it is the one that is played now: town and hub give way to it
    virtual void StartGame() {}
    virtual void EndGame() {}
    virtual void GameScore(int /*score*/) {}
    virtual void ExitBtnClick(); // it is played no more: they are back, however it has ended
    void on_hidden() override;   // also where something else has closed its screen. The town has its music back
};

bool MayLeaveByKey(); // a play runs to its end, but for a developer's

} // namespace quillhaven
