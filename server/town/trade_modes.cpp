#include "server/modes.h"

namespace quillhaven
{

const Modes tradeModes{
    {"npcorders", "[[], [], [], 0, 0, 0, [], []]"},
    {"tradeinfo", "[]"},
    {"trademtrl", "[]"},
};

} // namespace quillhaven
