// Small films that show how something is done.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

inline LayoutPtr GetTutorialGuideAnimationByName(const std::string& name) // none when there is no such film
{
    return findLayout("Prefabs/UI_Panel_Prefabs/TutorialGuideAni/" + name);
}

} // namespace quillhaven
