/*
 * Sends an event to the analytics service by name alone, with 0 and an empty list.
 */
#include "services/analytics.h"

#include "core/game.h"
#include "engine/json.h"
#include "engine/services.h"

namespace quillhaven
{

void SendAllAnalyticsCustomEvent(std::string_view event)
{
    services().analytics->send(event, 0, {});
}

} // namespace quillhaven
