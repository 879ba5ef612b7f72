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

    // What the game explains to a newcomer, when they first get there, and whose first tap others have done long ago.
    static constexpr std::array<int, 20> all{20000, 20100, 20200, 20300, 20400, 20500, 20600, 0,     0,    0,
                                             0,     0,     0,     0,     0,     0,     20700, 20800, 20900};
    static constexpr std::array explainingThemselves{8, 13, 47, 77, 301, 615}; // buildings, by their `tutorial`

    std::array<int, 20> pending{};                   // steps of the tutorial; see TutorialManager
    std::vector<std::pair<std::string, int>> tapped; // guid and unit index
    static Lessons of(bool isNewcomer)
    {
        Lessons lessons;
        if (isNewcomer)
            lessons.pending = all;
        else
            for (const int building : explainingThemselves)
                lessons.tapped.emplace_back("", building);
        return lessons;
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Lessons, pending, tapped)
};

} // namespace quillhaven
