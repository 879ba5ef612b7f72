// Cuts the picture that a player has chosen for their profile.
// The feature itself is still to come.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPhoto : public Component
{
public:
    std::function<void()> EditCompleteCallBack, EditCancelCallBack;

    void StartEditing() {} // ImageVideoPickManager::ImgTex
};

} // namespace quillhaven
