// Shares a picture of the town.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/canvas.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPopupScreenshot : public Component
{
public:
    void StartScreenShotShare(const TexturePtr& /*picture*/, const std::string& /*file*/) {}
};

} // namespace quillhaven
