#include "social/profiles/photo_cut.h"

namespace quillhaven
{

void PhotoCut::Begin(vec2 pixels, vec2 sizeOfFrame, vec2 halfScreen)
{
    constexpr float shorterSide = 1000;
    const float shorter = std::min(pixels.x, pixels.y);
    *this = {.frameSize = sizeOfFrame, .screen = halfScreen, .image = pixels};
    startSize = size = glm::floor(pixels * shorterSide / shorter);
}

vec2 PhotoCut::HalfOf(vec2 pictureSize) const
{
    return (quarterTurns % 2 == 0 ? pictureSize : vec2(pictureSize.y, pictureSize.x)) / 2.f;
}

void PhotoCut::MoveFrame(vec2 way)
{
    const vec2 half = frameSize / 2.f, covered = HalfOf(size);
    for (int axis = 0; axis < 2; ++axis)
    {
        const float to = frame[axis] + way[axis];
        const float upper = std::min(screen[axis], picture[axis] + covered[axis]);
        const float lower = std::max(-screen[axis], picture[axis] - covered[axis]);
        if (way[axis] > 0 ? to + half[axis] < upper : to - half[axis] > lower)
            frame[axis] = to;
    }
}

void PhotoCut::MovePicture(vec2 way)
{
    const vec2 half = frameSize / 2.f, covered = HalfOf(size);
    for (int axis = 0; axis < 2; ++axis)
    {
        const float to = picture[axis] + way[axis];
        if (way[axis] > 0 ? to - covered[axis] < frame[axis] - half[axis]
                          : to + covered[axis] > frame[axis] + half[axis])
            picture[axis] = to;
    }
}

void PhotoCut::Resize(float change)
{
    constexpr float unitsForPixel = 10, largest = 1.5, smallest = 0.75;
    const float shorter = std::min(startSize.x, startSize.y);
    const vec2 wanted = glm::floor(size + change * unitsForPixel * startSize / shorter);
    const vec2 away = glm::abs(picture - frame) + frameSize / 2.f;
    const bool isGrowing = change > 0;
    if (isGrowing ? glm::all(glm::lessThan(wanted, glm::floor(startSize * largest)))
                  : glm::all(glm::greaterThan(HalfOf(wanted), away)) &&
                        glm::all(glm::greaterThan(wanted, glm::floor(startSize * smallest))))
        size = wanted;
}

void PhotoCut::Turn()
{
    ++quarterTurns;
    const vec2 room = HalfOf(size) - frameSize / 2.f;
    frame = glm::clamp(frame, picture - room, picture + room);
}

} // namespace quillhaven
