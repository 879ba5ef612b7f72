// The log: what happened, line by line with its time, in one file that a player can send along with what they report.
// So no line names a password or a key. The file is kept small: its oldest lines go.
#pragma once

#include <string>
#include <string_view>

#include "engine/files.h"

namespace engine
{

void openLog(Folder, std::string_view name); // until then, nothing is noted
void note(std::string_view line);            // what is no fault; report() notes the faults
std::string readLog();

} // namespace engine
