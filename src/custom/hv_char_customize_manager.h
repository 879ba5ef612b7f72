// The player's own character and its clothes.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class HVCharCustomizeManager : public HVSingleton<HVCharCustomizeManager>
{
public:
    bool userData = true; // the player has made one
    bool isLoadCustomData = false;

    struct
    {
        int customCharSex = 0;
    } userCharCustomData;

    void CustomCharAllDelete() {}
};

} // namespace quillhaven
