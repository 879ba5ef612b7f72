#include "server/modes.h"

namespace quillhaven
{

const Modes timeAttackModes{
    {"myta", "[]"},
};

} // namespace quillhaven
