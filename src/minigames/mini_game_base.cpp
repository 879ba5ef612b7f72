#include "minigames/mini_game_base.h"

#include "events/season/season_event_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void MiniGameBase::StartUI()
{
    const auto events = SeasonEventManager::Instance();
    events->gCurrentMiniGame = this;
    events->ShowTownAndHub(false);
    Reset();
}

void MiniGameBase::on_hidden()
{
    constexpr int townMusic = 1;
    const auto events = SeasonEventManager::Instance();
    if (events && events->gCurrentMiniGame.get() == this)
        ExitBtnClick();
    if (const auto sounds = HVSoundManager::Instance()) // or the game ends
        sounds->StartSound(townMusic);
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

} // namespace quillhaven
