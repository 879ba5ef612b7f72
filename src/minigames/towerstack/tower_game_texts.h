#pragma once

#include "ui/localization_manager.h"

namespace quillhaven
{

inline std::string FloorText(int floor, const char* between = "")
{
    constexpr int floorWord = 584;
    return std::to_string(floor) + between + Text(floorWord);
}

} // namespace quillhaven
