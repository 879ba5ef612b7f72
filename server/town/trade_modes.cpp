#include "server/modes.h"

namespace quillhaven
{

const Modes tradeModes{
    {"socmyshop", "[]"}, {"socscinfo", "[0, 0]"}, {"npcorders", "[[], [], [], 0, 0, 0, [], []]"},
    {"tradeinfo", "[]"}, {"trademtrl", "[]"},
};

} // namespace quillhaven
