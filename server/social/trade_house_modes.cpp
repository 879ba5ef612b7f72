#include "server/modes.h"

namespace quillhaven
{

const Modes tradeHouseModes{{"tradeblockinfo", "[]"}};

} // namespace quillhaven
