// Videos that bring a reward, and the offers to play without them.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class AdManager : public HVSingleton<AdManager>
{
public:
    bool IsWaitAdState = true; // no video is under way

    void Init();
    void ClearNoAdsDataForRestart() {}
};

} // namespace quillhaven
