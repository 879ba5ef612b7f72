#include "adventures/board/sliding_label.h"

#include "engine/ui/tween.h"

namespace quillhaven
{

namespace
{

constexpr double runs = 0.5, rests = 2.5;
constexpr vec3 outside{2600, 0, 0}; // of the widest window

} // namespace

Sequence SlideIn(Ref<Object> line)
{
    line->setPosition(outside);
    PositionTween::begin(*line, runs, vec3(0));
    co_await seconds(runs + rests);
}

Sequence SlideOut(Ref<Object> line)
{
    PositionTween::begin(*line, runs, -outside);
    co_await seconds(runs);
}

} // namespace quillhaven
