#include "server/modes.h"

namespace quillhaven
{

// The player is in none.
const std::vector<Mode> guildModes{
    {"myguild", "[[], [], []]"},
    {"guildexchangemy", "[]"},
};

} // namespace quillhaven
