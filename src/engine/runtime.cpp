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

Device& device()
{
    return current->device;
}

Services& services()
{
    return current->services;
}

Http& http()
{
    return current->http;
}

Jobs& jobs()
{
    return current->jobs;
}

Bundles& bundles()
{
    return current->bundles;
}

Mixer& mixer()
{
    return current->mixer;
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
      preferences(playerFiles), device(readDevice(playerFiles)),
      bundles(http, jobs, Folder(settings.playerFolder.empty() ? "" : settings.playerFolder + "/bundles")),
      world(settings.scenes)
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
    http.poll();
    jobs.poll();
    bundles.poll();
    world.stepPhysics();
    touchEvents.dispatch();
    world.update();
    sequences.resumeDue();
    world.lateUpdate();
    sequences.resumeFrameEnd();
    world.endFrame();
    mixer.update(seconds);
    preferences.save();
}

} // namespace engine
