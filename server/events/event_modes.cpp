#include "server/events/calendar.h"
#include "server/modes.h"
#include "server/sign_in.h"

namespace quillhaven
{

namespace
{

// The season's hangs on the board all the time, and that of the weekend fair while it is on.
Json popupNotices(Account&, const Folder& tables)
{
    constexpr int ofFair = 7;
    Json notices{seasonOfYear(tables, utcNow())};
    if (operationEventAt(tables, utcNow()).start <= utcNow())
        notices.push_back(ofFair);
    return notices;
}

// And the notices: a fair may have begun since the player signed in.
Reply tellOperationEvent(const Request& request)
{
    const OperationEvent event = operationEventAt(request.tables, utcNow());
    return {
        .data = {toText(event.start), toText(event.end), event.material, popupNotices(request.player, request.tables)}};
}

} // namespace

const Modes operationEventModes{{"eventbwinfo", tellOperationEvent}};
const ToldAtSignIn popupNoticesTold{{51, popupNotices}};

} // namespace quillhaven
