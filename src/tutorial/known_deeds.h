// What players have done by themselves they know: no film shows it to them any more, and no hint tells of it.
#pragma once

#include <string_view>

namespace quillhaven
{

void NoteDeed(std::string_view action);
bool IsKnown(std::string_view lesson); // the action for which a row of the tutorial waits

} // namespace quillhaven
