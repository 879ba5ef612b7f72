#include "server/modes.h"

namespace quillhaven
{

const std::vector<Mode> tradeModes{
    {"socmyshop", "[]"},
    {"socscinfo", "[0, 0]"},
    {"npcorders", "[[], [], [], 0, 0, 0, [], []]"},
    {"tradeblockinfo", "[]"},
};

} // namespace quillhaven
