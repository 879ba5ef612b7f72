// What every way out of a town has in common: to another one, home, or to the title.
#pragma once

namespace quillhaven
{

void LeaveTown(); // whatever goes on in the one that is shown ends

} // namespace quillhaven
