/*
 * Moves the game-wide work state on, by a queued login step or from a stack of saved states, and
 * changes scenes.
 */
#include "core/state_manager.h"

#include "ui/in_game_notice.h"

namespace quillhaven
{

void StateManager::ChangeNextLoginState()
{
    curWorkState.login_work_state = curWorkState.login_work_state_Next;
    curWorkState.login_work_state_Next = LI_END;
}

// The state pushed last comes back first. The reference is to curWorkState itself, so the next pop
// changes what it shows.
WorkState& StateManager::PopWorkState()
{
    if (!_WorkStateList.empty())
    {
        curWorkState = _WorkStateList.back();
        _WorkStateList.pop_back();
    }
    return curWorkState;
}

void StateManager::ChangeScene(GAME_SCENE_NUMBER scene)
{
    if (world().activeScene() == scene)
        return;
    SceneChangeInGameNotice();
    world().loadScene(scene);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::StateManager>();
