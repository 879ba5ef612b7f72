// An effect that starts at one place, flies to another and ends there.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_EffectCtrlData
{
    int eff_state = 0; // 0 none, 1 waits, 2 starts, 3 flies, 4 has arrived, 5 is over
    float eff_time = 0, eff_delaytime = 0;
    float eff_dist = 0; // left to fly
    int eff_atk_value = 0;
    Ref<Object> eff_start, eff_play, eff_end;

    void Init() { *this = {}; }
};

} // namespace quillhaven
