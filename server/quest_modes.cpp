#include "server/modes.h"

namespace quillhaven
{

const std::vector<Mode> questModes{
    {"myquest", "[]"},
    {"myachv", "[]"},
};

} // namespace quillhaven
