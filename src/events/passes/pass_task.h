// What a mission asks for, as its card says it.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/resources.h"

namespace quillhaven
{

struct PassTask
{
    int kind = 0, value = 0;

    TexturePtr Picture() const;
    std::string Text() const;
    bool HasWay() const;
    void Follow() const; // leads to where the player can do it
};

} // namespace quillhaven
