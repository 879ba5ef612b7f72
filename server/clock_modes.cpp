#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply serverTime(const Request&)
{
    return {.data = Json::array({toText(utcNow())})};
}

} // namespace

std::string nextMidnight(std::string_view form)
{
    DateTime day = toDateTime(utcNow() + 24h);
    return toText(*toInstant({day.year, day.month, day.day}), form);
}

const Modes clockModes{
    {"svrinfo", serverTime, Mode::Anybody}, {"connectstatus", "[]", Mode::Anybody},       {"userloginhistory", "[]"},
    {"applog", "[]", Mode::Anybody},        {"whiteipcheck", R"("true")", Mode::Anybody},
};

} // namespace quillhaven
