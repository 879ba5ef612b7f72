#include "engine/runtime.h"

#include "engine/layout.h"

namespace engine
{

namespace
{
Runtime* current = nullptr;
long runs = 0;
} // namespace

Runtime& runtime()
{
    return *current;
}

Folder& playerFiles()
{
    return current->playerFiles;
}

const Folder& packageFiles()
{
    return current->packageFiles;
}

Preferences& preferences()
{
    return current->preferences;
}

World& world()
{
    return current->world;
}

Sequences& sequences()
{
    return current->sequences;
}

Input& input()
{
    return current->input;
}

TouchEvents& touchEvents()
{
    return current->touchEvents;
}

Runtime::Runtime(const Settings& settings)
    : number(++runs), playerFiles(settings.playerFolder), packageFiles(settings.contentFolder),
      preferences(playerFiles), world(settings.scenes)
{
    current = this;
    setLayoutFolder(settings.contentFolder + "/layouts");
}

Runtime::~Runtime()
{
    world.clear();
    current = nullptr;
}

void Runtime::frame(double seconds)
{
    world.beginFrame(seconds);
    input.beginFrame();
    sequences.beginFrame();
    world.stepPhysics();
    touchEvents.dispatch();
    world.update();
    sequences.resumeDue();
    world.lateUpdate();
    sequences.resumeFrameEnd();
    world.endFrame();
    preferences.save();
}

} // namespace engine
