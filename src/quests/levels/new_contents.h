// Something that a level opens, as the popup of the level-up lists it.
#pragma once

#include <string>

#include "core/game.h"

namespace quillhaven
{

struct s_StructNameInfo
{
    static constexpr int good = 1;

    int str_type = 0;         // 0: a building
    std::string str_tex_name; // its picture
    std::string str_name, str_desc;
    bool str_new = false;
};

} // namespace quillhaven
