#include "server/modes.h"

namespace quillhaven
{

const Modes marketModes{
    {"socmyshop", "[]"},
    {"socscinfo", "[0, 0]"},
};

} // namespace quillhaven
