#include "server/modes.h"

namespace quillhaven
{

// None are on.
const Modes eventModes{
    {"eventinfo", "[]"},          {"eventbwinfo", "[]"}, {"rouletteinfo", "[]"},
    {"surveyinfo", "[]"},         {"myta", "[]"},        {"dailybonusinfo", R"([0, "", [], []])"},
    {"dailyrewardrefresh", "[]"},
};

} // namespace quillhaven
