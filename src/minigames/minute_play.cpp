#include "minigames/minute_play.h"

#include "engine/world.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_analytics.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr int timeIsUp = 1539;

} // namespace

void MinutePlay::describe(Class<MinutePlay> c)
{
    using T = MinutePlay;
    c.fields<&T::game, &T::countdown, &T::clock, &T::score, &T::banner>();
}

void MinutePlay::StartUI()
{
    constexpr int music = 63020;
    HVSoundManager::Instance()->StartSound(music);
    gCurrentScore = 0;
    timeLeft = gGameTime;
    countdown->object().setActive(false);
    banner->object().setActive(false);
    clock->Begin(gGameTime);
    score->Begin(SeasonEventManager::Instance()->MiniGameHighestRecode);
    game->ExitBtnClick();
    game->StartUI();
    restart(play, Play());
}

Sequence MinutePlay::Play()
{
    co_await countdown->Count(3);
    game->StartGame();
    for (; timeLeft > 0; timeLeft -= float(Time::frame))
    {
        clock->Show(timeLeft);
        co_await nextFrame();
    }
    clock->Show(0);
    co_await End(timeIsUp);
}

void MinutePlay::UpdateScore(int points)
{
    gCurrentScore += points;
    score->Show(gCurrentScore);
}

void MinutePlay::GameOver(int text)
{
    restart(play, End(text));
}

Sequence MinutePlay::End(int text)
{
    const auto events = SeasonEventManager::Instance();
    const bool counts = !events->gIsTestMiniGame;
    game->EndGame();
    if (counts)
    {
        TellPlayEnd(gCurrentScore, 0, int(text != timeIsUp));
        events->MiniGameResultSend(gCurrentScore, 0, {});
    }
    banner->Write(Text(text));
    co_await banner->Pass();
    if (!counts)
    {
        ExitUI();
        co_return;
    }
    events->gUpdateMiniGameResultEnd = callOf(this, &MinutePlay::ExitUI);
    events->UpdateMiniGameResult(gCurrentScore, 0, 0);
}

void MinutePlay::AndroidBackBtnClick()
{
    if (MayLeaveByKey())
        ExitUI();
}

void MinutePlay::ExitUI()
{
    stopSequences();
    game->ExitBtnClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
