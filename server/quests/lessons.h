// What a player has yet to learn beside the long tutorial, and which buildings have explained themselves.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/json.h"

namespace quillhaven
{

struct Lessons
{
    static constexpr auto part = "lessons";

    std::array<int, 20> pending{};                   // steps of the tutorial; see TutorialManager
    std::vector<std::pair<std::string, int>> tapped; // guid and unit index
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Lessons, pending, tapped)
};

} // namespace quillhaven
