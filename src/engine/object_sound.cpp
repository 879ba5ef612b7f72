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
    c.field("clip", &ObjectSound::clip).field("loop", &ObjectSound::loop).field("mute", &ObjectSound::mute);
    c.field("volume", &ObjectSound::volume).field("pitch", &ObjectSound::pitch);
    c.field("minDistance", &ObjectSound::minDistance).field("maxDistance", &ObjectSound::maxDistance);
}

} // namespace engine
