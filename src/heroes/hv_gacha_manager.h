// The inn, where heroes wait to be hired, and the draw.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class HVGachaManager : public HVSingleton<HVGachaManager>
{
public:
    void Init() {}
    void StartResetInnHeroTimer() {}
};

} // namespace quillhaven
