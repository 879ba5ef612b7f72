// How long the floors of the guild's hall stay open or closed, and offers rest.
#pragma once

#include "ui/time_texts.h"

namespace quillhaven
{

inline std::string TimeLeftText(int seconds)
{
    return IntTimeSpanToTimeStringForLab(std::chrono::seconds(seconds), "", false); // "3h 5m"
}

} // namespace quillhaven
