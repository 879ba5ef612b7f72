/*
 * Cuts the names of members out of a compiler's text for a template function.
 */
#include "engine/members.h"

namespace engine
{

std::vector<std::string_view> memberNames(std::string_view function)
{
    std::string_view members = function.substr(function.find('&', function.find('[')));
    members = members.substr(0, members.find_first_of(";]"));
    std::vector<std::string_view> names;
    for (size_t end = 0; end != members.npos;)
    {
        end = members.find(", &");
        std::string_view name = members.substr(0, end);
        name.remove_prefix(name.rfind(':') + 1);
        names.push_back(name.substr(0, name.find_first_of("}>")));
        // Skips ", &" as well. After the last name, end is npos and end + 3 wraps to 2, but the
        // loop ends before that matters.
        members.remove_prefix(std::min(end + 3, members.size()));
    }
    return names;
}

} // namespace engine
