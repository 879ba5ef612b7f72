#include "engine/members.h"

namespace engine
{

std::vector<std::string_view> memberNames(std::string_view function)
{
    std::string_view members = function.substr(function.find("= ") + 2);
    members = members.substr(0, members.find_first_of(";]"));
    if (members.starts_with('{'))
        members.remove_suffix(1);
    std::vector<std::string_view> names;
    for (size_t end = 0; end != members.npos;)
    {
        end = members.find(", &");
        const std::string_view member = members.substr(0, end);
        names.push_back(member.substr(member.rfind(':') + 1));
        members.remove_prefix(std::min(end + 3, members.size()));
    }
    return names;
}

} // namespace engine
