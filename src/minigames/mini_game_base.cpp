#include "minigames/mini_game_base.h"

#include "engine/world.h"
#include "events/season/season_event_manager.h"

namespace quillhaven
{

void MiniGameBase::StartUI()
{
    const auto events = SeasonEventManager::Instance();
    events->gCurrentMiniGame = this;
    events->ShowTownAndHub(false);
    learning = 0;
    Reset();
}

void MiniGameBase::ExitBtnClick()
{
    const auto events = SeasonEventManager::Instance();
    stopSequences();
    if (events->gCurrentMiniGame.get() != this)
        return;
    events->gCurrentMiniGame = nullptr;
    events->ShowTownAndHub(true);
}

float MiniGameBase::ClockStep()
{
    constexpr double patience = 60;
    if (IsTutorial)
        learning += Time::frame;
    return IsTutorial && learning < patience ? 0 : float(Time::frame);
}

} // namespace quillhaven
