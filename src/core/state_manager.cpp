#include "core/state_manager.h"

#include "quests/main_quest.h"
#include "town/input/field_input_manager.h"
#include "ui/in_game_notice.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

bool StateManager::IsNotActiveUIWork() const
{
    const auto touchRing = FieldInputManager::Instance()->touchRingUI_SC;
    if (activeFieldEditState || activeCastleEditState || activeFullUI || activeFullDragUI || activeBuildUpgradeState ||
        activeLevelUpUI || UiManager::Instance()->GetUIProductDragState() || !touchRing || touchRing->workState)
        return false;
    const auto quests = world().first<MainQuest>();
    return !quests || !quests->questBalloon || !quests->questBalloon->active();
}

bool StateManager::IsTownQuiet() const
{
    return curRunFieldState == RUN_MY_FIELD && UiManager::Instance()->ActivePanelCount() == 0 && IsNotActiveUIWork() &&
           !FieldInputManager::Instance()->obj_move_flag;
}

void StateManager::ChangeNextLoginState()
{
    curWorkState.login_work_state = curWorkState.login_work_state_Next;
    curWorkState.login_work_state_Next = LI_END;
}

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
