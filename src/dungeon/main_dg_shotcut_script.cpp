#include "dungeon/main_dg_shotcut_script.h"

#include "core/state_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void MainDgShotcutScript::AvBtnClick()
{
    const auto state = StateManager::Instance();
    const bool isCovered = state->activeFullDragUI || state->activeFullUI || state->activeFieldEditState;
    if (isCovered || !TutorialManager::Instance()->TutorialPassByValue("AvBtnClick"))
        return;
    HVSoundManager::Instance()->StartSound(2);
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_DungeonBoard);
}

void MainDgShotcutScript::describe(Class<MainDgShotcutScript> c)
{
    c.field("shotcutGroup", &MainDgShotcutScript::shotcutGroup);
    c.method("AvBtnClick", &MainDgShotcutScript::AvBtnClick);
}

} // namespace quillhaven
