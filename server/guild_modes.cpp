#include "server/modes.h"

namespace quillhaven
{

// The player is in none.
const Modes guildModes{
    {"myguild", "[[], [], []]"},
    {"guildexchangemy", "[]"},
};

} // namespace quillhaven
