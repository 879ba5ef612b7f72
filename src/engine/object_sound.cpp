#include "engine/object_sound.h"

#include "engine/json.h"
#include "engine/resources.h"

namespace engine
{

ObjectSound::ObjectSound() : AudioSource(mixer())
{}

void ObjectSound::follow()
{
    position = object().worldPosition();
}

const LayoutClasses objectSoundClass{classOf<ObjectSound>};

void ObjectSound::describe(Class<ObjectSound> c)
{
    using T = ObjectSound;
    c.fields<&T::clip, &T::loop, &T::mute, &T::volume, &T::pitch, &T::minDistance, &T::maxDistance>();
}

} // namespace engine
