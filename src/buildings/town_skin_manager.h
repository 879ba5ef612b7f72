// The looks that the player has for castle and buildings.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class TownSkinManager : public HVSingleton<TownSkinManager>
{
public:
    int TownSkinServerCallState = 0; // 0: the server has not answered yet

    void CheckTownSkinNewStateForLevelUp() {}
};

} // namespace quillhaven
