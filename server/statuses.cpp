#include "server/statuses.h"

namespace quillhaven
{

namespace
{

Reply checkStatus(const Request& request)
{
    const auto asked = StatusKind(request.data[1].AsInt());
    Reply all;
    for (const Status& status : Statuses::all())
        if (asked == StatusKind::Everything || asked == status.kind)
        {
            Reply told = status.tell(request);
            if (told.retcd != Reply::Good)
                return told;
            all.data.push_back({int(status.kind), std::move(told.data)});
        }
    return all;
}

} // namespace

const Modes statusModes{{"checkstatus", checkStatus}};

} // namespace quillhaven
