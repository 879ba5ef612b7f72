#include "server/first_town.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply units(const Request& request)
{
    return {.data = firstTown(request.tables, readInstant(request.player.created, wholeTimeForm))};
}

Reply materials(const Request& request)
{
    return {.data = request.player.materials};
}

} // namespace

const std::vector<Mode> townModes{
    {"map", units},           {"eventmap", "[]"},   {"inven", "[]"},    {"mtrl", materials},  {"instantitem", "[]"},
    {"mypeople", "[[], []]"}, {"mytownskin", "[]"}, {"buffinfo", "[]"}, {"unlockslot", "[]"},
};

} // namespace quillhaven
