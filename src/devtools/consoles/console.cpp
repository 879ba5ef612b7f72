/*
 * Finds a developer tool by name under the 2D root or builds it there, and slides a console's
 * window in to x 0.
 */
#include "devtools/consoles/console.h"

#include "engine/layout.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

Ref<Object> ToolInScene(const std::string& name)
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    const auto made = root->child(name);
    return made ? made : addChild(root, "Prefabs/Developer/" + name);
}

void SwitchTool(const std::string& name)
{
    const auto tool = ToolInScene(name);
    // A tool made by this very call is flipped too, so its layout's own active state decides
    // whether the first use shows it.
    tool->setActive(!tool->activeSelf());
}

void Console::ShowInputUI()
{
    constexpr int opening = 10;
    HVSoundManager::Instance()->StartSound(opening);
    Place(0);
}

} // namespace quillhaven
