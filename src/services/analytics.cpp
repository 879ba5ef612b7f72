#include "services/analytics.h"

#include "core/game.h"
#include "engine/json.h"
#include "engine/services.h"

namespace quillhaven
{

void SendAllAnalyticsCustomEvent(std::string_view event)
{
    SendAllAnalyticsCustomEvent(event, OrderedJson::object());
}

void SendAllAnalyticsCustomEvent(std::string_view event, const OrderedJson& values)
{
    services().analytics->send(event, 0, values);
}

} // namespace quillhaven
