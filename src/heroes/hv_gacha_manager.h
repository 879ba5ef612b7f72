// The inn, where heroes wait to be hired, and the draw.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class HVGachaManager : public HVSingleton<HVGachaManager>
{
public:
    enum InnBallon
    {
        None,
        FreeDraw,
        NewHeroes,
    };
    InnBallon InnBallonType = None; // what the visitor at the inn tells of
    bool isResetList = false;       // others wait there now
    bool HasFreeDraw() const { return false; }

    void Init() {}
    void FreeGachaCheck() {} // marks the inn when a hero waits there for free
    void StartResetInnHeroTimer() {}
};

} // namespace quillhaven
