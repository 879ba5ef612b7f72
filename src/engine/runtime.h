// The running game: everything there is one of, and the order of a frame.
#pragma once

#include "engine/bundles.h"
#include "engine/device.h"
#include "engine/http.h"
#include "engine/input.h"
#include "engine/jobs.h"
#include "engine/preferences.h"
#include "engine/sequence.h"
#include "engine/services.h"
#include "engine/sound.h"
#include "engine/ui/touch_events.h"
#include "engine/world.h"

namespace engine
{

struct Settings
{
    std::vector<std::string> scenes;
    std::string contentFolder = "content";
    std::string playerFolder = {}; // without one, nothing outlives the run
    int width = 1280, height = 720;
};

class Runtime
{
public:
    explicit Runtime(const Settings&);
    Runtime(const Runtime&) = delete;
    ~Runtime();

    void frame(double seconds);

    const long number; // of the runs in this process, from 1
    int frameRate = 60;

    Folder playerFiles, packageFiles;
    Preferences preferences;
    Device device;
    Services services;
    Http http;
    Jobs jobs;
    Bundles bundles;
    Mixer mixer;
    Sequences sequences;
    Input input;
    TouchEvents touchEvents;
    World world;
};

Runtime& runtime();

} // namespace engine
