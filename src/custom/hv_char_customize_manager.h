// The player's own character and its clothes.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "custom/costumes.h"
#include "engine/layout.h"

namespace quillhaven
{

class HVCharCustomizeManager : public HVSingleton<HVCharCustomizeManager>
{
public:
    bool userData = true; // the player has made one
    bool isLoadCustomData = false;

    s_UserCharCustomData userCharCustomData; // what they wear

    bool CharCustomCheck(int /*charIndex*/) const { return false; } // a character of this number has been dressed
    LayoutPtr GetCopyCustomChar(int /*charIndex*/) const { return {}; }

    void CustomCharAllDelete() {}
};

} // namespace quillhaven
