// The games that an event can be about. Each lists itself beside its screen, with the table of its numbers, if it has
// one, and nothing else has to know of it:
//
//     const PlayableGames crossing{{eMiniGameType::CROSS_ROAD, StartPlay<UIPanelCrossMiniGame>, &gCrossGameData}};
#pragma once

#include "data/table.h"
#include "engine/listed.h"
#include "minigames/mini_game_base.h"
#include "ui/open_screen.h"

namespace quillhaven
{

struct PlayableGame
{
    eMiniGameType type;
    void (*start)();
    AnyTable* numbers = nullptr;
};

using PlayableGames = Listed<PlayableGame>;

template <class Screen>
void StartPlay()
{
    OpenScreen<Screen>()->StartUI();
}

// Null where it isn't there, or its table can't be read.
const PlayableGame* FindPlayableGame(eMiniGameType);

} // namespace quillhaven
