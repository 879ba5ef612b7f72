// The settings also show what features offer there, under "More". Each lists its button beside the screen that it
// opens:
//
//     const OptionButtons dayLetterButton{{"dayLetterBtn", 54044, "option_letter", OpenDayLetter}};
#pragma once

#include "engine/listed.h"

namespace quillhaven
{

struct OptionButton
{
    const char* name;
    int text; // its caption; the buttons stand in the order of these numbers
    const char* picture;
    void (*open)();
};
using OptionButtons = engine::Listed<OptionButton>;

} // namespace quillhaven
