#include "server/guild/hall.h"

namespace quillhaven
{

int helpsLeft(Account&)
{
    return 10;
}

const Modes goodsModes{{"guildexchangemy", "[]"}};

} // namespace quillhaven
