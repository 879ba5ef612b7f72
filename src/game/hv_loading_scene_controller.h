// The scene between title and town: shows the loading screen, plays the film to those who are new, and leads on.
#pragma once

#include "engine/classes.h"

#include "core/game.h"
#include "core/work_state.h"

namespace quillhaven
{

class HVLoadingSceneController : public Component
{
public:
    void on_start() override;
    void on_late_update() override; // when all that can go wrong in a frame has gone wrong

private:
    static void ShowFilm();
    void LoadScene(GAME_SCENE_NUMBER);

    bool hasDecided = false;
};

} // namespace quillhaven
