#include "bench/limits.h"

#include <algorithm>

std::vector<Limit>& allLimits()
{
    static std::vector<Limit> all;
    return all;
}

Limits::Limits(std::initializer_list<Limit> some)
{
    allLimits().insert(allLimits().end(), some);
}

const Limit* findLimit(const std::string& name)
{
    const auto found = std::ranges::find(allLimits(), name, &Limit::name);
    return found == allLimits().end() ? nullptr : &*found;
}
