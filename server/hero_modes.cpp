#include "server/modes.h"

namespace quillhaven
{

const Modes heroModes{
    {"myhero", "[]"},
    {"herocollection", "[[], []]"},
    {"herobuylist", "[]"},
    {"inninfo", R"([[0, 0, 0, "0"], [10, 50, 10, 50, 0, 0, "0", 0, 0, "0", 0, 0, 0, "0"], 0])"},
    {"dungeontimeinfo", "[]"},
};

} // namespace quillhaven
