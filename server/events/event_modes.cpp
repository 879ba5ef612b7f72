#include "server/events/calendar.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply tellOperationEvent(const Request& request)
{
    const OperationEvent event = operationEventAt(request.tables, utcNow());
    return {.data = {toText(event.start), toText(event.end), event.material}};
}

} // namespace

const Modes operationEventModes{
    {"eventbwinfo", tellOperationEvent},
};

} // namespace quillhaven
