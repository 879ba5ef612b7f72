// The settings also show what features offer there, under "More". Each lists its button beside the screen that it
// opens:
//
//     const OptionButtons dayLetterButton{{10, "dayLetterBtn", 54044, "option_letter", OpenDayLetter}};
#pragma once

#include "engine/listed.h"

namespace quillhaven
{

struct OptionButton
{
    int place; // among the others: the lower, the earlier
    const char* name;
    int text; // its caption
    const char* picture;
    void (*open)();
};
using OptionButtons = engine::Listed<OptionButton>;

} // namespace quillhaven
