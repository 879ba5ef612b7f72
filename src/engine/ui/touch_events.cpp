#include "engine/ui/touch_events.h"

namespace engine
{

TouchListener& listenTo(Object& object)
{
    const auto listener = object.get<TouchListener>();
    return listener ? *listener : object.add<TouchListener>();
}

void TouchEvents::dispatch()
{}

} // namespace engine
