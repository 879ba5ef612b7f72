// Things that meet in a game: upright boxes, compared in the game's own step, after everything has moved.
#pragma once

#include "core/game.h"
#include "engine/vectors.h"

namespace quillhaven
{

struct Box
{
    vec3 centre{0}, size{0};
};

inline bool Overlap(const Box& one, const Box& other)
{
    const vec3 apart = glm::abs(one.centre - other.centre) * 2.f, sizes = one.size + other.size;
    return apart.x < sizes.x && apart.y < sizes.y && apart.z < sizes.z;
}

} // namespace quillhaven
