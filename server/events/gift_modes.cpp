#include "server/modes.h"

namespace quillhaven
{

const Modes dailyGiftModes{
    {"rouletteinfo", "[]"}, // none of them are on
    {"surveyinfo", "[]"},
    {"dailybonusinfo", R"([0, "", [], []])"},
    {"dailyrewardrefresh", "[]"},
};

} // namespace quillhaven
