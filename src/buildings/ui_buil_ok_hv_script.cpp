#include "buildings/ui_buil_ok_hv_script.h"

#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"

namespace quillhaven
{

const LayoutClasses buildOkClass{classOf<UIBuilOKHVScript>};

void UIBuilOKHVScript::describe(Class<UIBuilOKHVScript> c)
{
    c.click("Button", &UIBuilOKHVScript::BuildComplete);
}

void UIBuilOKHVScript::SetBuilOKIcon(const FieldUnitPtr& unit)
{
    constexpr int atOnce = 4; // seconds: the tutorial doesn't wait for the player there
    mFieldUnit = unit;
    SetBuilOKIcon(unit->cur_Prefab->child(size_t(0)));
    if (unit->build_time_tot < atOnce)
        TutorialManager::Instance()->TutorialNextStep("BuildCompleteAction"_lesson);
}

void UIBuilOKHVScript::SetBuilOKIcon(const Ref<Object>& below)
{
    object().get<UIFollowTargetGapPosition>()->target = below;
}

void UIBuilOKHVScript::BuildComplete()
{
    const auto state = StateManager::Instance();
    if (mFieldUnit && IsOwnTown() && !state->activeLoading && !state->IsTownCovered())
        mFieldUnit->CompleteBuilding(false);
}

void ShowBuildOKIcon(const FieldUnitPtr& unit)
{
    if (unit->BuildOKIcon || !IsOwnTown())
        return;
    unit->BuildOKIcon =
        AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "BuildOK_HV_Ver");
    if (const auto icon = unit->BuildOKIcon ? unit->BuildOKIcon->get<UIBuilOKHVScript>() : nullptr)
        icon->SetBuilOKIcon(unit);
}

} // namespace quillhaven
