// Texts that rise over a thing and fade.
// The feature itself is still to come.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

inline void UiTextHudDepthWaitTime(const Ref<Object>& /*over*/, const std::string& /*text*/, double /*delay*/)
{}

struct TextLook
{
    Color color = {};
    int fontSize = 50;
    Color effectColor{0, 0, 0, 1};
    float stay = 0; // seconds before it rises
    int depth = 0;
};

inline void UiTextHudPosition(vec3 /*inTown*/, const std::string& /*text*/, const TextLook&)
{}

} // namespace quillhaven
