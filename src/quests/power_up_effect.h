// What becomes stronger shows it: a glow where it begins, a star that flies from there, and a burst where that arrives.
//
//     restart(powerUp, PowerUpEffect(cur_EffectCtrl, way, callOf(this, &MasteryItem::GradeUp)));
#pragma once

#include <functional>

#include "heroes/flying_effect.h"

namespace quillhaven
{

struct PowerUpWay
{
    Ref<Object> glow, star, target; // the parts of the effect hang below them
    double delay = 0;
    float speed = 2; // world units a second: the screen is two of them high
};

// Its state is 0 again as soon as nothing flies any more, however that ended. Only on arrival `arrived` is called,
// once.
Sequence PowerUpEffect(s_EffectCtrlData& effect, PowerUpWay way, std::function<void()> arrived);

} // namespace quillhaven
