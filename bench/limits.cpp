#include "bench/limits.h"

std::vector<Limit>& allLimits()
{
    static std::vector<Limit> all;
    return all;
}

Limits::Limits(std::initializer_list<Limit> some)
{
    allLimits().insert(allLimits().end(), some);
}
