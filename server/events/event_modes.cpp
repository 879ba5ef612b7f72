#include "server/events/calendar.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

// The one that is on, or the day until the next one.
Reply tellEvent(const Request& request)
{
    const RunningEvent event = eventAt(request.tables, utcNow());
    const Json current{int(event.type), event.index, toText(event.start), toText(event.end)};
    return {.data = Json::array({current})};
}

Reply tellOperationEvent(const Request& request)
{
    const OperationEvent event = operationEventAt(request.tables, utcNow());
    return {.data = {toText(event.start), toText(event.end), event.material}};
}

} // namespace

const Modes eventModes{
    {"eventinfo", tellEvent},
    {"eventbwinfo", tellOperationEvent},
};

} // namespace quillhaven
