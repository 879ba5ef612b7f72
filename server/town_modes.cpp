#include "server/modes.h"

namespace quillhaven
{

namespace
{

// The castle and the storage, finished. A unit is [guid, kind, level, 0, x, height, z, quarter turns, time of its
// completion, time saved, slots, products, hero, time of the lab's completion, mastery, merged].
constexpr std::string_view firstUnits = R"([
    [1, 1, 1, 0, 30, 0, 30, 0, "", 0, 0, [], 0, "", 0, 0],
    [2, 3, 1, 0, 38, 0, 30, 0, "", 0, 0, [], 0, "", 0, 0]
])";

Reply materials(const Request& request)
{
    return {.data = request.player.materials};
}

} // namespace

const std::vector<Mode> townModes{
    {"map", firstUnits},      {"eventmap", "[]"},   {"inven", "[]"},    {"mtrl", materials},  {"instantitem", "[]"},
    {"mypeople", "[[], []]"}, {"mytownskin", "[]"}, {"buffinfo", "[]"}, {"unlockslot", "[]"},
};

} // namespace quillhaven
