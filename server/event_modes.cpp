#include "server/modes.h"

namespace quillhaven
{

// None are on.
const Modes eventModes{
    {"eventinfo", "[]"}, {"eventbwinfo", "[]"},    {"rouletteinfo", "[]"},         {"surveyinfo", "[]"},
    {"myta", "[]"},      {"treasurereward", "[]"}, {"updatestep", "[0, 0, 0, 0]"},
};

} // namespace quillhaven
