#include "heroes/tooltip_skill.h"

#include "engine/layout.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

Ref<TooltipSkill> GetTooltipSkill()
{
    return addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Panel_Prefabs/ToolTipSkill")->get<TooltipSkill>();
}

} // namespace quillhaven
