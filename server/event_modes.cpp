#include "server/modes.h"

namespace quillhaven
{

// None are on.
const std::vector<Mode> eventModes{
    {"eventinfo", "[]"}, {"eventbwinfo", "[]"}, {"rouletteinfo", "[]"}, {"surveyinfo", "[]"}, {"myta", "[]"},
};

} // namespace quillhaven
