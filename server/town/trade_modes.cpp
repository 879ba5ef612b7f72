#include "server/modes.h"

namespace quillhaven
{

const Modes tradeModes{
    {"tradeinfo", "[]"},
    {"trademtrl", "[]"},
};

} // namespace quillhaven
