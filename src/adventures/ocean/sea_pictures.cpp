/*
 * Draws a picture as a quad turned around its middle, with its alpha scaled by the brush's.
 */
#include "adventures/ocean/sea_pictures.h"

#include <cmath>

#include "engine/pictures.h"

namespace quillhaven
{

void DrawOnSea(Brush& brush, const Picture& picture, const SeaPose& pose, Color color)
{
    const vec2 across = vec2(std::cos(pose.lean), std::sin(pose.lean)) * pose.size.x / 2.f;
    // Pixels count downwards, hence the minus: without a lean, up points to smaller y.
    const vec2 up = vec2(std::sin(pose.lean), -std::cos(pose.lean)) * pose.size.y / 2.f;
    const vec2 left = pose.middle - across, right = pose.middle + across;
    Rect part = picture.part;
    if (pose.isMirrored)
        std::swap(part.low.x, part.high.x);
    color.a *= brush.alpha;
    brush.canvas.quad(picture.texture, {left - up, left + up, right + up, right - up}, color, part);
}

} // namespace quillhaven
