/*
 * Answers three requests with fixed text: empty lists and zeros.
 */
#include "server/modes.h"

namespace quillhaven
{

const Modes careModes{
    {"mycarelist", "[]"},
    {"carecnt", "[0, 0, 0, 0]"},
    {"caredone", "[]"},
};

} // namespace quillhaven
