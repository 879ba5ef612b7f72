/*
 * Lists two modes whose answer is a fixed empty list.
 */
#include "server/modes.h"

namespace quillhaven
{

const Modes questModes{
    {"myquest", "[]"},
    {"myachv", "[]"},
};

} // namespace quillhaven
